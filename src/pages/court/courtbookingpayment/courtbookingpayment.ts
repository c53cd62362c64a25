/*
 * Builds one court payment request out of the held slots handed over by navigation, and leaves the
 * choice of payment method to the payment widget. `held` brings both ways of opening the page into
 * the same map of slots, `booking` turns that map into the request, and the heading and the
 * template follow `booking`. A bank transfer continues on another page, which receives the
 * finished request together with the inputs it was built from.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { BookingRules, BookingSetup } from '../../../club/court/booking-setup.ts';
import type { BookingPartner } from '../../../club/court/booking/booking-partners.ts';
import { type HeldSlotsWithDays, slotsToBook } from '../../../club/court/booking/held-slots.ts';
import { activityOf, type Court } from '../../../club/court/court-record.ts';
import { dayKey } from '../../../club/court/day-key.ts';
import {
  type BookingAmounts,
  bookingTotal,
  courtPaymentRequest,
  paymentSlot,
} from '../../../club/court/payment/court-payment-request.ts';
import {
  bookingHeading,
  type CourtBookingToPay,
} from '../../../club/court/payment/court-payment.ts';
import type { BookedSlot } from '../../../club/court/slots/booked-slots.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { Currency } from '../../../club/parent-club/currency.ts';
import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { BookingPayment } from '../../../widgets/court-booking/booking-payment.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Pays for the held slots of one court or table. */
@Component({
  selector: 'club-courtbookingpayment',
  imports: [BookingPayment, PageHeader],
  template: `
    <club-page-header [heading]="heading()" [menu]="false" />
    <club-booking-payment [booking]="booking()" [allowed]="allowed()" />
  `,
})
export class CourtbookingpaymentPage {
  readonly courtInfo = input<WithKey<Court>>();
  readonly bookingConfigInfo = input<BookingRules | BookingSetup>();
  /**
   * The zero amounts give `booking` something to add up if the page is opened without amounts.
   */
  readonly totalamout = input<BookingAmounts>({ amountOfAllSlots: 0, amountOfFloodLights: 0 });
  readonly splitMember = input<ReadonlySet<BookingPartner>>(new Set());
  readonly currencyDetails = input<Currency>();
  readonly bookingInfo = input<HeldSlotsWithDays>(new Map());
  /**
   * Only handed on to the transfer page, like `rootNavCtrl`.
   */
  readonly noOfBooking = input(0);
  readonly rootNavCtrl = input<PageStack>();

  /**
   * Whether the summary of a table booking has opened the page. Only then are the inputs below set.
   */
  readonly IsTable = input(false);
  /** Contains one slot. */
  readonly selectedSlots = input<readonly BookedSlot[]>([]);
  /** "5-Mar-2027" */
  readonly dmmmyyyformatDtae = input<string>();
  /** Midnight at the start of that day, in epoch milliseconds. */
  readonly createTime = input<number>();
  readonly comments = input<string>();

  /**
   * Read once when the page is created, so `booking` doesn't react to a later change of member.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  /** On this page, `IsAllowNonMember` also decides whether cash is allowed. */
  protected readonly allowed = computed(() => ({
    transfer: this.bookingConfigInfo()?.AllowBacsPayment === true,
    cash: this.bookingConfigInfo()?.IsAllowNonMember === true,
    wallet: false,
  }));
  /**
   * A table booking arrives as a slot and a date text, so it's converted to the map that
   * `bookingInfo` already has. Without a slot or a day the map is empty, which leaves `booking`
   * undefined.
   */
  private readonly held = computed((): HeldSlotsWithDays => {
    if (!this.IsTable()) return this.bookingInfo();
    const [slot] = this.selectedSlots();
    const day = calendarDay(this.dmmmyyyformatDtae() ?? '');
    return new Map(slot && day ? [[slot, { CreatedDate: dayKey(day, 'midnight') }]] : []);
  });
  /**
   * Recomputed whenever an input changes, so the widget gets a complete request or none at all.
   */
  protected readonly booking = computed((): CourtBookingToPay | undefined => {
    const [booker, court] = [this.member, this.courtInfo()];
    const slots = slotsToBook(this.held(), court);
    // The check for an empty list must stay ahead of the request, because `slots[0]!` below relies
    // on it.
    if (!booker || !court || !slots.length) return undefined;
    const total = bookingTotal(this.totalamout());
    // Used if no partners were passed: with a total of 20, the request has a single share of 20
    // for the booker.
    const bookerOnly = [{ Key: booker.memberKey, eachSplit: total }];
    return {
      activity: activityOf(court),
      request: courtPaymentRequest({
        booker,
        court,
        bookedCourts: slots.map((one) => one.court.CourtName),
        total,
        currencyCode: this.currencyDetails()?.CurrencyCode ?? '',
        shares: this.splitMember().size ? [...this.splitMember()] : bookerOnly,
        extras: { Comments: this.comments() },
        slots: slots.map(({ slot, day }) =>
          paymentSlot(slot, { courtKey: court.$key, day: dayKey(day) }),
        ),
      }),
      slots,
      courts: slots[0]!.court.CourtName,
      // Passes `held()` rather than `bookingInfo()`, which isn't used for a table. The transfer
      // page then finds the slots in one shape for both kinds of booking.
      byTransfer: (paymentobj) =>
        void this.navigation.push('CourtPaybyBacs', {
          paymentobj,
          totalamout: this.totalamout(),
          currencyDetails: this.currencyDetails(),
          bookingConfigInfo: this.bookingConfigInfo(),
          rootNavCtrl: this.rootNavCtrl(),
          noOfBooking: this.noOfBooking(),
          bookingInfo: this.held(),
          courtInfo: court,
        }),
    };
  });
  /**
   * Also runs while there is no booking, so `bookingHeading` has to accept undefined.
   */
  protected readonly heading = computed(() => bookingHeading(this.booking()));
}
