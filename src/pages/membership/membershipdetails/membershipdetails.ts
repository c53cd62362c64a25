import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { Person } from '../../../club/member/person-record.ts';
import type {
  MembershipHolder,
  MemberWithMembership,
} from '../../../club/membership/member-with-membership.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { HeldMembership } from './held-membership.ts';
import { MembershipTypes } from './membership-types.ts';

/** The membership of one of the family, or the venue's types to choose one from. */
@Component({
  selector: 'club-membershipdetails',
  imports: [EmptyList, HeldMembership, MembershipTypes, PageHeader],
  template: `
    <club-page-header heading="Membership" bell="never" />
    @if (holder(); as holder) {
      <club-held-membership [holder]="holder" [venue]="venue()" />
    } @else if (SelectedMember()) {
      <club-membership-types [venue]="venue()" [members]="withoutMembership()" />
    } @else {
      <main>
        <club-empty-list heading="Nobody chosen" icon="card">
          Open the memberships on the Family page.
        </club-empty-list>
      </main>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MembershipdetailsPage {
  readonly SelectedMember = input<MemberWithMembership>();
  /** The signed-in member, as the only entry: says which venue's types are meant. */
  readonly memberInfo = input<readonly (Pick<Person, 'ParentClubKey' | 'ClubKey'> | undefined)[]>();
  /** All of the family. */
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
