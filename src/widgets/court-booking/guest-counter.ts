/*
 * Lets the member switch guests on and set how many there are. The switch and the two buttons
 * change the shared `BookingFees`, and the count shown is read back from it. Nothing is stored
 * here, so other users of the same `BookingFees` see each change too.
 */
import { Component, inject, signal } from '@angular/core';
import { BookingFees } from '../../club/court/booking/booking-fees.ts';
import { Icon } from '../icon/icon.ts';
import { Switch } from '../switch/switch.ts';

/** Adds guests to the page's `BookingFees`. */
@Component({
  selector: 'club-guest-counter',
  imports: [Icon, Switch],
  template: `
    <club-switch label="Add Guest" [field]="entry" />
    @if (fees.hasGuests()) {
      <div role="group" aria-label="Guests">
        <button
          type="button"
          class="icon-button round"
          aria-label="Remove a guest"
          (click)="fees.removeGuest()"
        >
          <club-icon name="minus" />
        </button>
        <output>{{ fees.guestCount() }}</output>
        <button
          type="button"
          class="icon-button round"
          aria-label="Add a guest"
          (click)="fees.addGuest()"
        >
          <club-icon name="plus" />
        </button>
      </div>
    }
  `,
  styles: `
    div {
      display: flex;
      gap: 12px;
      align-items: center;
      justify-content: end;
      margin-bottom: var(--gap);
    }

    output {
      min-width: 2ch;
      font-weight: 700;
      text-align: center;
    }
  `,
})
export class GuestCounter {
  protected readonly fees = inject(BookingFees);
  /**
   * The switch works directly on the `hasGuests` signal of the fees, which also decides whether
   * the buttons show. The error stays undefined, as nothing here sets it.
   */
  protected readonly entry = {
    value: this.fees.hasGuests,
    error: signal<string | undefined>(undefined),
  };
}
