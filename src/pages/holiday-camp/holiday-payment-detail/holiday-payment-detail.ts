/*
 * Takes places in camps from the basket to a payment by the method the member picks. `ngOnInit`
 * gives the places to `CampPayment`, then tells the payment choice which methods and which price
 * apply. `pay` confirms a free basket at once, records cash after a question, and sends the other
 * methods through `payOnline`. If that finds no payment page, transfers go on to their own page
 * and vouchers are recorded by hand.
 */
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import type { CheckoutCamp } from '../../../club/holiday-camp/basket/checkout-camp.ts';
import { campPaymentMethods } from '../../../club/holiday-camp/payment/camp-payment-methods.ts';
import { hasNamedSessions } from '../../../club/holiday-camp/payment/camp-payment-request.ts';
import { CampPayment } from '../../../club/holiday-camp/payment/camp-payment.ts';
import { asMoney } from '../../../club/money/money.ts';
import {
  AppRecordedPayment,
  type OnlinePaymentResult,
} from '../../../club/payment/app-recorded-payment.ts';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import {
  type ChosenMethod,
  injectPaymentChoice,
  PaymentChoice,
} from '../../../club/payment/method/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { injectPaymentMessage } from '../../../club/payment/request/payment-message.ts';
import type { OfflinePaymentMode } from '../../../club/payment/request/payment-request.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';

/** Pays for the places in camps that were ticked in the basket. */
@Component({
  selector: 'club-holiday-payment-detail',
  imports: [NothingToPay, PageHeader, PayScreen],
  providers: [CampPayment, PaymentChoice, PaymentParties, AppRecordedPayment],
  templateUrl: './holiday-payment-detail.html',
})
export class HolidayPaymentDetail implements OnInit {
  readonly Camps = input<readonly CheckoutCamp[]>([]);
  /** Before the discounts. */
  readonly TotalAmount = input('0.00');
  readonly DiscountAmount = input('0.00');
  /** Despite its name, this is the amount after the discounts. */
  readonly SubTotalAmountBeforeDiscount = input('0.00');

  /**
   * `pay` has a case for each of these names. One added here without a case there could be chosen,
   * but paying would do nothing.
   */
  protected readonly choice = injectPaymentChoice([
    'StripeConnect',
    'RealEx',
    'BACS',
    'Cash',
    'Childcare',
  ]);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  protected readonly payment = inject(CampPayment);
  private readonly paymentMessage = injectPaymentMessage();

  /**
   * The places show their prices before the discount, which follows as a line of its own.
   */
  protected readonly lines = computed(() => [
    ...this.Camps().map(({ CampName, UserName, AmountToShow }) => ({
      name: withDetail(CampName, UserName),
      amount: AmountToShow,
    })),
    { name: 'Discount', amount: this.DiscountAmount(), isDiscount: true },
  ]);
  /**
   * Goes along with a payment to explain its total: 20.00 less 2.00 makes 18.00.
   */
  private readonly sums = computed(() => ({
    subtotal: this.TotalAmount(),
    discount: this.DiscountAmount(),
  }));

  protected readonly pay = oneAtATime(async () => {
    // Comes before the check for a chosen method, since a free basket needs none.
    if (this.choice.price() === 'free') return this.payment.free();
    const chosen = this.choice.chosen();
    if (!chosen) return;
    switch (chosen.method.PaymentGatewayName) {
      case 'Cash':
        return this.payInCash(chosen);
      case 'StripeConnect':
      case 'RealEx':
        return this.payOnline(chosen);
      case 'BACS':
        // Only 'no payment page' leads on to a transfer. After 'not started' the member has
        // already been told of a problem, such as a changed price, and must not end up on the next
        // page.
        if ((await this.payOnline(chosen)) === 'no payment page') {
          await this.navigation.push('HolidayCampPayThroughBACS', {
            CampDetails: this.payment.places(),
            TotalAmountToPay: chosen.total,
          });
        }
        return;
      case 'Childcare':
        if ((await this.payOnline(chosen)) === 'no payment page') await this.payByVoucher(chosen);
        return;
    }
  });

  ngOnInit(): void {
    // Has to come first, because `activity()` is read from the same service straight away in the
    // next call.
    this.payment.setPlaces(this.Camps());
    this.choice.setOptions({
      activity: this.payment.activity(),
      // A function, so that the methods can follow once the payment is ready. Until then
      // `undefined` means "not known yet", which differs from an empty list.
      methods: (setups) =>
        this.payment.isReady() ? campPaymentMethods(setups, this.Camps()) : undefined,
      subtotal: this.SubTotalAmountBeforeDiscount(),
      // One place without a readable price makes the whole amount `null`, which blocks the
      // payment. A price of 0.00 does count as one, and a basket of such places is free.
      amount: () =>
        this.Camps().every(({ AmountToShow }) => asMoney(AmountToShow))
          ? this.SubTotalAmountBeforeDiscount()
          : null,
    });
  }

  /**
   * Transfers and vouchers also start with a request for a card payment, which then stays unpaid.
   */
  private async payOnline(chosen: ChosenMethod): Promise<OnlinePaymentResult> {
    // Checked before anything is stored. A session without a name can't be repaired here, so the
    // member has to build the basket anew.
    if (!this.payment.places().every(hasNamedSessions)) {
      await this.overlays.choose({
        title: 'Error!',
        message: 'App Error! Please empty the cart, enrol and try again',
        answers: [{ text: 'Ok', choice: true }],
      });
      return 'not started';
    }
    // The basket may be out of date by now, as places can change on another phone while this page
    // is open.
    if (!(await this.payment.areStillPayable())) return 'not started';
    return this.payment.online(chosen, this.SubTotalAmountBeforeDiscount(), this.sums());
  }

  /**
   * Goes around `payOnline`, so cash leaves no unpaid card request behind.
   */
  private async payInCash({ total }: ChosenMethod): Promise<void> {
    const isSure = await this.overlays.confirm('Cash Pay', 'Are you sure you want to submit?');
    if (isSure) await this.payOffline('Cash', total, 'Will pay by cash on the day');
  }

  /**
   * The online request is already stored when this question comes up. A "no" adds no voucher
   * payment to it, and the member can try again.
   */
  private async payByVoucher({ total }: ChosenMethod): Promise<void> {
    const hasPaid = await haveYouPaid(
      this.overlays,
      'Please pay using the information given by your coach and update the App.',
    );
    const message = this.paymentMessage('Childcare', total);
    if (hasPaid) await this.payOffline('Childcare', total, message);
  }

  private async payOffline(mode: OfflinePaymentMode, total: string, message: string) {
    const text = `${mode} payment request submitted successfully...`;
    await this.payment.offline({
      mode,
      total,
      message,
      sums: this.sums(),
      success: { text, duration: 2000 },
    });
  }
}
