import { Component, computed, inject, input, output } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, switchMap } from 'rxjs';
import { moneyText } from '../../club/money/money.ts';
import type { PaymentTarget } from '../../club/payment/check/payable.ts';
import { UnconfirmedPayments } from '../../club/payment/check/unconfirmed-payments.ts';
import { PaymentChoice } from '../../club/payment/method/payment-choice.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { Amount } from '../amount/amount.ts';
import { PaymentMethods, paymentProvider } from './payment-methods.ts';
import { PaymentSummary, type SummaryLine } from './payment-summary.ts';

/**
 * Shows the costs, the payment methods and the Pay button. The page provides a `PaymentChoice`, and
 * takes the payment with the chosen method. The content goes below the methods. What is marked with
 * `paysFor` goes above the costs, and says what the payment is for.
 *
 *     <club-pay-screen
 *       [lines]="lines()"
 *       [payables]="payables()"
 *       [isPaying]="pay.isRunning()"
 *       (pay)="pay()"
 *     />
 */
@Component({
  selector: 'club-pay-screen',
  imports: [Amount, PaymentMethods, PaymentSummary],
  template: `
    <main>
      <ng-content select="[paysFor]" />
      <club-payment-summary
        [heading]="heading()"
        [lines]="linesWithCharges()"
        [total]="isLoading() ? undefined : choice.total()"
        [isLoading]="isLoading()"
      />
      @if (startedAt(); as time) {
        <section class="card" role="status">
          @if (provider(); as provider) {
            <h2>We couldn't confirm your payment</h2>
            You started a payment on {{ time }}, and it may have gone through. Please check with
            {{ provider }} or the club before you pay again.
          } @else {
            <h2>Waiting for your payment</h2>
            You started a payment on {{ time }}, but it hasn't arrived yet. If you've paid, please
            don't pay again. It'll show in the app as soon as it arrives.
          }
        </section>
      } @else if (choice.price() === 'missing') {
        <section class="card" role="status">
          The club hasn't set a price for this yet. Please contact the club.
        </section>
      } @else if (choice.price() !== 'free') {
        <club-payment-methods [otherWay]="otherWay()" />
        <ng-content />
      }
    </main>
    <div class="footer">
      @if (startedAt()) {
        <button type="button" class="button secondary" (click)="unconfirmed.remove(payables())">
          I haven't paid
        </button>
      } @else {
        @if (choice.price() === 'payable' && footerNote(); as note) {
          <p>{{ note }}</p>
        }
        @if (isCash()) {
          <button type="button" class="button secondary" (click)="cancelled.emit()">Cancel</button>
        }
        <button
          type="button"
          class="button"
          [disabled]="!canPay()"
          [attr.aria-busy]="isPaying()"
          (click)="startPayment()"
        >
          @if (choice.price() === 'free') {
            Confirm
          } @else {
            {{ isCash() ? 'Submit' : 'Pay' }}
            @if (!isLoading()) {
              <club-amount [of]="choice.total()" />
            }
          }
        </button>
      }
    </div>
  `,
  styles: ':host { display: contents; }',
})
export class PayScreen {
  /** Needed if neither the lines nor the content say what the payment is for. */
  readonly heading = input<string>();
  /** The costs without the surcharge for a card. */
  readonly lines = input.required<readonly SummaryLine[]>();
  /**
   * If an earlier payment for these is unconfirmed, the screen waits for it and hides the Pay
   * button.
   */
  readonly payables = input<readonly PaymentTarget[]>([]);
  readonly isPaying = input(false);
  /** What the member needs to know before they pay, such as that the card will pay every month. */
  readonly footerNote = input<string>();
  /** What to do if the member can't choose any method. By default, they should ask the club. */
  readonly otherWay = input<string>();
  /** Whether the member reports a cash payment. The footer then has a Cancel button. */
  readonly isCash = input(false);
  readonly pay = output();
  readonly cancelled = output();

  protected readonly unconfirmed = inject(UnconfirmedPayments);
  protected readonly choice = inject(PaymentChoice);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /** A tap before the price is complete would pay too little. */
  protected readonly canPay = computed(() => ['free', 'payable'].includes(this.choice.price()));

  private readonly unconfirmedPayables = computed(() =>
    this.isPaying()
      ? []
      : this.payables().filter((payable) => this.unconfirmed.startedAt([payable]) !== undefined),
  );
  /** "5 January 2027 at 17:05" */
  protected readonly startedAt = computed(() => {
    const time = this.unconfirmed.startedAt(this.unconfirmedPayables());
    return time?.toLocaleString('en-GB', { dateStyle: 'long', timeStyle: 'short' });
  });
  /** Whom to ask if the payment may never show in the app. */
  protected readonly provider = computed(() => {
    const method = this.unconfirmed.appRecordedMethod(this.unconfirmedPayables());
    return method && paymentProvider(method);
  });
  protected readonly isLoading = computed(() => this.choice.price() === 'loading');
  protected readonly linesWithCharges = computed(() => [
    ...this.lines(),
    {
      name: 'Charges',
      amount: this.isLoading() ? undefined : moneyText(this.choice.surcharge()),
    },
  ]);

  constructor() {
    void this.unconfirmed.refresh();
    toObservable(this.unconfirmedPayables)
      .pipe(
        switchMap((payables) =>
          this.unconfirmed.recordedOutcome(payables).pipe(catchError(() => EMPTY)),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((outcome) => {
        this.unconfirmed.showOutcome(this.unconfirmedPayables(), outcome);
        void this.navigation.reset();
      });
  }

  protected startPayment(): void {
    if (this.choice.method() || this.choice.price() === 'free') return this.pay.emit();
    const notes = this.choice.methods()?.map((method) => this.choice.noteOn(method));
    const text =
      notes?.find((note) => note?.remedy)?.text ??
      this.otherWay() ??
      "You can't pay for this here. Please ask the club how to pay.";
    this.overlays.toast(text, { kind: 'error' });
  }
}
