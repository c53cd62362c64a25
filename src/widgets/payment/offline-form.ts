import { ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import { Amount } from '../amount/amount.ts';
import { TextArea } from '../text-area/text-area.ts';

/**
 * For money that goes to the club outside the app, in cash, by bank transfer or by voucher: the
 * amount, a message to the club, and between them, as its content, what such a payment needs.
 */
@Component({
  selector: 'club-offline-form',
  imports: [Amount, TextArea],
  template: `
    <main>
      <p class="amount"><club-amount [of]="amount()" /></p>
      <ng-content />
      <club-text-area label="Message" [placeholder]="placeholder()" [(value)]="message" />
      <ng-content select="[note]" />
    </main>
    <div class="foot">
      <button
        type="button"
        class="button second"
        [disabled]="isSubmitting()"
        (click)="cancelled.emit()"
      >
        Cancel
      </button>
      <button
        type="button"
        class="button"
        [attr.aria-busy]="isSubmitting()"
        (click)="submitted.emit()"
      >
        Submit
      </button>
    </div>
  `,
  styles: `
    :host {
      display: contents;
    }

    .amount {
      margin: 12px 0 24px;
      font: var(--figure);
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OfflineForm {
  readonly amount = input.required<RecordedAmount>();
  readonly message = model('');
  readonly placeholder = input('Type your message here...');
  readonly isSubmitting = input(false);
  readonly submitted = output();
  readonly cancelled = output();
}
