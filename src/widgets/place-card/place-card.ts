import { Component, input } from '@angular/core';
import type { PaymentState } from '../../club/payment/amounts/payment-state.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { Amount } from '../amount/amount.ts';

/**
 * A card for something that a family member takes part in or can book, with the state of its
 * payment: `<club-place-card … (click)="open(place)" />`. Its content goes below `what`.
 */
@Component({
  selector: 'club-place-card',
  imports: [Amount],
  template: `
    <button type="button" class="card row" [disabled]="isDisabled()">
      <span class="when">
        @for (line of when(); track $index) {
          @if ($first) {
            <b>{{ line }}</b>
          } @else {
            <span>{{ line }}</span>
          }
        }
      </span>
      <span class="who">
        <b>{{ who() }}</b>
        @for (line of what(); track $index) {
          <span>{{ line }}</span>
        }
        <ng-content />
      </span>
      @if (payment(); as payment) {
        <span class="money">
          @if (payment.kind === 'paid') {
            <b class="paid">Paid</b>
            <span class="pending">{{ payment.on }}</span>
          } @else {
            <b class="due"><club-amount [of]="payment.amount" /></b>
            @if (payment.kind === 'scheduled') {
              <span class="paid">Scheduled</span>
            } @else {
              <span class="pending">Pending</span>
            }
          }
        </span>
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    span > span {
      display: block;
    }
  `,
})
export class PlaceCard {
  /** Lines such as the day and the times. The first is bold. Empty lines are left out. */
  readonly when = input.required({ transform: withoutEmpty });
  /** The person's name. */
  readonly who = input.required<string>();
  readonly what = input.required({ transform: withoutEmpty });
  readonly payment = input<PaymentState>();
  readonly isDisabled = input(false);
}

function withoutEmpty(lines: readonly (string | undefined)[]): string[] {
  return lines.map(asText).filter(Boolean);
}
