/*
 * Connects the shared cash form to the payment of a school place. The form collects a message and
 * the person who took the cash, its checks run on submitting, and the result goes to SchoolPayment
 * as an offline payment.
 */
import { Component, inject, input, type OnInit, output } from '@angular/core';
import { SchoolPayment } from '../../../club/school/payment/school-payment.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { injectForm } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { cashChecks, CashForm, type CashHandedOver } from '../../../widgets/payment/cash-form.ts';

/** Records a cash payment for the page's place. */
@Component({
  selector: 'club-school-cash-form',
  imports: [CashForm],
  template: '<club-cash-form [form]="form" [amount]="total()" (cancelled)="cancelled.emit()" />',
  styles: ':host { display: contents; }',
})
export class SchoolCashForm implements OnInit {
  readonly total = input.required<string>();
  readonly cancelled = output();

  private readonly payment = inject(SchoolPayment);
  /**
   * Read once, when the form is created, and deliberately not kept up to date. If the fee goes
   * from 65.00 to 70.00 while the form is open, the payment still carries 65.00 here and can be
   * refused.
   */
  private readonly shownFee = this.payment.place()?.SessionFee;

  protected readonly form = injectForm<CashHandedOver>({
    initialValues: () => ({
      message: `Paid by cash to the coach on ${dateText(today(), 'D-MMM-YYYY')}`,
      payTo: '',
    }),
    checks: cashChecks,
    send: ({ message, payTo, ...rest }) => {
      // A check at compile time: a field added to CashHandedOver but not used here leaves
      // something in rest and stops the build.
      rest satisfies NoFieldsLeft;
      return this.payment.offline({
        mode: 'Cash',
        total: this.total(),
        message,
        cashPayTo: payTo,
        successTime: 2000,
        shownFee: this.shownFee,
      });
    },
    errorDuration: 3000,
  });

  /** Submits the empty form, so that the member sees at once what to choose. */
  ngOnInit(): void {
    void this.form.submit();
  }
}
