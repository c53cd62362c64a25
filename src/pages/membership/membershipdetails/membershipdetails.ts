import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { Person } from '../../../club/member/person-record.ts';
import type {
  MembershipHolder,
  MemberWithMembership,
} from '../../../club/membership/member-with-membership.ts';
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
      <club-membership-summary [holder]="holder" [venue]="venue()" />
    } @else if (SelectedMember()) {
      <club-membership-type-list [venue]="venue()" [members]="withoutMembership()" />
    } @else {
      <main>
        <club-list-status heading="No member chosen" icon="card">
          Tap Membership on the Family page.
        </club-list-status>
      </main>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MembershipdetailsPage {
  readonly SelectedMember = input<MemberWithMembership>();
  /** A list with only the signed-in member. Their venue sells the memberships. */
  readonly memberInfo = input<readonly (Pick<Person, 'ParentClubKey' | 'ClubKey'> | undefined)[]>();
  /** The whole family. */
  readonly AllMember = input<readonly MemberWithMembership[]>();

  protected readonly holder = computed(() => {
    const { membership, ...member } = this.SelectedMember() ?? {};
    return membership && ({ ...member, membership } as MembershipHolder);
  });
  protected readonly venue = computed(() => {
    const { ParentClubKey, ClubKey } = this.memberInfo()?.[0] ?? {};
    return ParentClubKey && ClubKey
      ? { parentClubKey: ParentClubKey, clubKey: ClubKey }
      : undefined;
  });
  protected readonly withoutMembership = computed(() =>
    (this.AllMember() ?? []).filter(({ membership }) => !membership),
  );
}
