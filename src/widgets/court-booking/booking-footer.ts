/*
 * Shows either a button to continue, a note that only adults may book, or nothing. The choice
 * follows from the booker's key and from whether the fees are complete, both read from services
 * that the page shares. A tap is only emitted: the parent does the booking and reports progress
 * through `isBusy`.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { ADULTS_ONLY } from '../../club/court/booker.ts';
import { BookingFees } from '../../club/court/booking/booking-fees.ts';
import { BookingPartners } from '../../club/court/booking/booking-partners.ts';
import { Amount } from '../amount/amount.ts';

/**
 * The button that continues from a confirmation. Shows once the price is known, if the member may
 * book.
 */
@Component({
  selector: 'club-booking-footer',
  imports: [Amount],
  template: `
    @if (canContinue()) {
      <div class="footer">
        <button type="button" class="button" [attr.aria-busy]="isBusy()" (click)="tapped.emit()">
          @if (costs()) {
            Pay <club-amount [of]="fees.total()" />
          } @else {
            Confirm
          }
        </button>
      </div>
    } @else if (mayNotBook()) {
      <div class="footer">
        <p>{{ adultsOnly }}</p>
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class BookingFooter {
  /** Whether the button shows the price. */
  readonly costs = input.required<boolean>();
  readonly isBusy = input(false);
  readonly tapped = output();

  protected readonly adultsOnly = ADULTS_ONLY;
  protected readonly fees = inject(BookingFees);
  private readonly partners = inject(BookingPartners);

  /**
   * An empty key means that the member may not book, so complete fees alone don't bring up the
   * button.
   */
  protected readonly canContinue = computed(
    () => this.partners.bookerKey() !== '' && this.fees.isComplete(),
  );
  /**
   * Waits until the booker has loaded. Otherwise the note could appear briefly for a member who
   * may book.
   */
  protected readonly mayNotBook = computed(
    () => this.partners.booker.state() === 'loaded' && !this.partners.bookerKey(),
  );
}
