/*
 * Lays a panel with a check mark, an amount and a text over the nearest positioned ancestor, and
 * moves the focus to it. Its `tabindex` of -1 lets code focus the host but keeps it out of the tab
 * order. The default text shows if the parent projects nothing.
 */
import { afterNextRender, Component, ElementRef, inject, input } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import { Amount } from '../amount/amount.ts';
import { Icon } from '../icon/icon.ts';

/** Covers the page after a successful payment, until the app starts again. */
@Component({
  selector: 'club-payment-success',
  imports: [Amount, Icon],
  template: `
    <span><club-icon name="check" /></span>
    <b><club-amount [of]="amount()" /></b>
    <ng-content>Payment is successful</ng-content>
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 1;
      inset: 0;
      display: grid;
      place-content: center;
      justify-items: center;
      gap: 10px;
      outline: 0;
      background: var(--card);
    }

    span {
      display: grid;
      place-items: center;
      width: 72px;
      height: 72px;
      border-radius: 50%;
      background: var(--paid);
      color: #fff;
    }

    club-icon {
      width: 40px;
    }

    b {
      font: var(--figure);
    }
  `,
  host: { role: 'status', tabindex: '-1' },
})
export class PaymentSuccess {
  readonly amount = input<RecordedAmount>();

  constructor() {
    // Takes the focus away from the Pay button.
    const panel = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Waits for the render, because an element that isn't in the document yet can't take the
    // focus.
    afterNextRender(() => panel.focus());
  }
}
