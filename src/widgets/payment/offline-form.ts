import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import type { Form } from '../../services/forms/form.ts';
import { Amount } from '../amount/amount.ts';
import { ClubForm } from '../form/club-form.ts';
import { FormFoot } from '../form/form-foot.ts';
import { TextArea } from '../text-area/text-area.ts';

/**
 * For money that goes to the club outside the app, in cash, by bank transfer or by voucher: the
 * amount, a message to the club, and between them, as its content, what such a payment needs.
 */
@Component({
  selector: 'club-offline-form',
  imports: [Amount, ClubForm, FormFoot, TextArea],
  template: `
    <form [clubForm]="form()">
      <main>
        <p class="amount"><club-amount [of]="amount()" [asStored]="asStored()" /></p>
        <ng-content />
        <club-text-area
          label="Message"
          [placeholder]="placeholder()"
          [entry]="form().entries.message"
        />
        <ng-content select="[note]" />
      </main>
      <club-form-foot send="Submit" (cancelled)="cancelled.emit()" />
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OfflineForm {
  readonly form =
    input.required<Pick<Form<{ message: string }>, 'entries' | 'isSending' | 'submit'>>();
  readonly amount = input.required<RecordedAmount>();
  /** Leaves the number of decimals as it is. */
  readonly asStored = input(false, { transform: booleanAttribute });
  readonly placeholder = input('Type your message here...');
  readonly cancelled = output();
}
