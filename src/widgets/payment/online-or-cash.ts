/*
 * Switches between the online payment screen and the cash form. The price from `PaymentChoice`
 * decides whether cash is on offer, and `mode` which of the two shows. Both get the same amount,
 * but report differently: online emits `pay`, while cash is sent through the form that the page
 * hands in.
 */
import { Component, computed, inject, input, model, output } from '@angular/core';
import type { Amount } from '../../club/money/money.ts';
import type { PaymentTarget } from '../../club/payment/check/payable.ts';
import { PaymentChoice } from '../../club/payment/method/payment-choice.ts';
import type { Form } from '../../services/forms/form.ts';
import { Segments } from '../segments/segments.ts';
import { CashForm, type CashHandedOver } from './cash-form.ts';
import { PayScreen } from './pay-screen.ts';

/**
 * Lets the member pay online or in cash. The page provides a `PaymentChoice` for the online
 * methods.
 *
 *     <club-online-or-cash
 *       [amount]="amount()"
 *       [isPaying]="pay.isRunning()"
 *       [cash]="cash"
 *       (pay)="pay()"
 *     />
 */
@Component({
  selector: 'club-online-or-cash',
  imports: [CashForm, PayScreen, Segments],
  template: `
    @if (canPayInCash()) {
      <div class="above">
        <club-segments label="Payment Mode" [of]="modes" [(shown)]="mode" />
      </div>
    }
    @if (mode() === 'Online' || !canPayInCash()) {
      <club-pay-screen
        [heading]="heading()"
        [lines]="[{ name: 'Amount', amount: amount() }]"
        [payables]="payables()"
        otherWay="You can't pay for this online. To pay in cash, tap Cash above."
        [isPaying]="isPaying()"
        (pay)="pay.emit()"
      />
    } @else {
      <club-cash-form
        [form]="cash()"
        [amount]="amount()"
        [receivers]="['Coach', 'Reception']"
        (cancelled)="cancelled.emit()"
      />
    }
  `,
  styles: ':host { display: contents; }',
})
export class OnlineOrCash {
  readonly heading = input<string>();
  readonly amount = input.required<Amount>();
  readonly payables = input<readonly PaymentTarget[]>([]);
  readonly isPaying = input(false);
  /** Create it with `injectCashForm`. */
  readonly cash = input.required<Form<CashHandedOver>>();
  /**
   * Stays "Cash" if the price turns "free" or "missing", though the template then shows the online
   * screen. Once the price is "payable" again, the cash form returns.
   */
  readonly mode = model<'Online' | 'Cash'>('Online');
  readonly pay = output();
  /**
   * Comes from the cash form only. The online screen has no Cancel button here, because `isCash`
   * keeps its default of false.
   */
  readonly cancelled = output();

  /**
   * While its price is "loading", cash is already on offer, since just "free" and "missing" rule
   * it out.
   */
  private readonly choice = inject(PaymentChoice);
  /** False if there's nothing to pay, or no price. */
  protected readonly canPayInCash = computed(
    () => !['free', 'missing'].includes(this.choice.price()),
  );
  protected readonly modes = [
    { name: 'Online', label: 'Online' },
    { name: 'Cash', label: 'Cash' },
  ] as const;
}
