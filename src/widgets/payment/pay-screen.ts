import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, switchMap } from 'rxjs';
import { moneyText } from '../../club/money/money.ts';
import type { Payable } from '../../club/payment/check/payable.ts';
import { UnconfirmedPayments } from '../../club/payment/check/unconfirmed-payments.ts';
import { PaymentChoice } from '../../club/payment/method/payment-choice.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { Amount } from '../amount/amount.ts';
import { PaymentMethods } from './payment-methods.ts';
import { PaymentSummary, type SummaryLine } from './payment-summary.ts';

/**
 * The screen on which something is paid: what it costs, how it can be paid, and the button for it.
 * The page provides a `PaymentChoice` and does what the chosen method asks for:
 * `<club-pay-screen [lines]="lines()" [paysFor]="payables()" [isPaying]="pay.isRunning()" (pay)="pay()" />`.
 * Its content stands below the methods.
 */
@Component({
  selector: 'club-pay-screen',
  imports: [Amount, PaymentMethods, PaymentSummary],
  template: `
    <main>
      <club-payment-summary
        [heading]="heading()"
        [lines]="linesWithCharges()"
        [total]="choice.total()"
        [asStored]="choice.asStored()"
      />
      @if (begunAt(); as time) {
        <section class="card" role="status">
          <h2>Waiting for your payment</h2>
          You started a payment at {{ time }}, but it hasn't arrived yet. If you've paid, please
          don't pay again. It'll show in the app as soon as it arrives.
        </section>
      } @else {
        <club-payment-methods />
        <ng-content />
      }
    </main>
    <div class="footer">
      @if (begunAt()) {
        <button type="button" class="button secondary" (click)="unconfirmed.remove(paysFor())">
          I have not paid
        </button>
      } @else {
        @if (isCash()) {
          <button type="button" class="button secondary" (click)="cancelled.emit()">Cancel</button>
        }
        <button type="button" class="button" [attr.aria-busy]="isPaying()" (click)="pay.emit()">
          {{ isCash() ? 'Submit' : 'Pay' }}
          <club-amount [of]="choice.total()" [asStored]="choice.asStored()" />
        </button>
      }
    </div>
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PayScreen {
  /** Where the lines alone don't say what is paid. */
  readonly heading = input<string>();
  /** What is to be paid, before the surcharge of a card. */
  readonly lines = input.required<readonly SummaryLine[]>();
  /** For which the screen waits while a payment of the member's has no outcome yet. */
  readonly paysFor = input<readonly Payable[]>([]);
  readonly isPaying = input(false);
  /** Whether the member notes a payment in cash, with a way back from that. */
  readonly isCash = input(false);
  readonly pay = output();
  readonly cancelled = output();

  protected readonly unconfirmed = inject(UnconfirmedPayments);
  protected readonly choice = inject(PaymentChoice);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  private readonly awaited = computed(() => {
    const isAwaited = !this.isPaying() && this.unconfirmed.startedAt(this.paysFor()) !== undefined;
    return isAwaited ? this.paysFor() : [];
  });
  /** "17:05" */
  protected readonly begunAt = computed(() => {
    const time = this.unconfirmed.startedAt(this.awaited());
    return time?.toLocaleTimeString('en-GB', { timeStyle: 'short' });
  });
  protected readonly linesWithCharges = computed(() => [
    ...this.lines(),
    { name: 'Charges', amount: moneyText(this.choice.surcharge()) },
  ]);

  constructor() {
    toObservable(this.awaited)
      .pipe(
        switchMap((awaited) =>
          this.unconfirmed.whenConfirmed(awaited).pipe(catchError(() => EMPTY)),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.unconfirmed.remove(this.paysFor());
        this.overlays.toast('Your payment has arrived.');
        void this.navigation.reset();
      });
  }
}
