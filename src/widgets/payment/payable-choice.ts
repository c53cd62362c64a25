import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import { Amount } from '../amount/amount.ts';

/** What a discount is called, with its value, and what it takes off. */
export interface AppliedDiscount {
  readonly name: string;
  readonly amount: RecordedAmount;
}

/** Something that can be paid now, to tick, with its price and its discounts. */
@Component({
  selector: 'club-payable-choice',
  imports: [Amount],
  template: `
    <section class="card">
      <label class="choice">
        <span>
          <b>{{ what() }}</b>
          <span class="muted">{{ who() }}</span>
        </span>
        <input
          type="checkbox"
          [checked]="chosen()"
          [disabled]="isFixed()"
          (change)="toggled.emit()"
        />
      </label>
      <dl class="sum">
        <dt>{{ feeName() }}</dt>
        <dd><club-amount [of]="fee()" /></dd>
        @for (discount of discounts(); track $index) {
          <dt>{{ discount.name }}</dt>
          <dd class="paid">− <club-amount [of]="discount.amount" /></dd>
        }
      </dl>
      <ng-content />
    </section>
  `,
  styles: `
    :host {
      display: block;
    }

    .choice {
      min-height: 44px;
    }

    /* What has to be paid is no less readable for it. */
    .choice:has(:disabled) {
      color: inherit;
    }

    b,
    .muted {
      display: block;
    }

    b {
      font-weight: 600;
    }

    .sum {
      margin-top: 8px;
      font-size: var(--small);
    }

    dt {
      color: var(--ink-soft);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PayableChoice {
  readonly what = input.required<string>();
  readonly who = input.required<string>();
  readonly chosen = input<boolean>();
  /** Whether it has to be paid. */
  readonly isFixed = input<boolean>();
  readonly feeName = input('Fee');
  readonly fee = input.required<RecordedAmount>();
  readonly discounts = input.required<readonly AppliedDiscount[]>();
  readonly toggled = output();
}
