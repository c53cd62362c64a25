import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { PaymentChoice } from '../../club/payment/payment-choice.ts';
import { Amount } from '../amount/amount.ts';
import { PaymentMethods } from './payment-methods.ts';
import { PaymentSummary, type SummaryLine } from './payment-summary.ts';

/**
 * The screen on which something is paid: what it costs, how it can be paid, and the button for it.
 * The page provides a `PaymentChoice` and does what the chosen method asks for:
 * `<club-pay-screen [lines]="lines()" [isPaying]="pay.isRunning()" (pay)="pay()" />`.
 */
@Component({
  selector: 'club-pay-screen',
  imports: [Amount, PaymentMethods, PaymentSummary],
  template: `
    <main>
      <club-payment-summary [lines]="linesWithCharges()" [total]="choice.total()" />
      <club-payment-methods />
    </main>
    <div class="foot">
      @if (isCash()) {
        <button type="button" class="button second" (click)="cancelled.emit()">Cancel</button>
      }
      <button type="button" class="button" [attr.aria-busy]="isPaying()" (click)="pay.emit()">
        {{ isCash() ? 'Submit' : 'Pay' }} <club-amount [of]="choice.total()" />
      </button>
    </div>
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PayScreen {
  /** What is to be paid, before the surcharge of a card. */
  readonly lines = input.required<readonly SummaryLine[]>();
  readonly isPaying = input(false);
  /** Whether the member notes a payment in cash, with a way back from that. */
  readonly isCash = input(false);
  readonly pay = output();
  readonly cancelled = output();

  protected readonly choice = inject(PaymentChoice);
  protected readonly linesWithCharges = computed(() => [
    ...this.lines(),
    { name: 'Charges', amount: this.choice.surcharge() },
  ]);
}
