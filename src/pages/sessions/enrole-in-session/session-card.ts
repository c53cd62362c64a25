/*
 * Turns one session into the short texts of its card. Each text is a computed signal on the
 * session input, with the formatting left to shared helpers. The card therefore needs a new
 * session object to refresh: a change inside the same object would not reach the signals.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import {
  dayText,
  daysText,
  groupText,
  payByText,
  richComments,
  timesText,
} from '../../../club/session/session-texts.ts';
import { Portrait } from '../../../widgets/portrait/portrait.ts';

/** When the session is, who coaches it where, and what the club says about it. */
@Component({
  selector: 'club-session-card',
  imports: [Portrait],
  templateUrl: './session-card.html',
  styleUrl: './session-card.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionCard {
  readonly session = input.required<ListedSession>();

  protected readonly days = computed(() => daysText(this.session()));
  protected readonly times = computed(() => timesText(this.session()));
  protected readonly dates = computed(() => {
    const { StartDate, EndDate } = this.session();
    // Drops a missing date before joining, so the arrow appears only between two dates.
    return [dayText(StartDate), dayText(EndDate)].filter(Boolean).join(' → ');
  });
  protected readonly people = computed(() => {
    const { CoachName, ClubName } = this.session();
    // A missing coach, group or venue leaves no stray dot behind, for the same reason.
    return [CoachName, groupText(this.session()), ClubName].filter(Boolean).join(' · ');
  });
  protected readonly comments = computed(() => richComments(this.session()));
  protected readonly payBy = computed(() => payByText(this.session()));
}
