/*
 * Gathers everything that makes up the price of the chosen slots and passes it to the payment
 * page. On opening, the page tells `BookingFees` the slot prices and how to ask for floodlight and
 * guest costs; that service and `BookingPartners` then hold the state that the template shows and
 * changes. Both are provided by the component, so each opened page starts with its own. Going to
 * the payment reads their current values once and sends them along with the inputs.
 */
import { Component, computed, inject, input, type OnInit, viewChild } from '@angular/core';
import type { BookingSetup } from '../../../club/court/booking-setup.ts';
import { BookingFees } from '../../../club/court/booking/booking-fees.ts';
import { BookingPartners } from '../../../club/court/booking/booking-partners.ts';
import { type HeldCourtSlot, withFees } from '../../../club/court/booking/held-court-slot.ts';
import type { Court } from '../../../club/court/court-record.ts';
import { dayAndTimeText } from '../../../club/court/slot-times.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { asMoney } from '../../../club/money/money.ts';
import type { Currency } from '../../../club/parent-club/currency.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { BookingCosts } from '../../../widgets/court-booking/booking-costs.ts';
import { BookingDisclaimer } from '../../../widgets/court-booking/booking-disclaimer.ts';
import { BookingFooter } from '../../../widgets/court-booking/booking-footer.ts';
import { GuestCounter } from '../../../widgets/court-booking/guest-counter.ts';
import { PartnerPicker } from '../../../widgets/court-booking/partner-picker.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Shows the slots chosen on the grid of courts, with partners, guests and the price. */
@Component({
  selector: 'club-courtviewbookingdetails',
  imports: [
    Amount,
    BookingCosts,
    BookingDisclaimer,
    BookingFooter,
    GuestCounter,
    ListStatus,
    PageHeader,
    PartnerPicker,
  ],
  providers: [BookingFees, BookingPartners],
  templateUrl: './courtviewbookingdetails.html',
})
export class CourtViewBookingDetails implements OnInit {
  /**
   * Each slot carries its own price and court key, which is why the totals don't depend on
   * `courtInfo`.
   */
  readonly bookingInfo = input<readonly HeldCourtSlot[]>([]);
  readonly bookingConfigInfo = input<BookingSetup>();
  /** The first court of the activity at the venue. The slots can be on other courts. */
  readonly courtInfo = input<WithKey<Court>>();
  /** The court of each slot. */
  readonly allcourts = input<readonly WithKey<Court>[]>([]);
  /** "2027-03-05" */
  readonly date = input('');
  readonly dmmmyyyformatDtae = input<string>();
  readonly isMember = input(false);
  readonly memberType = input<string>();
  readonly currencyDetails = input<Currency>();
  readonly noOfBooking = input(0);
  /** The total from the grid. The page doesn't need it, because it adds up the prices itself. */
  readonly amountInfo = input<number>();
  readonly rootNavCtrl = input<PageStack>();
  readonly isTable = input(false);

  protected readonly fees = inject(BookingFees);
  /**
   * Plain value from the time the page was created. Without a member, `ngOnInit` sets up no
   * prices.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestCourtbooking);
  private readonly partners = inject(BookingPartners);
  /**
   * Undefined as long as the template doesn't render the picker, which `isSearching` treats as not
   * searching.
   */
  private readonly picker = viewChild(PartnerPicker);

  /**
   * Templates can only reach members of the class, so the imported functions are repeated as
   * fields.
   */
  protected readonly asMoney = asMoney;
  protected readonly dayAndTimeText = dayAndTimeText;
  /** Search results for partners replace the rest of the page. */
  protected readonly isSearching = computed(() => this.picker()?.isSearching() === true);

  ngOnInit(): void {
    const { ClubKey, ActivityKey } = this.courtInfo() ?? {};
    // Both cost requests need the activity, the member's parent club and at least one slot. If
    // anything is missing, the fees get no sources and no request is sent.
    if (!ClubKey || !ActivityKey || !this.member || !this.bookingInfo().length) return;
    const activity = { ClubKey, ActivityKey, ParentClubKey: this.member.parentClubKey };
    // Reduces the slots to the fields shared by both requests and renames `courtKey`. The key
    // comes from each slot and not from `courtInfo`, since the slots can be on different courts.
    const slots = this.bookingInfo().map(({ EndHour, EndMin, StartHour, StartMin, courtKey }) => ({
      EndHour,
      EndMin,
      StartHour,
      StartMin,
      CourtKey: courtKey,
    }));
    // The guest request asks by weekday, a Friday for "2027-03-05", while the floodlight request
    // sends the date itself.
    const Day = dateText(this.date(), 'ddd') ?? '';
    // The costs are passed as functions, so `BookingFees` decides when to send a request. The slot
    // prices and the date are fixed here; changing the inputs later doesn't update them.
    this.fees.setSources({
      slotPrices: this.bookingInfo().map(({ Price }) => Price),
      floodlight: () =>
        this.nest.floodlightCost({
          ...activity,
          IsMember: this.isMember(),
          floodlightdata: slots.map((slot) => ({ ...slot, Date: this.date() })),
        }),
      // Called with the current number of guests, and again when that number changes, because the
      // cost depends on it.
      guests: (NoofGuest) =>
        this.nest.guestCost({
          ...activity,
          NoofGuest,
          Guestdata: slots.map((slot) => ({ ...slot, Day })),
        }),
    });
  }

  /**
   * Reads every signal at the moment of the tap, so the payment page gets fixed values. Slots of
   * 17.5 and floodlights of 2.2 give the booker a share of 19.7 and all partners 0. `withFees`
   * adds the floodlight and guest fees to the individual slots, next to the overall amounts in
   * `totalamout`.
   */
  protected goToPaymentPage(): void {
    const { fees } = this;
    void this.navigation.push('CourtViewPayment', {
      splitMember: this.partners.withShares((isBooker) => (isBooker ? fees.total() : 0)),
      totalamout: {
        amountOfAllSlots: fees.slots(),
        amountOfFloodLights: fees.floodlightPrice(),
        guestprice: fees.guestPrice(),
      },
      noofguest: fees.guestsToBook(),
      bookingInfo: withFees(this.bookingInfo(), fees.floodlight()?.slot, fees.guestShares()),
      courtInfo: this.courtInfo(),
      allcourts: this.allcourts(),
      bookingConfigInfo: this.bookingConfigInfo(),
      currencyDetails: this.currencyDetails(),
      noOfBooking: this.noOfBooking(),
      date: this.date(),
      dmmmyyyformatDtae: this.dmmmyyyformatDtae(),
      rootNavCtrl: this.rootNavCtrl(),
    });
  }
}
