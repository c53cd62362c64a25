/*
 * Turns the inputs from the previous page into one booking and leaves the paying to the booking
 * payment widget. The booking combines the request for the platform, the slots with their courts,
 * and a callback that opens the page for bank transfers. The heading is derived from the same
 * booking, and the club's setup decides which methods the widget may offer. All of this is
 * computed from the inputs, so it follows when they change.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { BookingSetup } from '../../../club/court/booking-setup.ts';
import type { BookingPartner } from '../../../club/court/booking/booking-partners.ts';
import type { HeldCourtSlot } from '../../../club/court/booking/held-court-slot.ts';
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
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { orZero } from '../../../club/money/money.ts';
import type { Currency } from '../../../club/parent-club/currency.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { BookingPayment } from '../../../widgets/court-booking/booking-payment.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Pays for the slots that were confirmed on the previous page. Free bookings are made at once. */
@Component({
  selector: 'club-courtviewpayment',
  imports: [BookingPayment, PageHeader],
  template: `
    <club-page-header [heading]="heading()" />
    <club-booking-payment [booking]="booking()" [allowed]="allowed()" />
  `,
})
export class CourtViewPayment {
  readonly bookingInfo = input<readonly HeldCourtSlot[]>([]);
  readonly totalamout = input<BookingAmounts>({ amountOfAllSlots: 0, amountOfFloodLights: 0 });
  readonly splitMember = input<ReadonlySet<BookingPartner>>(new Set());
  /**
   * Supplies the activity and the court of the request. It needn't be a court that was booked, so
   * the booked names are taken from the slots instead.
   */
  readonly courtInfo = input<WithKey<Court>>();
  /**
   * Must be in the same order as `bookingInfo`: the court at index 1 belongs to the slot at index
   * 1.
   */
  readonly allcourts = input<readonly WithKey<Court>[]>([]);
  readonly bookingConfigInfo = input<BookingSetup>();
  readonly currencyDetails = input<Currency>();
  readonly noofguest = input(0);
  /** "2027-03-05" */
  readonly date = input('');
  readonly dmmmyyyformatDtae = input<string>();
  readonly noOfBooking = input(0);
  readonly rootNavCtrl = input<PageStack>();

  /**
   * Read once when the page is created. `booking` doesn't follow a later change of the signed-in
   * person.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  /**
   * Compares with true, so transfers and cash aren't offered while the setup is missing or doesn't
   * mention them. The wallet doesn't depend on the setup.
   */
  protected readonly allowed = computed(() => ({
    transfer: this.bookingConfigInfo()?.AllowBacsPayment === true,
    cash: this.bookingConfigInfo()?.AllowCashPayment === true,
    wallet: true,
  }));
  protected readonly booking = computed((): CourtBookingToPay | undefined => {
    const [booker, court, slots] = [this.member, this.courtInfo(), this.bookingInfo()];
    // An empty list is truthy, so its length has to be tested. Without a booker, a court or a
    // slot, the widget gets undefined and has nothing to charge for.
    if (!booker || !court || !slots.length) return undefined;
    const { amountOfFloodLights, guestprice } = this.totalamout();
    const day = this.date();
    return {
      activity: activityOf(court),
      request: courtPaymentRequest({
        booker,
        court,
        bookedCourts: slots.map(({ courtName }) => courtName),
        total: bookingTotal(this.totalamout()),
        currencyCode: this.currencyDetails()?.CurrencyCode ?? '',
        shares: [...this.splitMember()],
        extras: {
          guestPrice: orZero(guestprice).toNumber(),
          floodLightPrice: orZero(amountOfFloodLights).toNumber(),
          noofGuest: this.noofguest(),
          date: day,
        },
        slots: slots.map((slot) =>
          paymentSlot(slot, { courtKey: slot.courtKey, day: dayKey(day) }, slot),
        ),
      }),
      slots: slots.flatMap((slot, index) => {
        // Pairs slot and court by index. For a slot without a court at its index, `flatMap` gets
        // an empty array and adds no entry, so three slots with two courts would give two entries.
        const itsCourt = this.allcourts()[index];
        return itsCourt ? [{ slot, court: itsCourt, day, holdTime: 'noon' as const }] : [];
      }),
      courts: this.allcourts().map(({ CourtName }) => CourtName),
      // Runs when the member chooses a transfer. It passes on the slots and the court of this
      // booking, and reads the other inputs at that moment. `void` marks that nobody waits for the
      // navigation.
      byTransfer: (paymentobj) =>
        void this.navigation.push('CourtPaybyBacs', {
          paymentobj,
          totalamout: this.totalamout(),
          currencyDetails: this.currencyDetails(),
          bookingConfigInfo: this.bookingConfigInfo(),
          rootNavCtrl: this.rootNavCtrl(),
          noOfBooking: this.noOfBooking(),
          bookingInfo: slots,
          courtInfo: court,
        }),
    };
  });
  /**
   * Also evaluated without a booking, so `bookingHeading` has to accept undefined.
   */
  protected readonly heading = computed(() => bookingHeading(this.booking()));
}
