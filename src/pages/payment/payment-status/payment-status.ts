/*
 * Lists the family's paid and pending places, and opens the details of a paid place or the
 * checkout for a pending one. Both lists are derived from the same live family places, so a place
 * moves from one to the other when its record changes. The venues and today's date matter only
 * when a payment is opened.
 */
import { Component, computed, inject, signal } from '@angular/core';
import {
  checkoutInputsFor,
  type OwnedPlace,
  paymentLists,
  pendingState,
} from '../../../club/enrolment/checkout/payment-lists.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { injectFamilyPlaces, nameOfPlace } from '../../../club/place/family-places.ts';
import { injectVenues } from '../../../club/venue/venue.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The family's paid places in sessions, and those that are still to be paid. */
@Component({
  selector: 'club-payment-status',
  imports: [Amount, ListStatus, PageHeader, Segments, ShortcutBar],
  templateUrl: './payment-status.html',
  styleUrl: './payment-status.css',
})
export class PaymentStatus {
  private readonly navigation = inject(Navigation);
  /**
   * Read once when the page is created, so a later change of the member doesn't reach it. It can
   * be missing, which gotoPaymentMember allows for.
   */
  private readonly member = inject(SignedInMember).person();

  protected readonly family = injectFamilyPlaces();
  private readonly venues = injectVenues();

  protected readonly stateOf = pendingState;
  protected readonly parts = [
    { name: 'paid', label: 'Paid' },
    { name: 'due', label: 'Pending' },
  ] as const;
  protected readonly part = signal<'paid' | 'due'>('due');
  /**
   * Until the places have loaded, both lists are worked out from an empty family.
   */
  protected readonly lists = computed(() => paymentLists(this.family() ?? []));

  protected nameOf(place: OwnedPlace): string {
    return nameOfPlace(place, this.member);
  }

  /** "5 - Mar - 2024" */
  protected paidOn({ TransactionDate }: OwnedPlace): string | undefined {
    return dateText(TransactionDate, 'D - MMM - YYYY');
  }

  protected gotoPaymentDetails(place: OwnedPlace): void {
    void this.navigation.push('PaidDetails', { paidInformation: place });
  }

  protected gotoPaymentMember(place: OwnedPlace): void {
    const [family, venues, member] = [this.family() ?? [], this.venues(), this.member];
    // Without a member, inputs is undefined. Spreading that gives an empty object, so the payment
    // page still opens, but with no items, and shows that there is nothing to pay.
    const inputs = member && checkoutInputsFor(place, family, venues, member, today());
    void this.navigation.push('payment', { ...inputs });
  }
}
