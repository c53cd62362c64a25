import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { CardDetails } from '../../club/payment/card/card-details.ts';
import type { Form } from '../../services/forms/form.ts';
import { ClubForm } from '../form/club-form.ts';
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
  imports: [CardForm, ClubForm],
  template: `
    <form [clubForm]="form()">
      <main>
        @if (clubIcon(); as icon) {
          <img [src]="icon" alt="" />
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

    img {
      display: block;
      width: 64px;
      height: 64px;
      margin-inline: auto;
      border-radius: var(--radius);
      object-fit: contain;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardScreen {
  readonly form = input.required<Form<CardDetails>>();
  readonly button = input.required<string>();
  readonly clubIcon = input<string>();
}
