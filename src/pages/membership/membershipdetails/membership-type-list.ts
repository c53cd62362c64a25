import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { concat, NEVER } from 'rxjs';
import { MembershipAssignments } from '../../../club/membership/choice/membership-assignments.ts';
import { membershipChoiceError } from '../../../club/membership/choice/membership-choice-error.ts';
import type { MemberWithMembership } from '../../../club/membership/member-with-membership.ts';
import type { PaymentOption, VenueKeys } from '../../../club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../club/membership/membership-setup.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectGoBack, Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MembershipTypeCard } from './membership-type-card.ts';

/** The venue's membership types, for family members who don't have a membership. */
@Component({
  selector: 'club-membership-type-list',
  imports: [ListStatus, MembershipTypeCard],
  template: `
    <main>
      @if (types()?.length) {
        <h2>Select Membership</h2>
      }
      @for (type of types(); track type.SetupKey) {
        <club-membership-type-card
          [type]="type"
          [members]="members()"
          [(ticked)]="ticked"
          [isConfirming]="confirm.isRunning()"
          (detailsRequested)="openDescription(type)"
          (confirmed)="confirm(type, $event)"
        />
      }
      <club-list-status [of]="types" heading="No Available Setups" icon="card">
        @if (venue()) {
          This venue isn't offering memberships at the moment.
        } @else {
          You don't belong to a venue yet. Please ask the club about its memberships.
        }
      </club-list-status>
    </main>
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MembershipTypeList {
  readonly venue = input<VenueKeys>();
  readonly members = input.required<readonly MemberWithMembership[]>();

  private readonly assignments = inject(MembershipAssignments);
  private readonly goBack = injectGoBack();
  private readonly memberships = inject(Memberships);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /** Loaded once, so that they don't change while the member compares them. */
  protected readonly types = liveRead(() => {
    const venue = this.venue();
    if (!venue) return undefined;
    const types = this.memberships.typesOnSale(venue);
    return concat(this.overlays.withLoaderWhileReading('Please wait...', types), NEVER);
  });
  /** Keys of the ticked members. All types share them. */
  protected readonly ticked = signal<readonly string[]>([]);

  protected readonly confirm = oneAtATime(
    async (type: MembershipSetupEntry, chosen: PaymentOption | undefined) => {
      const option = type.TimePayments.find(({ Label }) => Label === chosen);
      const members = this.members().filter(({ MemberKey }) => this.ticked().includes(MemberKey));
      const error = membershipChoiceError(type, option, members.length);
      if (error || !option) {
        this.overlays.toast(error?.message ?? '', { kind: error?.kind, duration: 4000 });
      } else if (option.Label === 'Monthly') {
        await this.chooseStart(type, members);
      } else if (await this.assignments.assign(type, option, members)) {
        this.overlays.toast('Membership Added Successfully', { duration: 4000 });
        await this.goBack();
      }
    },
  );

  protected openDescription(membershipSetup: MembershipSetupEntry): void {
    void this.navigation.push('MembershipDescriptionPage', { membershipSetup });
  }

  /** The next page lets the member choose the month in which a monthly membership starts. */
  private async chooseStart(
    type: MembershipSetupEntry,
    members: readonly MemberWithMembership[],
  ): Promise<void> {
    await this.navigation.push('MonthlymembershipPage', {
      memberDetails: type,
      memberWithMembership: members[0],
      selectedMembers: members.map(({ MemberKey }) => ({
        memberkey: MemberKey,
        membershipAssignedKey: '',
      })),
      paymentOption: 'Monthly',
    });
  }
}
