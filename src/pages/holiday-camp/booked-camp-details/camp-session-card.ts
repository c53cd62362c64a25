import { Component, computed, input, signal } from '@angular/core';
import type { BookedCampSession } from '../../../club/holiday-camp/booked-camp.ts';
import type { Amount as RecordedAmount } from '../../../club/money/money.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** A booked session of a camp, with its payment. The passcode shows after a tap. */
@Component({
  selector: 'club-camp-session-card',
  imports: [Amount, Icon],
  templateUrl: './camp-session-card.html',
  styleUrl: './camp-session-card.css',
})
export class CampSessionCard {
  readonly session = input.required<BookedCampSession>();
  readonly userName = input.required<string>();
  readonly price = input.required<RecordedAmount>();
  /** The passcode, or the reason why there is none. */
  readonly passcode = input<string>();

  protected readonly showPasscode = signal(false);
  protected readonly date = computed(() => dateText(this.session().SessionDate, 'D-MMM-YYYY'));
  protected readonly paidOn = computed(() =>
    dateText(this.session().TransactionDate, 'DD-MMM-YYYY'),
  );
}
