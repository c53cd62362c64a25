import { Component, computed, input } from '@angular/core';
import { isPaidOrPending } from '../../club/payment/amounts/payment-fields.ts';
import { type BookedPlace, commentsText } from '../../club/place/booked-place.ts';
import { dateRangeText } from '../../services/calendar/date-text.ts';
import { Avatar } from '../avatar/avatar.ts';
import { Icon } from '../icon/icon.ts';
import { Picture } from '../picture/picture.ts';

/**
 * Shows a booked place: who takes part in what, when and where. Buttons to contact the club go
 * beside the coach. Mark other buttons with `actions`, and they go below.
 *
 *     <club-place-summary [place]="place"><button …/><button actions …/></club-place-summary>
 */
@Component({
  selector: 'club-place-summary',
  imports: [Avatar, Icon, Picture],
  templateUrl: './place-summary.html',
  styleUrl: './place-summary.css',
})
export class PlaceSummary {
  readonly place = input.required<BookedPlace>();
  /** For example "12 weeks". */
  readonly length = input<string>();
  /** The activity with its category. */
  readonly activity = input<string>();
  readonly picture = input<string>();

  /**
   * Only shown if there is nothing to pay or the place is cancelled. Otherwise the buttons say it.
   */
  protected readonly state = computed(() => {
    const place = this.place();
    if (place.IsActive === false) return { text: 'Cancelled', colour: 'muted' };
    if (!isPaidOrPending(place)) return undefined;
    const text = place.AmountPayStatus;
    return { text, colour: text === 'Paid' ? 'paid' : 'pending' };
  });
  protected readonly dates = computed(() =>
    dateRangeText(this.place().StartDate, this.place().EndDate, ' Until '),
  );
  protected readonly days = computed(() => (this.place().Days ?? '').replaceAll(',', ', '));
  /** "17:05 for 60 mins" */
  protected readonly time = computed(() => {
    const { StartTime, Duration } = this.place();
    return [StartTime, Duration && `${Duration} mins`].filter(Boolean).join(' for ');
  });
  protected readonly comments = computed(() => commentsText(this.place().Comments));
}
