import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable, of, take, timeout } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../services/cloud/fresh-records.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { type EventCaption, NestEvents } from '../../services/web/nest/nest-events.ts';
import type { BookingRecord } from './booked-tickets.ts';
import type { EarlierBookings } from './booking-price.ts';
import type { BookedEvent } from './event-bookings.ts';
import { eventBookingsPath } from './event-record.ts';
import { type ListedEvent, listedEvents } from './listed-event.ts';

/** The club's events and the bookings for them. */
@Injectable({ providedIn: 'root' })
export class ClubEvents {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestEvents);

  /** The text above the list of events. Undefined if the club hasn't written any. */
  caption(parentClubKey: string): Observable<EventCaption | undefined> {
    return defer(() => this.nest.caption(parentClubKey)).pipe(
      map((captions) => Object.values(asRecords<EventCaption>(captions))[0]),
    );
  }

  upcoming(parentClubKey: string): Observable<ListedEvent[]> {
    return defer(() => this.nest.upcoming(parentClubKey)).pipe(
      map((response) => listedEvents(response?.events)),
    );
  }

  /**
   * A member's bookings for an event. Emits once, and fails if the database doesn't respond in
   * time.
   */
  earlierBookings(event: ListedEvent, memberKey: string): Observable<EarlierBookings | null> {
    const keys = { parentClubKey: event.ParentClubKey, eventKey: event.Key, memberKey };
    return this.firebase
      .live<EarlierBookings>(eventBookingsPath(keys))
      .pipe(take(1), timeout({ first: DATABASE_TIMEOUT }));
  }

  /** The club's own copy of a booking. */
  booking({ ParentClubKey, EventKey, MemberKey, Key }: BookedEvent) {
    if (!ParentClubKey || !EventKey || !MemberKey || !Key) return of(null);
    const keys = { parentClubKey: ParentClubKey, eventKey: EventKey, memberKey: MemberKey };
    return this.firebase.live<BookingRecord>(`${eventBookingsPath(keys)}/${Key}`);
  }
}
