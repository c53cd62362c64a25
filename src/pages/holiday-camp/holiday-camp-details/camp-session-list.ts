import { Component, computed, inject, input, model } from '@angular/core';
import { sessionPrice } from '../../../club/holiday-camp/camp-price.ts';
import {
  byDay,
  type KeyedCampSession,
  placesLeft,
} from '../../../club/holiday-camp/camp-sessions.ts';
import type { ListedCamp } from '../../../club/holiday-camp/listed-camp.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { withKeyToggled } from '../../../services/lists/with-key-toggled.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { rangeText } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';

/** A session, as the chosen person sees it. */
interface OfferedCampSession extends KeyedCampSession {
  /** Whether the person has already booked the session. */
  readonly isBooked: boolean;
}

/** The camp's sessions by day, with checkboxes, prices and the places left. */
@Component({
  selector: 'club-camp-session-list',
  imports: [Amount],
  templateUrl: './camp-session-list.html',
  styleUrl: './camp-session-list.css',
})
export class CampSessionList {
  readonly camp = input.required<ListedCamp>();
  readonly sessions = input.required<readonly OfferedCampSession[]>();
  readonly asMember = input.required<boolean>();
  /** False until a person has been chosen. */
  readonly canTick = input.required<boolean>();
  /** The keys of the ticked sessions, in the order of the taps. */
  readonly ticked = model.required<readonly string[]>();

  private readonly overlays = inject(Overlays);

  protected readonly days = computed(() =>
    byDay(this.sessions()).map((sessions) => ({
      weekday: sessions[0]?.Day || dateText(sessions[0]?.SessionDate, 'ddd'),
      date: dateText(sessions[0]?.SessionDate, 'D-MMM'),
      rows: sessions.map((session) => this.row(session)),
    })),
  );

  protected tick(key: string, isFull: boolean, tap: Event): void {
    const error = this.canTick() ? isFull && 'Session is already full' : 'Please select a member';
    if (error) {
      tap.preventDefault(); // keeps the checkbox as it is
      this.overlays.toast(error, { kind: 'error', duration: 2500 });
      return;
    }
    this.ticked.update((keys) => withKeyToggled(keys, key));
  }

  private row(session: OfferedCampSession) {
    const left = session.isBooked ? undefined : placesLeft(this.camp(), session.Key);
    const isFull = left !== undefined && left <= 0;
    return {
      ...session,
      times: rangeText(session.StartTime, session.EndTime, ' - '),
      price: sessionPrice(session, this.asMember()),
      isFull,
      state: left === undefined ? undefined : isFull ? 'Camp full' : `${left} available`,
      isTicked: !session.isBooked && !isFull && this.ticked().includes(session.Key),
    };
  }
}
