/*
 * Lists the installments of a place in the order given, and colours each payment status through a
 * shared table of classes.
 */
import { Component, input } from '@angular/core';
import type { EnrolmentRow } from '../../../club/enrolment/enrolment-rows.ts';
import { payStatusColours } from '../../../club/payment/amounts/payment-fields.ts';
import { Amount } from '../../../widgets/amount/amount.ts';

/** The installments of a place, each with its price and payment status. */
@Component({
  selector: 'club-installments',
  imports: [Amount],
  template: `
    <ul>
      @for (installment of of().Installment; track installment.Key) {
        <li class="card">
          <b>{{ installment.InstallmentName }}</b>
          <club-amount [of]="installment.TotalFeesAmount" />
          <span [class]="colours[installment.AmountPayStatus ?? '']">
            {{ installment.AmountPayStatus }}
          </span>
        </li>
      }
    </ul>
  `,
  styleUrl: './installments.css',
})
export class Installments {
  /**
   * Asks for no more than the Installment field, so a caller needn't have a complete row. Each Key
   * should be unique, as the list is tracked by it.
   */
  readonly of = input.required<Pick<EnrolmentRow, 'Installment'>>();

  /**
   * Looked up by status in the template.
   */
  protected readonly colours = payStatusColours;
}
