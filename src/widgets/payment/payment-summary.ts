import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import { Amount } from '../amount/amount.ts';

export interface SummaryLine {
  readonly name: string;
  /** No value while it isn't known yet. */
  readonly amount: RecordedAmount;
  /** Whether it is taken off. */
  readonly isDiscount?: boolean;
}

/** What a payment comes to. */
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
              <club-amount [of]="line.amount" [asStored]="asStored()" />
            }
          </dd>
        }
        @if (!totalIsAtFoot()) {
          <dt class="total">{{ totalName() }}</dt>
          <dd class="total">
            @if (total() !== undefined) {
              <club-amount [of]="total()" [asStored]="asStored()" />
            }
          </dd>
        }
      </dl>
    </section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentSummary {
  readonly heading = input<string>();
  readonly lines = input.required<readonly SummaryLine[]>();
  readonly total = input<RecordedAmount>();
  /** Leaves the number of decimals as it is. */
  readonly asStored = input(false);
  readonly totalName = input('Total Payable');
  /** Whether the page shows the total beside its button instead. */
  readonly totalIsAtFoot = input(false, { transform: booleanAttribute });

  protected takesOff({ isDiscount, amount }: SummaryLine): boolean {
    return isDiscount === true && Number(amount) > 0;
  }
}
