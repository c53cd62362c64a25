import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { of } from 'rxjs';
import { differenceText } from '../../../club/money/money.ts';
import { PaymentChoice } from '../../../club/payment/choice/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { DuePricing } from '../../../club/enrolment/dues/due-prices.ts';
import { DuesToPay, type PaymentPage } from '../../../club/enrolment/payment/dues-to-pay.ts';
import { monthlyDiscount } from '../../../club/enrolment/dues/monthly-discount.ts';
import { OnlineSessionPayment } from '../../../club/enrolment/payment/online-session-payment.ts';
import type { MailRow } from '../../../club/enrolment/dues/payment-rows.ts';
import type { SelectedDue } from '../../../club/enrolment/dues/selected-dues.ts';
import type { SelectedPlace } from '../../../club/enrolment/dues/selected-place.ts';
import { sessionPaymentMethods } from '../../../club/enrolment/payment/session-payment-methods.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';
import { CashPayment } from './cash-payment.ts';

/** Pays the dues for terms, months and installments that were chosen on the page before. */
@Component({
  selector: 'club-payment-detail',
  imports: [CashPayment, NothingToPay, PageHeader, PayScreen],
  providers: [DuesToPay, OnlineSessionPayment, PaymentChoice, PaymentParties, RecordedPayment],
  templateUrl: './payment-detail.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentDetail implements OnInit, PaymentPage {
  readonly sessionDetails = input<readonly SelectedDue[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');
  readonly SelectedSession = input<SelectedPlace>({});
  readonly Description = input('');
  readonly IsPayNow = input(false);

  protected readonly choice = inject(PaymentChoice);
  private readonly navigation = inject(Navigation);
  private readonly online = inject(OnlineSessionPayment);
  private readonly overlays = inject(Overlays);
  protected readonly paid = inject(DuesToPay);
  private readonly pricing = inject(DuePricing);

  private readonly kind = computed(() => paymentKind(this.sessionDetails()[0] ?? {}));

  private readonly monthlyDiscounts = liveRead(() =>
    this.kind() === 'monthly' ? this.pricing.forMonths(this.SelectedSession()) : of([]),
  );
  private readonly monthlyDiscount = computed(() => {
    const { dues, totals } = this.paid.payment();
    const months = dues.filter(({ IsSelected }) => IsSelected).length;
    return monthlyDiscount(this.monthlyDiscounts() ?? [], months, totals.payable);
  });
  protected readonly lines = computed(() => {
    const discount = this.monthlyDiscount();
    return [
      { name: 'Amount', amount: this.paid.payment().totals.payable },
      ...(discount ? [{ name: 'Discount', amount: discount, isDiscount: true }] : []),
    ];
  });

  protected readonly isPayingCash = signal(false);
  protected readonly cashMessage = signal('I will be paying cash on the first day of attendance');
  protected readonly cashPayTo = signal('');

  protected readonly pay = oneAtATime(async () => {
    if (!(await this.paid.areOpen())) return;
    switch (this.choice.method()?.PaymentGatewayName) {
      case 'BACS':
        return this.navigation.push('PayThroughBACS', this.paid.parameters());
      case 'Childcare':
        return (
          (await this.payOnline()) &&
          this.navigation.push('ChildcarepaymentPage', this.paid.parameters())
        );
      case 'Cash':
        return this.isPayingCash.set(await this.payOnline());
      case 'StripeConnect':
      case 'RealEx':
      case 'paytm':
        return this.payOnline();
      default:
        this.overlays.toast('Please select another payment mode', { kind: 'error' });
    }
  });

  ngOnInit(): void {
    const { paid } = this;
    const [due] = this.sessionDetails();
    if (!due) return;
    paid.open(this);
    this.choice.show({
      activity: due,
      methods: (setups) =>
        this.monthlyDiscounts() &&
        sessionPaymentMethods(setups, this.kind(), this.SelectedSession().AllowChildCare === true),
      get dues() {
        return paid.payment().totals.full;
      },
      amount: () => differenceText(paid.payment().totals.payable, this.monthlyDiscount()),
    });
  }

  private async payOnline(): Promise<boolean> {
    const chosen = this.choice.chosen();
    if (!chosen) return false;
    const [description, place] = [this.Description(), this.SelectedSession()];
    return this.online.pay({ ...chosen, description, place });
  }
}
