/*
 * Offers the types on sale at a venue and turns a confirmed choice into a membership. The cards
 * share one list of ticked member keys, but each has its own payment option and hands it over when
 * it is confirmed. The choice is checked first. A Monthly option then continues on the page for
 * the start month, while other options are assigned here, after which the member goes back or sees
 * the family's memberships.
 */
import { Component, inject, input, signal } from '@angular/core';
import { concat, NEVER } from 'rxjs';
import type { Household } from '../../../club/member/household.ts';
import { MembershipAssignments } from '../../../club/membership/choice/membership-assignments.ts';
import { membershipChoiceError } from '../../../club/membership/choice/membership-choice-error.ts';
import { showFamilyMemberships } from '../../../club/membership/choice/show-family-memberships.ts';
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
})
export class MembershipTypeList {
  /**
   * Without a venue no types are read, and the list status explains that the member doesn't belong
   * to one.
   */
  readonly venue = input<VenueKeys>();
  readonly members = input.required<readonly MemberWithMembership[]>();
  /** Set if the page below lists the memberships that a new one replaces. */
  readonly family = input<readonly (Household | undefined)[]>();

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
    // When the read completes, concat moves on to NEVER, which neither emits nor completes. So
    // liveRead keeps the types and doesn't see the stream end.
    return concat(this.overlays.withLoaderWhileReading('Please wait...', types), NEVER);
  });
  /** Keys of the ticked members. All types share them. */
  protected readonly ticked = signal<readonly string[]>([]);

  /**
   * The template passes isRunning() to all cards, so while one type is being confirmed, the others
   * know it too.
   */
  protected readonly confirm = oneAtATime(
    async (type: MembershipSetupEntry, chosen: PaymentOption | undefined) => {
      // Undefined if nothing was chosen or if this type doesn't offer the chosen label.
      const option = type.TimePayments.find(({ Label }) => Label === chosen);
      // Filtering the members, not the ticks, drops keys that are no longer in the list and keeps
      // the list's order. If mia is ticked before sam but sam is listed first, the result is sam,
      // mia, and chooseStart then takes sam as the first member.
      const members = this.members().filter(({ MemberKey }) => this.ticked().includes(MemberKey));
      // The number of members has to be checked for each type, because the ticks are shared. Two
      // ticks can suit a family type and be too many for a single one.
      const error = membershipChoiceError(type, option, members.length);
      const venue = this.venue();
      // Testing option and venue here also narrows their types, so the branches below can use both
      // directly.
      if (error || !option || !venue) {
        this.overlays.toast(error?.message ?? '', { kind: error?.kind, duration: 4000 });
      } else if (option.Label === 'Monthly') {
        await this.chooseStart(type, members, venue);
      } else if (await this.assignments.assign({ type, option, venue }, members)) {
        // Reached only if the assignment succeeded. Otherwise the page stays open with its ticks,
        // so the member can try again.
        this.overlays.toast('Membership Added Successfully', { duration: 4000 });
        const family = this.family();
        // The 2 is how many pages to go back once the family's memberships have been opened. The
        // page for the start month lies one page higher and passes 3.
        await (family ? showFamilyMemberships(this.navigation, family, 2) : this.goBack());
      }
    },
  );

  protected openDescription(membershipSetup: MembershipSetupEntry): void {
    void this.navigation.push('MembershipDescriptionPage', {
      membershipSetup,
      venueKeys: this.venue(),
    });
  }

  /** The next page lets the member choose the month in which a monthly membership starts. */
  private async chooseStart(
    type: MembershipSetupEntry,
    members: readonly MemberWithMembership[],
    { parentClubKey: ParentClubKey, clubKey: ClubKey }: VenueKeys,
  ): Promise<void> {
    // With no members, memberWithMembership is undefined, and the next page then saves nothing.
    // Awaiting the push keeps the confirmation running until the navigation has finished.
    await this.navigation.push('MonthlymembershipPage', {
      memberDetails: type,
      // Their venue gets the request, so it must be the one that sells the membership.
      memberWithMembership: members[0] && { ...members[0], ParentClubKey, ClubKey },
      selectedMembers: members.map(({ MemberKey }) => ({
        memberkey: MemberKey,
        membershipAssignedKey: '',
      })),
      paymentOption: 'Monthly',
      memberInfo: this.family(),
    });
  }
}
