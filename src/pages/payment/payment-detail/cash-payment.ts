/*
 * Connects the cash form to the offline payment: the form edits the message and the recipient, and
 * submitting it records the given dues with both values.
 */
import { ChangeDetectionStrategy, Component, inject, input, model, output } from '@angular/core';
import {
  cash,
  type OfflineDues,
  OfflineSessionPayment,
} from '../../../club/enrolment/dues/offline-session-payment.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { CashForm } from '../../../widgets/payment/cash-form.ts';

/** Notes that the dues are paid in cash. */
@Component({
  selector: 'club-cash-payment',
  imports: [CashForm],
  providers: [OfflineSessionPayment],
  template: `
    <club-cash-form
      [amount]="paid().total"
      [(message)]="message"
      [(payTo)]="payTo"
      [isSubmitting]="pay.isRunning()"
      (cancelled)="cancelled.emit()"
      (submitted)="pay()"
    />
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CashPayment {
  readonly paid = input.required<OfflineDues>();
  /**
   * This and payTo are two-way, so the parent holds what was entered and can keep it after the
   * form closes.
   */
  readonly message = model.required<string>();
  readonly payTo = model.required<string>();
  readonly cancelled = output();

  private readonly payment = inject(OfflineSessionPayment);

  /**
   * A second tap does nothing while a payment is running, and the same state shows the form as
   * submitting.
   */
  protected readonly pay = oneAtATime(() =>
    this.payment.pay(cash, this.paid(), { message: this.message(), cashPayTo: this.payTo() }),
  );
}
