import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import type { BookingPartner } from '../../../club/court/booking-partners.ts';
import type { BookingSetup } from '../../../club/court/booking-setup.ts';
import { CourtNotices } from '../../../club/court/court-notices.ts';
import { courtPaymentMethods } from '../../../club/court/court-payment-methods.ts';
import { CourtPayment, type CourtBookingToPay } from '../../../club/court/court-payment.ts';
import { activityOf, type Court } from '../../../club/court/court-record.ts';
import { dayKey } from '../../../club/court/day-key.ts';
import type { HeldCourtSlot } from '../../../club/court/held-court-slot.ts';
import {
  type BookingAmounts,
  bookingTotal,
  courtPaymentRequest,
  paymentSlot,
} from '../../../club/court/payment-request.ts';
import { bookedPayables } from '../../../club/court/slots-to-pay.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { Currency } from '../../../club/parent-club/currency.ts';
import { PaymentChoice } from '../../../club/payment/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { ServicePayment } from '../../../club/payment/service-payment.ts';
import { WalletMethod } from '../../../club/wallet/wallet-method.ts';
import type { Listed } from '../../../services/cloud/database-door.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';

/** Pays the slots that were confirmed on the page before; what costs nothing is booked at once. */
@Component({
  selector: 'club-courtviewpayment',
  imports: [EmptyList, PageHeader, PayScreen],
  providers: [CourtPayment, PaymentChoice, PaymentParties, ServicePayment, WalletMethod],
  templateUrl: './courtviewpayment.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CourtViewPayment implements OnInit {
  readonly bookingInfo = input<readonly HeldCourtSlot[]>([]);
  readonly totalamout = input<BookingAmounts>({ amountOfAllSlots: 0, amountOfFloodLights: 0 });
  readonly splitMember = input<ReadonlySet<BookingPartner>>(new Set());
  readonly courtInfo = input<Listed<Court>>();
  readonly allcourts = input<readonly Listed<Court>[]>([]);
  readonly bookingConfigInfo = input<BookingSetup>();
  readonly currencyDetails = input<Currency>();
  readonly noofguest = input(0);
  /** "2027-03-05" */
  readonly date = input('');
  readonly dmmmyyyformatDtae = input<string>();
  readonly noOfBooking = input(0);
  readonly rootNavCtrl = input<PageStack>();

  private readonly choice = inject(PaymentChoice);
  protected readonly courtPayment = inject(CourtPayment);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly notices = inject(CourtNotices);
  private readonly payer = inject(PaymentParties).payer;
  private readonly wallet = inject(WalletMethod);

  protected readonly total = computed(() => bookingTotal(this.totalamout()));
  protected readonly lines = computed(() => [{ name: 'Amount', amount: this.total() }]);
  private readonly slots = computed(() =>
    this.bookingInfo().flatMap((slot, place) => {
      const court = this.allcourts()[place];
      return court ? [{ slot, court, day: this.date(), heldAt: 'noon' as const }] : [];
    }),
  );
  protected readonly payables = computed(() => this.slots().flatMap(bookedPayables));
  /** Whether the platform has refused a free booking. */
  protected readonly isRefused = signal(false);

  protected readonly pay = oneAtATime(async () => {
    const [method, booking] = [this.choice.method(), this.booking()];
    if (method && booking) await this.courtPayment.pay(method, booking);
  });

  ngOnInit(): void {
    const [court, booking] = [this.courtInfo(), this.booking()];
    if (!court || !booking) return;
    if (this.total() === 0) {
      void this.courtPayment.bookFree(booking).then((isBooked) => this.isRefused.set(!isBooked));
      return;
    }
    this.wallet.show('courts');
    this.choice.show({
      activity: activityOf(court),
      methods: (setups) => {
        const wallet = this.wallet.isOffered();
        const { AllowBacsPayment, AllowCashPayment } = this.bookingConfigInfo() ?? {};
        return wallet === undefined
          ? undefined
          : courtPaymentMethods(setups, {
              transfer: AllowBacsPayment === true,
              cash: AllowCashPayment === true,
              wallet,
            });
      },
      noteOn: ({ PaymentGatewayName }) =>
        PaymentGatewayName === 'CashTopup' ? this.wallet.noteOn(this.total()) : undefined,
      surcharge: () => '0.00',
      dues: this.total(),
      amount: () => this.total(),
    });
  }

  private booking(): CourtBookingToPay | undefined {
    const [booker, court, slots] = [this.member, this.courtInfo(), this.bookingInfo()];
    if (!booker || !court || !slots.length) return undefined;
    const { amountOfFloodLights, guestprice } = this.totalamout();
    return {
      request: courtPaymentRequest({
        booker,
        court,
        total: this.total(),
        currencyCode: this.currencyDetails()?.CurrencyCode ?? '',
        shares: [...this.splitMember()],
        extras: {
          guestPrice: Number(guestprice) || 0,
          floodLightPrice: Number(amountOfFloodLights) || 0,
          noofGuest: this.noofguest(),
          date: this.date(),
        },
        slots: slots.map((slot) =>
          paymentSlot(slot, { courtKey: slot.courtKey, day: dayKey(this.date()) }, slot),
        ),
      }),
      slots: this.slots(),
      tell: () =>
        this.notices.tell({
          booker,
          bookerName: fullName(this.payer() ?? undefined) || undefined,
          courts: this.allcourts().map(({ CourtName }) => CourtName),
          purpose: 'Booking Confirmation',
        }),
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
  }
}
