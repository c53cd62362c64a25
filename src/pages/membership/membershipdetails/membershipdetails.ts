import { Component, computed, input } from '@angular/core';
import type { Household } from '../../../club/member/household.ts';
import type {
  MembershipHolder,
  MemberWithMembership,
} from '../../../club/membership/member-with-membership.ts';
import { familyVenues } from '../../../club/membership/membership-record.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { MembershipSummary } from './membership-summary.ts';
import { MembershipTypeList } from './membership-type-list.ts';

/** A family member's membership, or the venue's membership types if they have none. */
@Component({
  selector: 'club-membershipdetails',
  imports: [ListStatus, MembershipSummary, MembershipTypeList, PageHeader],
  template: `
    <club-page-header heading="Membership" bell="never" />
    @if (holder(); as holder) {
      <club-membership-summary [holder]="holder" />
    } @else if (SelectedMember()) {
      <club-membership-type-list
        [venue]="venue()"
        [members]="withoutMembership()"
        [family]="IsWantToModify() ? memberInfo() : undefined"
      />
    } @else {
      <main>
        <club-list-status heading="No member chosen" icon="card">
          Tap Membership on the Family page.
        </club-list-status>
      </main>
    }
  `,
})
export class MembershipdetailsPage {
  readonly SelectedMember = input<MemberWithMembership>();
  /** A list with only the signed-in member. */
  readonly memberInfo = input<readonly (Household | undefined)[]>();
  /** The whole family. */
  readonly AllMember = input<readonly MemberWithMembership[]>();
  /** Set if the member wants to replace a membership that ends soon. */
  readonly IsWantToModify = input<boolean>();

  protected readonly holder = computed(() => {
    const { membership, ...member } = this.SelectedMember() ?? {};
    return membership && ({ ...member, membership } as MembershipHolder);
  });
  /** Where the chosen member's memberships are sold. It isn't always the parent's venue. */
  protected readonly venue = computed(() => {
    const [self] = this.memberInfo() ?? [];
    return self && familyVenues([this.SelectedMember() ?? self])[0];
  });
  protected readonly withoutMembership = computed(() =>
    (this.AllMember() ?? []).filter(({ membership }) => !membership),
  );
}
