import { Component, input, output } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import { Amount } from '../amount/amount.ts';

/** The name includes the discount's value, such as "10%". The amount is what it takes off. */
export interface AppliedDiscount {
  readonly name: string;
  readonly amount: RecordedAmount;
}

/** An item with its price and discounts, and a checkbox to pay for it now. */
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
          [disabled]="isRequired()"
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

    /* Items that must be paid have a disabled checkbox, but normal text. */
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
})
export class PayableChoice {
  readonly what = input.required<string>();
  readonly who = input.required<string>();
  readonly chosen = input<boolean>();
  /** Set this if it must be paid. The checkbox is then disabled. */
  readonly isRequired = input<boolean>();
  readonly feeName = input('Fee');
  readonly fee = input.required<RecordedAmount>();
  readonly discounts = input.required<readonly AppliedDiscount[]>();
  readonly toggled = output();
}
