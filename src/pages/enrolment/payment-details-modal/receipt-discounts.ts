/*
 * Draws a small table with the name, value and amount of each discount that the parent passes in.
 * It keeps no state and loads nothing.
 */
import { Component, input } from '@angular/core';
import type { ReceiptDiscount } from '../../../club/enrolment/receipt/session-receipt.ts';
import { Amount } from '../../../widgets/amount/amount.ts';

/** The discounts of a payment or of one of its items. Shows nothing if there are none. */
@Component({
  selector: 'club-receipt-discounts',
  imports: [Amount],
  template: `
    @if (of().length) {
      <table>
        <caption>
          Discounts
        </caption>
        @for (discount of of(); track $index) {
          <tr>
            <td>{{ discount.name }}</td>
            <td>{{ discount.value }}</td>
            <td><club-amount [of]="discount.amount" /></td>
          </tr>
        }
      </table>
    }
  `,
  styles: `
    table {
      width: 100%;
      margin-top: 12px;
      border-top: 1px solid var(--line);
      color: var(--ink-soft);
      font-size: var(--small);
      font-variant-numeric: tabular-nums;
      table-layout: fixed;
    }

    caption {
      padding-top: 10px;
      text-align: start;
    }

    td {
      padding: 4px 0 0;
      text-align: center;
    }

    td:first-child {
      text-align: start;
    }

    td:last-child {
      text-align: end;
    }
  `,
})
export class ReceiptDiscounts {
  /**
   * Required, so a parent without discounts has to pass an empty list, which also removes the
   * caption and the line above the table. Rows are tracked by position, so two discounts may share
   * a name.
   */
  readonly of = input.required<readonly ReceiptDiscount[]>();
}
