/*
 * Shows what is due and sends the voucher form's message to be recorded as an offline payment. The
 * page hands itself to the checkout on initialisation, the checkout's state supplies the payable
 * total, and the form takes that total and calls back on submission. The services are provided by
 * the component, so they live as long as the page and share one checkout.
 */
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import type { CheckoutItem } from '../../../club/enrolment/checkout/checkout-items.ts';
import type { MailRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import {
  EnrolmentCheckout,
  type PaymentPageInputs,
} from '../../../club/enrolment/payment/enrolment-checkout.ts';
import {
  OfflineSessionPayment,
  voucher,
} from '../../../club/enrolment/payment/offline-session-payment.ts';
import type { SendTo } from '../../../club/notification/staff-notifier.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { injectVoucherForm, VoucherForm } from '../../../widgets/payment/voucher-form.ts';

/**
 * Records that sessions were paid for with a childcare voucher. The club verifies the payment
 * later.
 */
@Component({
  selector: 'club-childcarepayment',
  imports: [NothingToPay, PageHeader, VoucherForm],
  providers: [EnrolmentCheckout, OfflineSessionPayment, PaymentParties, AppRecordedPayment],
  templateUrl: './childcarepayment.html',
})
export class ChildcarepaymentPage implements OnInit, PaymentPageInputs {
  readonly sessionDetails = input<readonly CheckoutItem[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');
  readonly SendTo = input<SendTo>();
  readonly IsPayNow = input(false);

  private readonly navigation = inject(Navigation);
  protected readonly checkout = inject(EnrolmentCheckout);
  private readonly payment = inject(OfflineSessionPayment);

  /**
   * Comes from the checkout's state and not from the TotalAmountToPay input, so the form follows
   * the checkout if it arrives at another total.
   */
  protected readonly total = computed(() => this.checkout.state().totals.payable);
  protected readonly form = injectVoucherForm(this.total, (message) =>
    this.payment.pay(voucher, { message }),
  );

  /**
   * Inputs have no passed values yet while the fields are initialised. Opening the checkout any
   * earlier would give it the defaults, such as an empty list and 0.00.
   */
  ngOnInit(): void {
    this.checkout.open(this);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
