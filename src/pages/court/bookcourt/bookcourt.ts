/*
 * Works out the slots to book from the held ones, has their fees loaded and offers one button that
 * either books or leads to the payment. BookingFees, BookingPartners and PaymentParties are
 * provided here, so each opened page has its own, shared with the widgets inside it. ngOnInit
 * connects the fees to their sources, and the totals then follow as signals. On a tap, confirm
 * looks at the total: zero saves the booking here, anything else opens the payment page with the
 * shares and amounts. The result of a free booking decides which message, dialog or navigation
 * comes next.
 */
import {
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { timer } from 'rxjs';
import { type BookingRules, slotMinutes } from '../../../club/court/booking-setup.ts';
import { bookedText } from '../../../club/court/booking/booked-text.ts';
import { BookingConfirmation } from '../../../club/court/booking/booking-confirmation.ts';
import { BookingFees } from '../../../club/court/booking/booking-fees.ts';
import {
  type BookingPartner,
  BookingPartners,
} from '../../../club/court/booking/booking-partners.ts';
import { bookedMembers, FreeBooking } from '../../../club/court/booking/free-booking.ts';
import { heldSlotFees } from '../../../club/court/booking/held-slot-fees.ts';
import { offerOtherSlots } from '../../../club/court/booking/offer-other-slots.ts';
import { slotsToBook } from '../../../club/court/booking/held-slots.ts';
import { activityOf, type Court } from '../../../club/court/court-record.ts';
import { Courts } from '../../../club/court/courts.ts';
import { dayAndTimeText } from '../../../club/court/slot-times.ts';
import type { HeldSlotMap } from '../../../club/court/slots/day-slots.ts';
import type { Person } from '../../../club/member/person-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { type Amount as Price, exactSum, moneyText } from '../../../club/money/money.ts';
import type { Currency } from '../../../club/parent-club/currency.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { BookingCosts } from '../../../widgets/court-booking/booking-costs.ts';
import { BookingFooter } from '../../../widgets/court-booking/booking-footer.ts';
import { GuestCounter } from '../../../widgets/court-booking/guest-counter.ts';
import { PartnerPicker } from '../../../widgets/court-booking/partner-picker.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { Markup } from '../../../widgets/markup/markup.ts';
import { PageDialog } from '../../../widgets/page-dialog/page-dialog.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Switch } from '../../../widgets/switch/switch.ts';

/** Milliseconds for which the confirmation shows. */
const CONFIRMATION_TIME = 3000;

/**
 * Shows the held slots of one court or table, with partners, guests and the price. Free bookings
 * are made here. For others, the payment page follows.
 */
@Component({
  selector: 'club-bookcourt',
  imports: [
    Amount,
    BookingCosts,
    BookingFooter,
    GuestCounter,
    ListStatus,
    Markup,
    PageDialog,
    PageHeader,
    PartnerPicker,
    Switch,
  ],
  providers: [BookingFees, BookingPartners, PaymentParties],
  templateUrl: './bookcourt.html',
  styleUrl: './bookcourt.css',
})
export class BookcourtPage implements OnInit {
  readonly bookingInfo = input<HeldSlotMap>(new Map());
  readonly bookingConfigInfo = input<BookingRules>();
  readonly courtInfo = input<WithKey<Court>>();
  /**
   * Not used for the booking here, only passed on to the payment page.
   */
  readonly noOfBooking = input(0);
  /**
   * The price for each weekday. The page doesn't need it, because the slots have their own prices.
   */
  readonly amountInfo = input<Readonly<Record<string, Price>>>();
  readonly isMember = input(false);
  /** "SchoolMember" or "HolidayCampMember". Empty for members of the club. */
  readonly memberType = input('');
  readonly currencyDetails = input<Currency>();
  readonly isTable = input(false);
  readonly rootNavCtrl = input<PageStack>();

  private readonly courts = inject(Courts);
  private readonly destroyed = inject(DestroyRef);
  protected readonly fees = inject(BookingFees);
  private readonly free = inject(FreeBooking);
  /**
   * Taken once when the page is created. It can be undefined, which ngOnInit checks.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestCourtbooking);
  private readonly confirmation = inject(BookingConfirmation);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  protected readonly partners = inject(BookingPartners);
  /**
   * Undefined while the template shows no picker, as for tables, which is why isSearching compares
   * with true.
   */
  private readonly picker = viewChild(PartnerPicker);

  /**
   * Templates can only reach members of the class, so the imported functions are repeated here.
   */
  protected readonly bookedText = bookedText;
  protected readonly dayAndTimeText = dayAndTimeText;
  protected readonly slots = computed(() => slotsToBook(this.bookingInfo(), this.courtInfo()));
  /**
   * In the pattern, \r\n stands before \r and \n, so that a Windows line break gives one br and
   * not two.
   */
  protected readonly disclaimer = computed(() =>
    asText(this.bookingConfigInfo()?.disclaimer?.Description).replace(/\r\n|\r|\n/g, '<br>'),
  );
  /** Search results for partners replace the rest of the page. */
  protected readonly isSearching = computed(() => this.picker()?.isSearching() === true);
  private readonly setup = liveRead(() => {
    const court = this.courtInfo();
    return court && this.courts.setup(activityOf(court));
  });
  /**
   * False until the setup has loaded, so guests aren't offered too early. After that, only an
   * explicit false forbids them, and a missing setup or field allows them.
   */
  protected readonly mayHaveGuests = computed(
    () => this.setup.state() === 'loaded' && this.setup()?.IsAllowGuest !== false,
  );

  /**
   * Off at first, so the booker pays for everything unless the members choose to split.
   */
  protected readonly wantSplit = { value: signal(false), error: signal(undefined) };
  /** Doesn't include the guests, for whom only the booker pays. */
  protected readonly amountToSplit = computed(() =>
    exactSum([this.fees.slots(), this.fees.floodlightPrice()]).toNumber(),
  );
  /** What each person pays if they split the cost. */
  protected readonly share = computed(() =>
    moneyText(this.amountToSplit() / this.partners.chosen().length),
  );

  /**
   * Set once the booking is saved, and not set back, because the page closes soon after.
   */
  protected readonly isBooked = signal(false);
  /**
   * Ignores further taps while one is being handled, so that a double tap can't book twice. The
   * total includes the guests: free slots with a guest for £4 give 4 and go to the payment.
   */
  protected readonly confirm = oneAtATime(() =>
    this.fees.total() ? this.goToPaymentPage() : this.book(),
  );

  /**
   * The inputs have their values here, which they don't yet have in the constructor.
   */
  ngOnInit(): void {
    const [member, court] = [this.member, this.courtInfo()];
    // Without a member, court or slots the fees get no sources, so nothing is requested.
    if (!member || !court || !this.slots().length) return;
    const { parentClubKey } = member;
    const [isMember, rules] = [this.isMember(), this.bookingConfigInfo()];
    this.fees.setSources(heldSlotFees(this.nest, this.slots(), { parentClubKey, isMember, rules }));
    this.parties.setActivity(activityOf(court));
  }

  /**
   * The keys are the names of the payment page's inputs, including the spelling of totalamout, so
   * they can't be renamed here alone. The guest price travels separately, because the shares leave
   * it out.
   */
  private goToPaymentPage(): Promise<boolean> {
    return this.navigation.push('CourtbookingpaymentPage', {
      splitMember: this.partnersWithShares(),
      currencyDetails: this.currencyDetails(),
      bookingConfigInfo: this.bookingConfigInfo(),
      totalamout: {
        amountOfAllSlots: this.fees.slots(),
        amountOfFloodLights: this.fees.floodlightPrice(),
        guestprice: this.fees.guestPrice(),
      },
      rootNavCtrl: this.rootNavCtrl(),
      noOfBooking: this.noOfBooking(),
      bookingInfo: this.bookingInfo(),
      courtInfo: this.courtInfo(),
    });
  }

  private async book(): Promise<void> {
    // Checks the price of slots and floodlights once more before anything is saved, so that this
    // path can't book slots that have a price.
    if (this.amountToSplit() !== 0) {
      return this.overlays.toast('Payment Required', { kind: 'error', duration: 5000 });
    }
    // Slots and partners are read before the first await, so the email below lists exactly what
    // was booked, even if the page changes meanwhile.
    const slots = this.slots();
    // Falls back to the booker if everyone has been removed, so there is a first partner to send
    // the confirmation to.
    const partners = [...this.partnersWithShares(this.partners.chosenOrBooker())];
    const [isMember, isTable] = [this.isMember(), this.isTable()];
    const members = bookedMembers(partners, isMember);
    const result = await this.free.book(slots, members, { isMember, isTable });
    // The dialog appears only for taken slots. If the member declines it, the page stays open.
    if (result.kind === 'taken' && (await offerOtherSlots(this.overlays, result.reason))) {
      await this.navigation.pop();
    }
    // The member has booked them on another phone, or the response to an earlier try was lost.
    if (result.kind === 'yours') {
      this.overlays.toast(result.reason, { kind: 'info', duration: 5000 });
      await this.navigation.reset();
    }
    // Also ends the two cases above, so only a booking saved just now sends a confirmation and
    // shows the success message.
    if (result.kind !== 'booked') return;
    // Court and day come last and win over fields of the same name in the slot.
    const mailed = slots.map(({ slot, court, day }) => ({ ...slot, court, day }));
    // Isn't awaited, so the success message doesn't have to wait for the emails.
    this.confirmation.send(mailed, partners[0], {
      copyTo: this.parties.club().emails.CourtBooking,
      minutes: slotMinutes(this.bookingConfigInfo()),
      currencyCode: this.currencyDetails()?.CurrencyCode ?? '',
    });
    this.isBooked.set(true);
    // Stops with the page. If the member has left it before the three seconds are over, a late pop
    // would close whatever page is open then.
    timer(CONFIRMATION_TIME)
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe(() => void this.navigation.pop());
  }

  /**
   * For slots at 7.50 and lights at 2.50, the amount is 10. Three people who split it get 3.33
   * each. Otherwise the booker gets 10 and the others 0.
   */
  private partnersWithShares(people?: readonly WithKey<Person>[]): ReadonlySet<BookingPartner> {
    const unsplit = (isBooker: boolean) => (isBooker ? this.amountToSplit() : 0);
    // share is a signal and so a function, which can be passed directly and gives everyone the
    // same text, booker or not.
    return this.partners.withShares(this.wantSplit.value() ? this.share : unsplit, people);
  }
}
