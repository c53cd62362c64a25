/*
 * Takes the items chosen on the previous page, works out what is due and starts the payment with
 * the method the member picks. On opening, the page hands its inputs to the checkout, whose state
 * then supplies the totals, and gives the payment choice functions that read this state and the
 * loaded discounts. The pay action then asks the choice whether the price is free, whether the
 * total still holds and which method to use. Cash and childcare try the online service first, and
 * fall back to a form or another page if it has no payment page.
 */
import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { of } from 'rxjs';
import type { CheckoutItem } from '../../../club/enrolment/checkout/checkout-items.ts';
import { CheckoutPricing } from '../../../club/enrolment/checkout/checkout-pricing.ts';
import { monthlyDiscount } from '../../../club/enrolment/checkout/monthly-discount.ts';
import type { MailRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import type { SelectedPlace } from '../../../club/enrolment/checkout/selected-place.ts';
import {
  EnrolmentCheckout,
  type PaymentPageInputs,
} from '../../../club/enrolment/payment/enrolment-checkout.ts';
import { OfflineSessionPayment } from '../../../club/enrolment/payment/offline-session-payment.ts';
import { OnlineSessionPayment } from '../../../club/enrolment/payment/online-session-payment.ts';
import { sessionPaymentMethods } from '../../../club/enrolment/payment/session-payment-methods.ts';
import { difference, type Money } from '../../../club/money/money.ts';
import {
  AppRecordedPayment,
  type OnlinePaymentResult,
} from '../../../club/payment/app-recorded-payment.ts';
import { injectPaymentChoice, PaymentChoice } from '../../../club/payment/method/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { addBackStep } from '../../../services/navigation/back-steps.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';
import { SessionCashForm } from './session-cash-form.ts';

/** Pays for the terms, months or installments that were chosen on the previous page. */
@Component({
  selector: 'club-payment-detail',
  imports: [NothingToPay, PageHeader, PayScreen, SessionCashForm],
  providers: [
    EnrolmentCheckout,
    OfflineSessionPayment,
    OnlineSessionPayment,
    PaymentChoice,
    PaymentParties,
    AppRecordedPayment,
  ],
  templateUrl: './payment-detail.html',
})
export class PaymentDetail implements OnInit, PaymentPageInputs {
  readonly sessionDetails = input<readonly CheckoutItem[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');
  readonly SelectedSession = input<SelectedPlace>({});
  readonly Description = input('');
  readonly IsPayNow = input(false);

  protected readonly choice = injectPaymentChoice([
    'StripeConnect',
    'RealEx',
    'paytm',
    'BACS',
    'Cash',
    'Childcare',
  ]);
  private readonly navigation = inject(Navigation);
  private readonly offline = inject(OfflineSessionPayment);
  private readonly online = inject(OnlineSessionPayment);
  protected readonly checkout = inject(EnrolmentCheckout);
  private readonly pricing = inject(CheckoutPricing);

  /**
   * The first item decides for the whole page, so the items must share one kind of payment.
   */
  private readonly kind = computed(() => paymentKind(this.sessionDetails()[0] ?? {}));

  /**
   * Other kinds get an empty list at once. It must not be undefined, because undefined means
   * "still loading" here and holds back the methods and the amount.
   */
  private readonly monthlyDiscounts = liveRead(() =>
    this.kind() === 'monthly' ? this.pricing.forMonths(this.SelectedSession()) : of([]),
  );
  /**
   * While the discounts load, this counts them as an empty list, so the result is provisional
   * until then.
   */
  private readonly monthlyDiscount = computed(() => {
    const { items, totals } = this.checkout.state();
    const months = items.filter(({ IsSelected }) => IsSelected).length;
    return monthlyDiscount(this.monthlyDiscounts() ?? [], months, totals.payable);
  });
  /**
   * With 84.00 payable and a monthly discount of 4.00, the lines are Amount 84.00 and Discount
   * 4.00, and amount() gives 80.00.
   */
  protected readonly lines = computed(() => {
    const discount = this.monthlyDiscount();
    return [
      { name: 'Amount', amount: this.checkout.state().totals.payable },
      ...(discount ? [{ name: 'Discount', amount: discount, isDiscount: true }] : []),
    ];
  });

  /** Names no amount, because only the card service knows what its plan costs each month. */
  protected readonly subscriptionNote = computed(() => {
    const method = this.choice.method();
    return method && this.online.startsSubscription(method)
      ? 'After this, your card pays every month until you cancel.'
      : undefined;
  });

  /**
   * Becomes true when the online service has no payment page for cash. The back step sets it to
   * false again.
   */
  protected readonly isPayingCash = signal(false);
  protected readonly cashMessage = signal('I will be paying cash on the first day of attendance');
  protected readonly cashPayTo = signal('');

  protected readonly pay = oneAtATime(async () => {
    // Comes first, because a free enrolment would otherwise stop at the check for a method if none
    // is chosen.
    if (this.choice.price() === 'free') return this.offline.confirmFree();
    // The items may have changed while the page was open, so they are checked again before any
    // money moves. The method is read after this wait, to get the current one.
    if (!(await this.choice.keepsTotal(() => this.checkout.areStillPayable()))) return;
    const method = this.choice.method();
    if (!method) return;
    switch (method.PaymentGatewayName) {
      case 'BACS':
        return this.navigation.push('PayThroughBACS', this.checkout.parameters());
      case 'Childcare':
        // Any other result, such as 'not started', opens nothing further from here.
        if ((await this.payOnline()) === 'no payment page') {
          await this.navigation.push('ChildcarepaymentPage', this.checkout.parameters());
        }
        return;
      case 'Cash':
        return this.isPayingCash.set((await this.payOnline()) === 'no payment page');
      case 'StripeConnect':
      case 'RealEx':
      case 'paytm':
        return this.payOnline();
    }
  });

  constructor() {
    addBackStep(this.isPayingCash, () => this.isPayingCash.set(false));
  }

  /**
   * The inputs have no bound values yet in the constructor, so the checkout is opened here.
   */
  ngOnInit(): void {
    const { checkout } = this;
    const [item] = this.sessionDetails();
    // Without items, neither the checkout nor the choice is set up.
    if (!item) return;
    checkout.open(this);
    this.choice.setOptions({
      activity: item,
      // Gives undefined until the discounts have loaded. An empty list is truthy and doesn't hold
      // back the methods. Childcare is offered only if AllowChildCare is exactly true, so a
      // missing value counts as no.
      methods: (setups) =>
        this.monthlyDiscounts() &&
        sessionPaymentMethods(setups, this.kind(), this.SelectedSession().AllowChildCare === true),
      // A getter, so that each read gives the current total and not the one from when the page
      // opened. It uses the local checkout, because "this" would be the options object here.
      get subtotal() {
        return checkout.state().totals.full;
      },
      amount: () => this.amount(),
    });
  }

  /** Undefined until the discounts have loaded. Null if the club has set no price. */
  private amount(): Money | null | undefined {
    // Must come before the subtraction. Otherwise the price without its monthly discount would
    // pass for the final amount during loading.
    if (!this.monthlyDiscounts()) return undefined;
    const { totals } = this.checkout.state();
    return this.checkout.isPriced() ? difference(totals.payable, this.monthlyDiscount()) : null;
  }

  private async payOnline(): Promise<OnlinePaymentResult> {
    const chosen = this.choice.chosen();
    if (!chosen) return 'not started';
    const [description, place] = [this.Description(), this.SelectedSession()];
    return this.online.pay({ ...chosen, description, place });
  }
}
