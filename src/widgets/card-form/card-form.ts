import { ChangeDetectionStrategy, Component, model } from '@angular/core';
import { type CardDetails, emptyCard } from '../../club/payment/card-details.ts';
import { Field } from '../field/field.ts';
import { cardNumberEntry, monthYearEntry } from './card-entries.ts';

/** The card that a payment is made with: `<club-card-form [(card)]="card" />`. */
@Component({
  selector: 'club-card-form',
  imports: [Field],
  template: `
    <fieldset class="choices">
      <legend>Enter Card Details</legend>
      <club-field
        label="Account holder name"
        autocomplete="cc-name"
        [value]="card().AccountHolderName"
        (valueChange)="change({ AccountHolderName: $event })"
      />
      <club-field
        label="Card number"
        kind="digits"
        autocomplete="cc-number"
        [format]="cardNumberEntry"
        [value]="card().CardNumber"
        (valueChange)="change({ CardNumber: $event })"
      />
      <div>
        <club-field
          label="MM/YYYY"
          kind="digits"
          autocomplete="cc-exp"
          [format]="monthYearEntry"
          [value]="card().ExpiryMonth_Year"
          (valueChange)="change({ ExpiryMonth_Year: $event })"
        />
        <club-field
          label="CVV"
          kind="digits"
          autocomplete="cc-csc"
          [value]="card().CVC"
          (valueChange)="change({ CVC: $event })"
        />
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
  readonly card = model<CardDetails>(emptyCard);

  protected readonly cardNumberEntry = cardNumberEntry;
  protected readonly monthYearEntry = monthYearEntry;

  protected change(typed: Partial<CardDetails>): void {
    this.card.update((card) => ({ ...card, ...typed }));
  }
}
