/*
 * Turns one session into the short texts of a card. The page passes the session in, and computed
 * signals derive the days, times, dates, people, comments and payment texts from it through the
 * shared session helpers. Nothing is stored or changed here.
 */
import { Component, computed, input } from '@angular/core';
import type { ListedSession } from '../../club/session/listed-session.ts';
import { paymentKind } from '../../club/session/session-record.ts';
import {
  categoryText,
  commentsAsHtml,
  datesText,
  daysText,
  payByText,
  timesText,
} from '../../club/session/session-texts.ts';
import { Avatar } from '../avatar/avatar.ts';
import { ClippedText } from '../clipped-text/clipped-text.ts';
import { Markup } from '../markup/markup.ts';

@Component({
  selector: 'club-session-card',
  imports: [Avatar, ClippedText, Markup],
  templateUrl: './session-card.html',
  styleUrl: './session-card.css',
})
export class SessionCard {
  readonly session = input.required<ListedSession>();

  /**
   * This and the other computed values are recalculated only after the input gets a different
   * object, so changing a session in place wouldn't update the card.
   */
  protected readonly days = computed(() => daysText(this.session()));
  protected readonly times = computed(() => timesText(this.session()));
  protected readonly dates = computed(() => datesText(this.session()));
  protected readonly people = computed(() => {
    const { CoachName, ClubName } = this.session();
    // Dropping empty parts before joining avoids stray separators: without a category text, the
    // line is "coach · club", not "coach ·  · club".
    return [CoachName, categoryText(this.session()), ClubName].filter(Boolean).join(' · ');
  });
  protected readonly isWeekly = computed(() => paymentKind(this.session()) === 'weekly');
  protected readonly comments = computed(() => commentsAsHtml(this.session()));
  protected readonly payBy = computed(() => payByText(this.session()));
}
