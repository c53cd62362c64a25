/*
 * Lists named amounts in a card, followed by a total row unless the page shows the total
 * elsewhere. The total comes from its own input and isn't added up from the lines, so the caller
 * has to keep the two in step. An undefined amount leaves its cell empty, or shows a placeholder
 * while `isLoading` is set.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { type Amount as RecordedAmount, type AnyAmount, asMoney } from '../../club/money/money.ts';
import { Amount } from '../amount/amount.ts';

export interface SummaryLine {
  readonly name: string;
  /** Undefined until it's known. */
  readonly amount: AnyAmount;
  /**
   * Not enough for a minus sign by itself: the amount must also be above zero.
   */
  readonly isDiscount?: boolean;
}

@Component({
  selector: 'club-payment-summary',
  imports: [Amount],
  template: `
    <section class="card">
      @if (heading(); as heading) {
        <h2>{{ heading }}</h2>
      }
      <ng-content />
      <dl class="sum">
        @for (line of lines(); track $index) {
          <dt>{{ line.name }}</dt>
          <dd [class.paid]="takesOff(line)">
            @if (line.amount !== undefined) {
              {{ takesOff(line) ? '−' : '' }}
              <club-amount [of]="line.amount" />
            } @else if (isLoading()) {
              <span class="awaited" role="img" aria-label="Loading"></span>
            }
          </dd>
        }
        @if (!hasTotalInFooter()) {
          <dt class="total">{{ totalName() }}</dt>
          <dd class="total">
            @if (total() !== undefined) {
              <club-amount [of]="total()" />
            } @else if (isLoading()) {
              <span class="awaited" role="img" aria-label="Loading"></span>
            }
          </dd>
        }
      </dl>
    </section>
  `,
})
export class PaymentSummary {
  readonly heading = input<string>();
  readonly lines = input.required<readonly SummaryLine[]>();
  readonly total = input<RecordedAmount>();
  /** Whether undefined amounts are still loading. */
  readonly isLoading = input(false);
  readonly totalName = input('Total Payable');
  /** Set this if the page shows the total beside its button. */
  readonly hasTotalInFooter = input(false, { transform: booleanAttribute });

  /**
   * Decides both the minus sign and the `paid` class. A discount of 5 gives true. A discount of 0
   * gives false, so no "−" stands before a zero.
   */
  protected takesOff({ isDiscount, amount }: SummaryLine): boolean {
    return isDiscount === true && asMoney(amount)?.gt(0) === true;
  }
}
