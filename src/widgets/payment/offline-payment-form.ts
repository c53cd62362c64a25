import { Component, input, output } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import type { Form } from '../../services/forms/form.ts';
import { Amount } from '../amount/amount.ts';
import { ClubForm } from '../form/club-form.ts';
import { FormFooter } from '../form/form-footer.ts';
import { TextArea } from '../text-area/text-area.ts';

/**
 * For payments outside the app, by cash, bank transfer or voucher. Shows the amount and a field for
 * a message to the club. Its content goes between them.
 */
@Component({
  selector: 'club-offline-payment-form',
  imports: [Amount, ClubForm, FormFooter, TextArea],
  template: `
    <form [clubForm]="form()">
      <main>
        <p class="amount"><club-amount [of]="amount()" /></p>
        <ng-content />
        @if (canSubmit()) {
          <club-text-area
            label="Message"
            [placeholder]="placeholder()"
            [field]="form().fields.message"
          />
        }
        <ng-content select="[note]" />
      </main>
      @if (canSubmit()) {
        <club-form-footer send="Submit" (cancelled)="cancelled.emit()" />
      } @else {
        <div class="footer">
          <button type="button" class="button secondary" (click)="cancelled.emit()">Cancel</button>
        </div>
      }
    </form>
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
})
export class OfflinePaymentForm {
  readonly form =
    input.required<Pick<Form<{ message: string }>, 'fields' | 'isSending' | 'submit'>>();
  readonly amount = input.required<RecordedAmount>();
  readonly placeholder = input('Type your message here...');
  /** False if the member can't have paid yet. */
  readonly canSubmit = input(true);
  readonly cancelled = output();
}
