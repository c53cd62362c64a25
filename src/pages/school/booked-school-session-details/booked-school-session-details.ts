/*
 * Shows a booked school place from the record that the opening page passes in. Each text is a
 * computed signal over that one input, so all of them follow when the input changes, and nothing
 * is read from the database here. The template, kept in its own file, arranges the results.
 */
import { Component, computed, input } from '@angular/core';
import { commentsText } from '../../../club/place/booked-place.ts';
import type { SchoolPlace } from '../../../club/school/school-places.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { rangeText } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** A place in a school session that is paid, or whose payment is pending. */
@Component({
  selector: 'club-booked-school-session-details',
  imports: [Amount, Icon, ListStatus, PageHeader, ShortcutBar],
  templateUrl: './booked-school-session-details.html',
  styles: `
    h2 {
      margin: 0 0 12px;
    }

    /* Leaves room for a long reference. */
    .sum {
      grid-template-columns: auto 1fr;
      margin-top: 14px;
    }

    .sum dt {
      min-width: 0;
    }

    .comments {
      margin: 14px 0 0;
      white-space: pre-line;
    }
  `,
})
export class BookedSchoolSessionDetails {
  readonly SchoolSession = input<SchoolPlace>();

  /** "2024-03-05 To 2024-03-22, 15:30" */
  protected readonly when = computed(() => {
    // The empty object keeps the destructuring valid while no place is set. Empty parts are
    // dropped before joining, so no stray comma appears: without a start date and a time, an end
    // date of 2024-03-26 gives "Until 2024-03-26".
    const { StartDate, EndDate, StartTime } = this.SchoolSession() ?? {};
    return [rangeText(StartDate, EndDate, ' To '), StartTime].filter(Boolean).join(', ');
  });
  /**
   * True for every status but 'Due': a pending payment counts, and so does a place without a
   * status or no place at all.
   */
  protected readonly isPaid = computed(() => this.SchoolSession()?.AmountPayStatus !== 'Due');
  /** "05-Mar-2024" */
  protected readonly paidOn = computed(() =>
    dateText(this.SchoolSession()?.TransactionDate, 'DD-MMM-YYYY'),
  );
  /**
   * The style for comments keeps line breaks (pre-line), so breaks in this text show on the page.
   */
  protected readonly comments = computed(() => commentsText(this.SchoolSession()?.Comments));
}
