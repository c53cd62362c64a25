/*
 * Reads the months in which a membership can start, keeps the one the member taps, and assigns the
 * membership to all selected members. The type and the members come in as inputs from the page
 * with the membership types. Saving needs a type, a member and loaded months, but no chosen month.
 * After a success the member leaves both pages, and after a failure this page stays open.
 */
import { Component, inject, input, signal } from '@angular/core';
import { concat, defer, NEVER } from 'rxjs';
import type { Household } from '../../../club/member/household.ts';
import { MonthlyMembershipAssignments } from '../../../club/membership/choice/monthly-membership-assignments.ts';
import { showFamilyMemberships } from '../../../club/membership/choice/show-family-memberships.ts';
import type {
  MemberWithMembership,
  SelectedMember,
} from '../../../club/membership/member-with-membership.ts';
import type { PaymentOption } from '../../../club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../club/membership/membership-setup.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import type { StartMonth } from '../../../services/web/nest/nest-membership.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Lets the member choose the month in which a monthly membership starts. */
@Component({
  selector: 'club-monthlymembership',
  imports: [ListStatus, PageHeader],
  templateUrl: './monthlymembership.html',
  styles: '.tiles { grid-template-columns: repeat(3, 1fr); }',
})
export class MonthlymembershipPage {
  /** The chosen membership type. */
  readonly memberDetails = input<MembershipSetupEntry>();
  /** The first of the members who get the membership. */
  readonly memberWithMembership = input<MemberWithMembership>();
  /**
   * If it's missing, the assignment gets an empty list of member keys.
   */
  readonly selectedMembers = input<readonly SelectedMember[]>();
  readonly paymentOption = input<PaymentOption>('Monthly');
  /** A list with only the signed-in member. Set if the membership replaces one that ends soon. */
  readonly memberInfo = input<readonly (Household | undefined)[]>();

  private readonly assignments = inject(MonthlyMembershipAssignments);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  protected readonly months = liveRead(() => {
    const member = this.memberWithMembership();
    // If the page is opened without a member, there is no venue to ask, so nothing is read.
    if (!member) return undefined;
    // defer calls startMonths only on subscription, so the request starts as part of the stream
    // that the loader follows.
    const months = defer(() => this.assignments.startMonths(member));
    // NEVER keeps the stream open after the months have arrived, so the tiles don't change while
    // the member chooses.
    return concat(this.overlays.withLoaderWhileReading('Please wait...', months), NEVER);
  });
  /**
   * Undefined until a month is tapped. Saving is still possible then, and the request goes out
   * without a start month.
   */
  protected readonly chosen = signal<StartMonth | undefined>(undefined);

  protected readonly save = oneAtATime(async () => {
    const [type, member] = [this.memberDetails(), this.memberWithMembership()];
    // months() is undefined while the read is running and after it has failed. Checking it here
    // prevents an assignment before the member could see the months.
    if (!type || !member || !this.months()) return;
    const isAssigned = await this.assignments.assign({
      type,
      member,
      memberKeys: (this.selectedMembers() ?? []).map(({ memberkey }) => memberkey),
      start: this.chosen(),
      paymentOption: this.paymentOption(),
    });
    // The chosen month is kept, so the member can simply confirm again.
    if (!isAssigned) return;
    const family = this.memberInfo();
    // Skips the page with the membership types and returns to the family's memberships.
    await (family ? showFamilyMemberships(this.navigation, family, 3) : this.navigation.pop(2));
  });
}
