/*
 * Takes a booking from its slots to a paid or free reservation. On start, a total of 0 is booked
 * straight away, while any other total sets up the payment choice that the pay screen works with.
 * The pay button then hands the booking to `CourtPayment`, whose `paid` signal brings up the
 * success message. The providers belong to this component, so each payment gets its own choice,
 * wallet and payment state.
 */
import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { bookedText } from '../../club/court/booking/booked-text.ts';
import {
  type AllowedCourtMethods,
  courtPaymentMethods,
} from '../../club/court/payment/court-payment-methods.ts';
import { type CourtBookingToPay, CourtPayment } from '../../club/court/payment/court-payment.ts';
import { slotPaymentTargets } from '../../club/court/payment/slots-to-pay.ts';
import { PaymentChoice } from '../../club/payment/method/payment-choice.ts';
import { PaymentParties } from '../../club/payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../club/payment/platform-recorded-payment.ts';
import { WalletMethod } from '../../club/wallet/wallet-method.ts';
import { oneAtATime } from '../../services/taps/one-at-a-time.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { PayScreen } from '../payment/pay-screen.ts';
import { PaymentSuccess } from '../payment/payment-success.ts';
import { SlotsToPay } from './slots-to-pay.ts';

/**
 * Pays for courts or a table. Free bookings are made at once. Usage:
 * `<club-booking-payment [booking]="booking()" [allowed]="allowed()" />`.
 */
@Component({
  selector: 'club-booking-payment',
  imports: [ListStatus, PaymentSuccess, PayScreen, SlotsToPay],
  providers: [CourtPayment, PaymentChoice, PaymentParties, PlatformRecordedPayment, WalletMethod],
  template: `
    @if (total() > 0) {
      <club-pay-screen
        [lines]="[{ name: 'Amount', amount: total() }]"
        [payables]="payables()"
        [isPaying]="pay.isRunning()"
        [isCash]="payment.isCash()"
        (pay)="pay()"
        (cancelled)="payment.isCash.set(false)"
      >
        <club-slots-to-pay paysFor [of]="booking()?.slots ?? []" />
      </club-pay-screen>
    } @else if (hasFailed()) {
      <main>
        <club-list-status heading="Please choose your slots again">
          If you aren't sure whether they were booked, check Booking History first.
        </club-list-status>
      </main>
    } @else if (!booking()) {
      <main>
        <club-list-status heading="Nothing to pay" icon="card">
          You'll find your bookings in Booking History.
        </club-list-status>
      </main>
    }
    @if (payment.paid(); as amount) {
      <club-payment-success [amount]="amount">
        <div>{{ bookedText(booking()?.slots ?? []) }}</div>
        <div>Thank You !</div>
      </club-payment-success>
    }
  `,
  styles: ':host { display: contents; }',
})
export class BookingPayment implements OnInit {
  /** Undefined if the page was opened without slots. */
  readonly booking = input.required<CourtBookingToPay | undefined>();
  /** The club also has to enable the wallet. */
  readonly allowed = input.required<AllowedCourtMethods>();

  /**
   * Not used by the template here. `ngOnInit` only fills it with options.
   */
  private readonly choice = inject(PaymentChoice);
  protected readonly payment = inject(CourtPayment);
  private readonly wallet = inject(WalletMethod);

  protected readonly bookedText = bookedText;
  /**
   * A missing booking also gives 0, so code that treats 0 as free has to check for a booking
   * first.
   */
  protected readonly total = computed(() => this.booking()?.request.amount ?? 0);
  /**
   * Without a booking there is nothing to pay for, so the list is empty. The parent member key
   * comes from the request, not from the slots.
   */
  protected readonly payables = computed(() => {
    const booking = this.booking();
    return booking ? slotPaymentTargets(booking.slots, booking.request.bookingParentMemberKey) : [];
  });
  /** Whether a free booking has failed. */
  protected readonly hasFailed = signal(false);

  /**
   * Wrapped so that a second tap can't start another payment while one runs. Its `isRunning` also
   * tells the pay screen that payment is under way.
   */
  protected readonly pay = oneAtATime(async () => {
    const booking = this.booking();
    if (booking) await this.payment.pay(booking);
  });

  /**
   * Has to wait for `ngOnInit`, because required inputs can't be read in the constructor. It runs
   * once, so a booking that changes later doesn't book or set options again.
   */
  ngOnInit(): void {
    const [booking, total] = [this.booking(), this.total()];
    if (!booking) return;
    // The free booking needs no tap. If it resolves to false, `hasFailed` replaces the blank page
    // with the request to choose slots again.
    if (total === 0) {
      void this.payment.bookFree(booking).then((isBooked) => this.hasFailed.set(!isBooked));
      return;
    }
    // Comes before the options, whose `methods` and `noteOn` ask the wallet about this feature.
    if (this.allowed().wallet) this.wallet.setFeature('courts');
    this.choice.setOptions({
      activity: booking.activity,
      // Returns undefined as long as the wallet can't yet say whether it is offered, so that "not
      // known" stays distinct from "no methods".
      methods: (setups) => {
        const allowed = this.allowed();
        // If the wallet isn't allowed, it counts as false at once and the list doesn't wait for
        // it. If it is allowed, `isOffered` decides, and its undefined passes through the next
        // check.
        const wallet = allowed.wallet ? this.wallet.isOffered() : false;
        return wallet === undefined
          ? undefined
          : courtPaymentMethods(setups, { ...allowed, wallet });
      },
      // Only the wallet gets a note, worked out for the whole total.
      noteOn: ({ PaymentGatewayName }) =>
        PaymentGatewayName === 'CashTopup' ? this.wallet.noteOn(total) : undefined,
      surcharge: () => '0.00',
      subtotal: total,
      amount: () => total,
    });
  }
}
