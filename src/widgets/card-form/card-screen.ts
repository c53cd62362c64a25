import { Component, input } from '@angular/core';
import type { CardDetails } from '../../club/payment/card/card-details.ts';
import type { Form } from '../../services/forms/form.ts';
import { ClubForm } from '../form/club-form.ts';
import { Picture } from '../picture/picture.ts';
import { CardForm } from './card-form.ts';

/**
 * A screen for entering a card. Its content goes into the footer, before the button.
 *
 *     <club-card-screen [form]="form" button="Add" />
 *
 *     form = injectForm({
 *       initialValues: () => emptyCard,
 *       checks: cardChecks,
 *       send: (card) => this.add(card),
 *     });
 */
@Component({
  selector: 'club-card-screen',
  imports: [CardForm, ClubForm, Picture],
  template: `
    <form [clubForm]="form()">
      <main>
        @if (clubIcon(); as icon) {
          <club-picture whole [of]="icon" />
        }
        <club-card-form [fields]="form().fields" />
      </main>
      <div class="footer">
        <ng-content />
        <button class="button">{{ button() }}</button>
      </div>
    </form>
  `,
  styles: `
    :host {
      display: contents;
    }

    club-picture {
      width: 64px;
      margin-inline: auto;
      border-radius: var(--radius);
      aspect-ratio: 1;
      background: none;
    }
  `,
})
export class CardScreen {
  readonly form = input.required<Form<CardDetails>>();
  readonly button = input.required<string>();
  readonly clubIcon = input<string>();
}
