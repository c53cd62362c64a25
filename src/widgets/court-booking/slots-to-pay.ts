/*
 * Lists each slot the member is about to pay for, with its day, time and court name, in the order
 * given. It only displays its input and changes nothing.
 */
import { Component, input } from '@angular/core';
import { dayAndTimeText } from '../../club/court/slot-times.ts';
import type { SlotToCheck } from '../../club/court/slots/slot-check.ts';

/** Says which courts or tables the member is about to pay for, and when. */
@Component({
  selector: 'club-slots-to-pay',
  template: `
    <ul class="card" aria-label="Your booking">
      @for (one of of(); track $index) {
        <li class="row">
          <div class="who">
            <b>{{ dayAndTimeText(one.slot, one.day) }}</b>
            {{ one.court.CourtName }}
          </div>
        </li>
      }
    </ul>
  `,
  styles: `
    ul {
      display: grid;
      gap: 10px;
      list-style: none;
    }
  `,
})
export class SlotsToPay {
  /**
   * Rows are tracked by index, so the list needs no unique keys and may hold the same court
   * several times.
   */
  readonly of = input.required<readonly SlotToCheck[]>();

  protected readonly dayAndTimeText = dayAndTimeText;
}
