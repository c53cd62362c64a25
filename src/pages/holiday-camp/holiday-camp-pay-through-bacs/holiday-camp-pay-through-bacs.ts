/*
 * Records a bank transfer that the member makes outside the app. The caller passes the places and
 * the total, and `ngOnInit` hands the places to `CampPayment`, from which the template takes what
 * it shows. Submitting the form checks the comment and then runs `pay`, which records an offline
 * payment only if the member says the money was sent.
 */
import { Component, inject, input, type OnInit } from '@angular/core';
import type { CheckoutCamp } from '../../../club/holiday-camp/basket/checkout-camp.ts';
import { CampPayment } from '../../../club/holiday-camp/payment/camp-payment.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { injectPaymentMessage } from '../../../club/payment/request/payment-message.ts';
import { injectForm, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** Shows the club's bank account, and records a transfer for places in camps. */
@Component({
  selector: 'club-holiday-camp-pay-through-bacs',
  imports: [NothingToPay, PageHeader, TransferForm],
  providers: [CampPayment, PaymentParties, AppRecordedPayment],
  template: `
    <club-page-header heading="Bank Transfer" />
    @if (payment.places().length) {
      <club-transfer-form
        asksToPayFirst
        [form]="form"
        [amount]="TotalAmountToPay()"
        [activity]="payment.activity()"
        (cancelled)="cancel()"
      />
    } @else {
      <club-nothing-to-pay>Your family's camps are on the home screen.</club-nothing-to-pay>
    }
  `,
})
export class HolidayCampPayThroughBACS implements OnInit {
  readonly CampDetails = input<readonly CheckoutCamp[]>([]);
  readonly TotalAmountToPay = input('0.00');

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  protected readonly payment = inject(CampPayment);
  private readonly paymentMessage = injectPaymentMessage();

  /**
   * Inputs still hold their defaults while the fields are set up, so the first message is built in
   * a function. Built directly here, it would name £0.00 instead of, say, £36.00.
   */
  protected readonly form = injectForm({
    initialValues: () => ({ message: this.paymentMessage('BACS', this.TotalAmountToPay()) }),
    // The message is its own condition: an empty one is falsy and brings up the text beside it.
    checks: ({ message }) => [['message', 'Please fill the comment field', () => message]],
    send: ({ message }) => this.pay(message),
    errorDuration: 5000,
  });

  ngOnInit(): void {
    // The constructor would be too early, because the inputs are not set until after it.
    this.payment.setPlaces(this.CampDetails());
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  private async pay(message: string): Promise<SubmitResult> {
    const hasPaid = await haveYouPaid(
      this.overlays,
      'Please pay using Online Banking with Ref: Member Name and Update here in the App. Don’t submit in the App before paying.',
      'Not Paid',
    );
    // Leaves before anything is recorded, so the member can submit again after paying.
    if (!hasPaid) return stopped;
    // No subtotal or discount is passed, and the recorded request then has the total in both
    // places: 36.00 and 36.00 in the spec.
    return this.payment.offline({
      mode: 'BACS',
      total: this.TotalAmountToPay(),
      message,
      success: { text: 'BACS payment successfully made. Thank you.', duration: 5000 },
    });
  }
}
