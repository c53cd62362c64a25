import { ChangeDetectionStrategy, Component, input, model, output, signal } from '@angular/core';
import type { MemberWithMembership } from '../../../club/membership/member-with-membership.ts';
import type { PaymentOption } from '../../../club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../club/membership/membership-setup.ts';
import { withKeyToggled } from '../../../services/lists/with-key-toggled.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** A type of membership: its prices and, once it is opened, the way to choose it. */
@Component({
  selector: 'club-membership-type-card',
  imports: [Amount, Avatar, Icon],
  templateUrl: './membership-type-card.html',
  styleUrl: './membership-type-card.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MembershipTypeCard {
  readonly type = input.required<MembershipSetupEntry>();
  /** Those who can have it. */
  readonly members = input.required<readonly MemberWithMembership[]>();
  /** The keys of those who are to have it. */
  readonly ticked = model.required<readonly string[]>();
  readonly isConfirming = input(false);
  readonly described = output();
  readonly confirmed = output<PaymentOption | undefined>();

  protected readonly option = signal<PaymentOption | undefined>(undefined);

  protected tick(memberKey: string): void {
    this.ticked.update((keys) => withKeyToggled(keys, memberKey));
  }
}
