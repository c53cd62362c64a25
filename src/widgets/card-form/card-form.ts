/*
 * Lays out the four inputs for a card and binds each to a field that the parent's form owns. The
 * component keeps no text of its own: what the member types ends up in the parent's signals. The
 * card number and expiry date pass through a formatter first, while the name and CVV have none.
 */
import { Component, input } from '@angular/core';
import type { CardDetails } from '../../club/payment/card/card-details.ts';
import type { FormFields } from '../../services/forms/form.ts';
import { Field } from '../field/field.ts';
import { cardNumberEntry, monthYearEntry } from './card-entries.ts';

/** Fields for a card, as part of a form: `<club-card-form [fields]="form.fields" />`. */
@Component({
  selector: 'club-card-form',
  imports: [Field],
  template: `
    <fieldset class="choices">
      <legend>Enter Card Details</legend>
      <club-field
        label="Account holder name"
        autocomplete="cc-name"
        [field]="fields().AccountHolderName"
      />
      <club-field
        label="Card number"
        kind="digits"
        autocomplete="cc-number"
        [format]="cardNumberEntry"
        [field]="fields().CardNumber"
      />
      <div>
        <club-field
          label="MM/YYYY"
          kind="digits"
          autocomplete="cc-exp"
          [format]="monthYearEntry"
          [field]="fields().ExpiryMonth_Year"
        />
        <club-field label="CVV" kind="digits" autocomplete="cc-csc" [field]="fields().CVC" />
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
})
export class CardForm {
  /**
   * Required, because the template reads its fields on the first render.
   */
  readonly fields = input.required<FormFields<CardDetails>>();

  /**
   * A template can only reach members of its class, so the imported formatters are repeated here.
   */
  protected readonly cardNumberEntry = cardNumberEntry;
  protected readonly monthYearEntry = monthYearEntry;
}
