/*
 * Lists a family's unpaid memberships for one payment option and opens the right payment page for
 * a tapped row. The members come from the first entry of `memberInfo`, their memberships are read
 * live, and `rows` filters them by the selected option and today's date. The selection isn't part
 * of the read, so changing it only filters again. Each return to the page sets it back to yearly.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Household } from '../../../club/member/household.ts';
import { membersOf } from '../../../club/membership/member-with-membership.ts';
import {
  familyVenues,
  membershipPaymentOptions,
  type PaymentOption,
  paymentOptionText,
} from '../../../club/membership/membership-record.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import {
  type MembershipRow,
  purchaseOf,
  unpaidRows,
} from '../../../club/membership/payment/membership-rows.ts';
import { subscriptionParameters } from '../../../club/membership/payment/membership-subscription.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Select } from '../../../widgets/select/select.ts';

/** The family's unpaid memberships with one payment option at a time. */
@Component({
  selector: 'club-membership-listing',
  imports: [Amount, ListStatus, PageHeader, Select],
  templateUrl: './membership-listing.html',
  styles: 'club-select { max-width: 20rem; } .who span { display: block; }',
})
export class MembershipListingPage {
  /** A list with only the signed-in member. */
  readonly memberInfo = input<readonly (Household | undefined)[]>();
  /**
   * Nothing is read or listed unless this is true.
   */
  readonly ReadyToPay = input<boolean>();

  private readonly memberships = inject(Memberships);
  private readonly navigation = inject(Navigation);
  private readonly today = injectToday();

  /**
   * The value is what the rows are filtered by, and the label is what the member sees. The two can
   * differ, even in spelling.
   */
  protected readonly types = membershipPaymentOptions.map((value) => ({
    value,
    label: paymentOptionText(value),
  }));
  protected readonly paymentOptionText = paymentOptionText;
  protected readonly MembershipType = signal<PaymentOption>('Yearly');

  /**
   * Only the first entry counts. Further entries in `memberInfo` are ignored.
   */
  private readonly members = computed(() => membersOf(this.memberInfo()?.[0]));
  /**
   * Returns `undefined`, and so starts no read, until the page is ready to pay and the family has
   * at least one venue. `MembershipType` must stay out of this function, because reading it here
   * would restart the database reads at each change of option.
   */
  protected readonly familyMemberships = liveRead(() => {
    const members = this.members();
    return this.ReadyToPay() && familyVenues(members).length
      ? this.memberships.ofFamily(members)
      : undefined;
  });
  /**
   * Empty until the memberships have been read. `today` is a signal, so the rows are also worked
   * out again when the date changes.
   */
  protected readonly rows = computed(() => {
    const ofFamily = this.familyMemberships();
    return ofFamily
      ? unpaidRows(this.members(), ofFamily, this.MembershipType(), this.today())
      : [];
  });

  /**
   * The page stays alive while another page is open on top of it, so its selection would otherwise
   * survive the return. Both injected helpers need the constructor's injection context, and the
   * subscription ends with the page.
   */
  constructor() {
    injectPageRevisits()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.MembershipType.set('Yearly'));
  }

  /**
   * The cast isn't checked at run time, so `type` has to be one of the values in `types`.
   */
  protected selectRenewalType(type: string): void {
    this.MembershipType.set(type as PaymentOption);
  }

  protected selectMemberShip(row: MembershipRow): void {
    const { holders, option, type } = row;
    if (option === 'Monthly') {
      // Relies on each row having at least one holder. The first is passed as the main one, and
      // again within the full list.
      const parameters = subscriptionParameters(holders[0]!, type, holders);
      void this.navigation.push('SubscribeDetailPage', parameters);
      return;
    }
    // `arr` holds only the purchase of the tapped row, while `membershipObj` collects the active
    // members of every row listed under the current option.
    void this.navigation.push('MembershipPaymentDetailsPage', {
      membershipObj: this.rows().flatMap((listed) => purchaseOf(listed).activeMembers),
      arr: [purchaseOf(row)],
    });
  }
}
