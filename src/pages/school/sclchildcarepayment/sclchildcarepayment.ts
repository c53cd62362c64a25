/*
 * Passes the member's message and the total to `SchoolPayment` as an offline payment. The place
 * and the recipients come in as inputs and are set in `ngOnInit`. As the page provides its own
 * payment services, it shares no payment state with the page that opened it.
 */
import { Component, inject, input, type OnInit } from '@angular/core';
import type { SendTo } from '../../../club/notification/staff-notifier.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { SchoolPayment } from '../../../club/school/payment/school-payment.ts';
import {
  type OpenedSchoolPlace,
  schoolPlaceToPay,
} from '../../../club/school/payment/school-place-to-pay.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { injectVoucherForm, VoucherForm } from '../../../widgets/payment/voucher-form.ts';

/**
 * Records a payment by childcare voucher for a place in a school session. The club verifies it
 * later.
 */
@Component({
  selector: 'club-sclchildcarepayment',
  imports: [NothingToPay, PageHeader, VoucherForm],
  providers: [PaymentParties, AppRecordedPayment, SchoolPayment],
  templateUrl: './sclchildcarepayment.html',
})
export class SclChildcarepaymentPage implements OnInit {
  readonly sessionDetails = input<OpenedSchoolPlace>();
  /**
   * Amounts are text with two decimals. This class takes the total as it comes and doesn't work it
   * out from the two amounts below.
   */
  readonly TotalAmountToPay = input('0.00');
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly SendTo = input<SendTo>();

  private readonly navigation = inject(Navigation);
  protected readonly payment = inject(SchoolPayment);

  /**
   * The total is read on submit. While the fields are initialised it would still be the default of
   * `0.00`. `shownFee` comes from the input and not from the payment's place, so it remains the
   * fee the page was opened with, and a price that the club has changed since can be noticed.
   */
  protected readonly form = injectVoucherForm(this.TotalAmountToPay, (message) =>
    this.payment.offline({
      mode: 'Childcare',
      total: this.TotalAmountToPay(),
      message,
      successTime: 2500,
      shownFee: this.sessionDetails()?.SessionFee,
    }),
  );

  ngOnInit(): void {
    // Inputs have their values only from `ngOnInit` on, so this can't move to the constructor.
    // Without a place the page says that there is nothing to pay.
    this.payment.setPlace(schoolPlaceToPay(this.sessionDetails()), this.SendTo());
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
