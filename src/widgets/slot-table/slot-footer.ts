import { Component, inject, input, output } from '@angular/core';
import { SlotHolds } from '../../club/court/slots/slot-holds.ts';
import { Amount } from '../amount/amount.ts';

/**
 * The footer of a page with slots: how many the member holds, their price, and a button to
 * continue. While none is held, the projected icon buttons float above the page.
 */
@Component({
  selector: 'club-slot-footer',
  imports: [Amount],
  host: { '[class]': "held().length ? 'footer' : 'floating'" },
  template: `
    <ng-content />
    @if (held().length; as slots) {
      <p>
        {{ slots }} {{ slots === 1 ? 'slot' : 'slots' }}
        <b><club-amount [of]="total()" /></b>
      </p>
      <button type="button" class="button" [disabled]="!rules()" (click)="continued.emit()">
        Continue
      </button>
    }
  `,
})
export class SlotFooter {
  protected readonly held = inject(SlotHolds).held;
  protected readonly total = inject(SlotHolds).total;
  /** The club's booking rules. The next page needs them. */
  readonly rules = input.required<object | undefined>();
  readonly continued = output();
}
