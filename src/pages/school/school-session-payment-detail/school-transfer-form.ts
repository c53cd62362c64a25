/*
 * Records a bank transfer once the member confirms that it has been made. The form starts with a
 * prepared message and requires one, then asks about the payment, and only after a yes hands
 * everything to the `SchoolPayment` it shares with the page.
 */
import { Component, inject, input, output } from '@angular/core';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import { injectPaymentMessage } from '../../../club/payment/request/payment-message.ts';
import { SchoolPayment } from '../../../club/school/payment/school-payment.ts';
import { injectForm, stopped } from '../../../services/forms/form.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** Shows the club's bank account, and records a transfer for the page's place. */
@Component({
  selector: 'club-school-transfer-form',
  imports: [TransferForm],
  template: `
    <club-transfer-form
      asksToPayFirst
      [form]="form"
      [amount]="total()"
      [activity]="payment.place()"
      (cancelled)="cancelled.emit()"
    />
  `,
  styles: ':host { display: contents; }',
})
export class SchoolTransferForm {
  readonly total = input.required<string>();
  readonly cancelled = output();

  private readonly overlays = inject(Overlays);
  protected readonly payment = inject(SchoolPayment);
  private readonly paymentMessage = injectPaymentMessage();
  /**
   * Read once, when the form is created, so a later change of the place doesn't alter it.
   * `payment` has to stay above this line, because fields are initialised in order.
   */
  private readonly shownFee = this.payment.place()?.SessionFee;

  protected readonly form = injectForm({
    // `total` is a required input and can't be read while the fields are initialised, so the
    // message is built in a function.
    initialValues: () => ({ message: this.paymentMessage('BACS', this.total()) }),
    checks: ({ message }) => [['message', 'Please fill the comment field', () => message]],
    send: async ({ message }) => {
      const hasPaid = await haveYouPaid(
        this.overlays,
        'Please pay using Online Banking with Ref: Name of the participant and Update here in the App.',
      );
      // A member who hasn't paid yet ends the send here, and nothing is recorded.
      if (!hasPaid) return stopped;
      return this.payment.offline({
        mode: 'BACS',
        total: this.total(),
        message,
        successTime: 5000,
        shownFee: this.shownFee,
      });
    },
  });
}
