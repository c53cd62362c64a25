/*
 * Renders the price breakdown from the `BookingFees` that the page provides. The whole card
 * depends on a total above zero, and the rows for floodlights and guests also disappear when their
 * own price is 0 or undefined. With slots at 12, no floodlight price and guests at 3, it shows the
 * booking amount, the guest price and the total.
 */
import { Component, inject } from '@angular/core';
import { BookingFees } from '../../club/court/booking/booking-fees.ts';
import { Amount } from '../amount/amount.ts';
import { LoadedNumber } from '../loaded-number/loaded-number.ts';

/**
 * The price of slots, floodlights and guests, from the page's `BookingFees`. Hidden for free
 * bookings.
 */
@Component({
  selector: 'club-booking-costs',
  imports: [Amount, LoadedNumber],
  template: `
    @if (fees.total() > 0) {
      <section class="card">
        <dl class="sum">
          <dt>Booking Amount</dt>
          <dd><club-amount [of]="fees.slots()" /></dd>
          @if (fees.floodlightPrice(); as price) {
            <dt>Flood Light</dt>
            <dd><club-amount [of]="price" /></dd>
          }
          @if (fees.guestPrice(); as price) {
            <dt>Guest Price</dt>
            <dd><club-amount [of]="price" /></dd>
          }
          <dt class="total">Total</dt>
          <dd class="total" [clubLoadedNumber]="fees">
            <club-amount [of]="fees.total()" />
          </dd>
        </dl>
      </section>
    }
  `,
})
export class BookingCosts {
  /**
   * Injected rather than passed in, so it has to be provided here or in a parent.
   */
  protected readonly fees = inject(BookingFees);
}
