/*
 * Shows the club's bank details with the amount of a bill, and records the transfer as an offline
 * payment when the member submits the form. `ngOnInit` puts the bill into `BillPayment`, from
 * which the template and the form's send step both work. Without a bill, a notice takes the place
 * of the form.
 */
import { Component, inject, input, type OnInit } from '@angular/core';
import { BillPayment } from '../../../club/billing/bill-payment.ts';
import type { OpenBill } from '../../../club/billing/bill-record.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { DirectCardPayment } from '../../../club/payment/direct-card-payment.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { injectTransferForm, TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** Shows the club's bank account, and records a transfer for a bill. */
@Component({
  selector: 'club-billpaymentbacs',
  imports: [NothingToPay, PageHeader, TransferForm],
  providers: [BillPayment, DirectCardPayment, PaymentParties, AppRecordedPayment],
  template: `
    <club-page-header heading="Bank Transfer" />
    @if (payment.bill(); as bill) {
      <club-transfer-form
        [form]="form"
        [amount]="bill.TotalAmount"
        worksWithoutAccount
        [activity]="payment.activity()"
        (cancelled)="cancel()"
      />
    } @else {
      <club-nothing-to-pay>Your family's bills are on the home screen.</club-nothing-to-pay>
    }
  `,
})
export class BillPaymentBacs implements OnInit {
  /**
   * Fields may be missing, so the template relies on `payment.bill()` and not on this input.
   */
  readonly Bill = input<Partial<OpenBill>>();
  /** From the previous page's `BillPayment`. */
  readonly confirmedRepeats = input<ReadonlySet<string | undefined>>();

  private readonly navigation = inject(Navigation);
  /**
   * A new instance for this page. It knows of the previous page's confirmations only through
   * `confirmedRepeats`.
   */
  protected readonly payment = inject(BillPayment);

  /**
   * The form supplies only the message. The bill comes from `payment`, so `setBill` has to run
   * before anything is sent.
   */
  protected readonly form = injectTransferForm(
    'Are you sure you want to make the payment?',
    (message) =>
      this.payment.offline(
        'BACS',
        { text: 'BACS payment successfully done, Thank you', duration: 5000 },
        message,
      ),
  );

  ngOnInit(): void {
    // Both are passed together: a last payment whose order is in the set doesn't lead to another
    // 'Pay again?'.
    this.payment.setBill(this.Bill(), this.confirmedRepeats());
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
