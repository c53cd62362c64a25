import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { CardDetails } from '../../club/payment/card/card-details.ts';
import type { Entries } from '../../services/forms/form.ts';
import { Field } from '../field/field.ts';
import { cardNumberEntry, monthYearEntry } from './card-entries.ts';

/** The card that a payment is made with, in a form: `<club-card-form [entries]="form.entries" />`. */
@Component({
  selector: 'club-card-form',
  imports: [Field],
  template: `
    <fieldset class="choices">
      <legend>Enter Card Details</legend>
      <club-field
        label="Account holder name"
        autocomplete="cc-name"
        [entry]="entries().AccountHolderName"
      />
      <club-field
        label="Card number"
        kind="digits"
        autocomplete="cc-number"
        [format]="cardNumberEntry"
        [entry]="entries().CardNumber"
      />
      <div>
        <club-field
          label="MM/YYYY"
          kind="digits"
          autocomplete="cc-exp"
          [format]="monthYearEntry"
          [entry]="entries().ExpiryMonth_Year"
        />
        <club-field label="CVV" kind="digits" autocomplete="cc-csc" [entry]="entries().CVC" />
      </div>
    </fieldset>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: var(--gap);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardForm {
  readonly entries = input.required<Entries<CardDetails>>();

  protected readonly cardNumberEntry = cardNumberEntry;
  protected readonly monthYearEntry = monthYearEntry;
}
