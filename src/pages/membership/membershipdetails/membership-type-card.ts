/*
 * Collects the choices for one membership type: who gets it and how they pay. The payment option
 * belongs to the card, while the ticks are a two-way model that a parent can share between cards.
 * The class saves nothing itself, but leaves the details and the confirmation to the parent
 * through its outputs.
 */
import { Component, input, model, output, signal } from '@angular/core';
import type { MemberWithMembership } from '../../../club/membership/member-with-membership.ts';
import {
  type PaymentOption,
  paymentOptionText,
} from '../../../club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../club/membership/membership-setup.ts';
import { withKeyToggled } from '../../../services/lists/with-key-toggled.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** A membership type and its prices. It expands so that members can choose it. */
@Component({
  selector: 'club-membership-type-card',
  imports: [Amount, Avatar, Icon],
  templateUrl: './membership-type-card.html',
  styleUrl: './membership-type-card.css',
})
export class MembershipTypeCard {
  readonly type = input.required<MembershipSetupEntry>();
  /** The members who can get this type. */
  readonly members = input.required<readonly MemberWithMembership[]>();
  /** Keys of the ticked members. */
  readonly ticked = model.required<readonly string[]>();
  readonly isConfirming = input(false);
  readonly detailsRequested = output();
  /**
   * The option can be undefined, so the parent has to check it before it assigns anything.
   */
  readonly confirmed = output<PaymentOption | undefined>();

  protected readonly paymentOptionText = paymentOptionText;
  /**
   * Starts undefined, so no option is preselected.
   */
  protected readonly option = signal<PaymentOption | undefined>(undefined);

  protected tick(memberKey: string): void {
    // Writing to the model also emits the new list, and the parent's two-way binding passes it on
    // to the other cards.
    this.ticked.update((keys) => withKeyToggled(keys, memberKey));
  }
}
