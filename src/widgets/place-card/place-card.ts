import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { PaymentState } from '../../club/payment/dues/payment-state.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { Amount } from '../amount/amount.ts';

/**
 * Something that the family takes part in, or can: when, who and what, and how the payment stands.
 * Whoever shows it opens what a tap leads to: `<club-place-card … (click)="open(place)" />`.
 * Its content stands below what it is.
 */
@Component({
  selector: 'club-place-card',
  imports: [Amount],
  template: `
    <button type="button" class="card row" [disabled]="isOff()">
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceCard {
  /** Lines below each other, the first in bold: a day, the times. Those without a text drop out. */
  readonly when = input.required({ transform: filledLines });
  /** The person's name. */
  readonly who = input.required<string>();
  readonly what = input.required({ transform: filledLines });
  readonly payment = input<PaymentState>();
  /** Whether a tap leads nowhere. */
  readonly isOff = input(false);
}

function filledLines(lines: readonly (string | undefined)[]): string[] {
  return lines.map(asText).filter(Boolean);
}
