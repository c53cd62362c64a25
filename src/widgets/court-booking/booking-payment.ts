import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import {
  courtPaymentMethods,
  type CourtWays,
} from '../../club/court/payment/court-payment-methods.ts';
import { CourtPayment, type CourtBookingToPay } from '../../club/court/payment/court-payment.ts';
import { bookedPayables } from '../../club/court/payment/slots-to-pay.ts';
import { PaymentChoice } from '../../club/payment/choice/payment-choice.ts';
import { PaymentParties } from '../../club/payment/payment-parties.ts';
import { ServicePayment } from '../../club/payment/service-payment.ts';
import { WalletMethod } from '../../club/wallet/wallet-method.ts';
import { oneAtATime } from '../../services/taps/one-at-a-time.ts';
import { EmptyList } from '../empty-list/empty-list.ts';
import { PaidPanel } from '../payment/paid-panel.ts';
import { PayScreen } from '../payment/pay-screen.ts';

/**
 * Pays for courts or a table, and books at once what costs nothing. The pages differ only in what
 * they hand in: `<club-booking-payment [booking]="booking()" [ways]="ways()" />`.
 */
@Component({
  selector: 'club-booking-payment',
  imports: [EmptyList, PaidPanel, PayScreen],
  providers: [CourtPayment, PaymentChoice, PaymentParties, ServicePayment, WalletMethod],
  template: `
    @if (total() > 0) {
      <club-pay-screen
        [lines]="[{ name: 'Amount', amount: total() }]"
        [paysFor]="payables()"
        [isPaying]="pay.isRunning()"
        [isCash]="payment.isCash()"
        (pay)="pay()"
        (cancelled)="payment.isCash.set(false)"
      />
    } @else if (isRefused() || !booking()) {
      <main>
        <club-empty-list heading="Nothing to pay" icon="card">
          Your bookings are in the booking history.
        </club-empty-list>
      </main>
    }
    @if (payment.paid(); as amount) {
      <club-paid-panel [amount]="amount">
        <div>Court Booked Successfully</div>
        <div>Thank You !</div>
      </club-paid-panel>
    }
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingPayment implements OnInit {
  /** None where the page was opened without slots. */
  readonly booking = input.required<CourtBookingToPay | undefined>();
  /** The wallet also has to be switched on by the club. */
  readonly ways = input.required<CourtWays>();

  private readonly choice = inject(PaymentChoice);
  protected readonly payment = inject(CourtPayment);
  private readonly wallet = inject(WalletMethod);

  protected readonly total = computed(() => this.booking()?.request.amount ?? 0);
  protected readonly payables = computed(() => this.booking()?.slots.flatMap(bookedPayables) ?? []);
  /** Whether the platform has refused a free booking. */
  protected readonly isRefused = signal(false);

  protected readonly pay = oneAtATime(async () => {
    const [method, booking] = [this.choice.method(), this.booking()];
    if (method && booking) await this.payment.pay(method, booking);
  });

  ngOnInit(): void {
    const [booking, total] = [this.booking(), this.total()];
    if (!booking) return;
    if (total === 0) {
      void this.payment.bookFree(booking).then((isBooked) => this.isRefused.set(!isBooked));
      return;
    }
    if (this.ways().wallet) this.wallet.show('courts');
    this.choice.show({
      activity: booking.activity,
      methods: (setups) => {
        const ways = this.ways();
        const wallet = ways.wallet ? this.wallet.isOffered() : false;
        return wallet === undefined ? undefined : courtPaymentMethods(setups, { ...ways, wallet });
      },
      noteOn: ({ PaymentGatewayName }) =>
        PaymentGatewayName === 'CashTopup' ? this.wallet.noteOn(total) : undefined,
      surcharge: () => '0.00',
      dues: total,
      amount: () => total,
    });
  }
}
