/*
 * Connects the shared cash form to the offline payment: the form gets the payable total, and
 * submitting it records a cash payment with the member's message and the recipient.
 */
import { Component, inject, model, output } from '@angular/core';
import { EnrolmentCheckout } from '../../../club/enrolment/payment/enrolment-checkout.ts';
import {
  cash,
  OfflineSessionPayment,
} from '../../../club/enrolment/payment/offline-session-payment.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { CashForm, injectCashForm } from '../../../widgets/payment/cash-form.ts';

/** Records that the page's items are paid in cash. */
@Component({
  selector: 'club-session-cash-form',
  imports: [CashForm],
  template: `
    <club-cash-form
      [form]="form"
      [amount]="checkout.state().totals.payable"
      (cancelled)="cancelled.emit()"
    />
  `,
  styles: ':host { display: contents; }',
})
export class SessionCashForm {
  /**
   * Models and not plain inputs, so that edits flow back to the owner, which can keep them after
   * this form is gone.
   */
  readonly message = model.required<string>();
  readonly payTo = model.required<string>();
  readonly cancelled = output();

  protected readonly checkout = inject(EnrolmentCheckout);
  private readonly payment = inject(OfflineSessionPayment);

  protected readonly form = injectCashForm(
    () => ({ message: this.message, payTo: this.payTo }),
    ({ message, payTo, ...rest }) => {
      // Checked by the compiler only: a new field in the cash form must be handled here before the
      // code builds.
      rest satisfies NoFieldsLeft;
      return this.payment.pay(cash, { message, cashPayTo: payTo });
    },
  );
}
