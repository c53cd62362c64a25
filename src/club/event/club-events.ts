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

/** What the club has on, and who has tickets for it. */
@Injectable({ providedIn: 'root' })
export class ClubEvents {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestEvents);

  /** What stands above the list, asked once; none where the club has written nothing. */
  caption(parentClubKey: string): Observable<EventCaption | undefined> {
    return defer(() => this.nest.caption(parentClubKey)).pipe(
      map((captions) => Object.values(asRecords<EventCaption>(captions))[0]),
    );
  }

  /** Those to come, asked once. */
  upcoming(parentClubKey: string): Observable<ListedEvent[]> {
    return defer(() => this.nest.present(parentClubKey)).pipe(
      map((answer) => listedEvents(answer?.events)),
    );
  }

  /** A member's bookings of an event as they are now. It fails when the club does not answer. */
  earlierBookings(event: ListedEvent, memberKey: string): Observable<EarlierBookings | null> {
    const keys = { parentClubKey: event.ParentClubKey, eventKey: event.Key, memberKey };
    return this.firebase
      .live<EarlierBookings>(eventBookingsPath(keys))
      .pipe(take(1), timeout({ first: DATABASE_TIMEOUT }));
  }

  /** What the club itself has noted of a booking. */
  booking({ ParentClubKey, EventKey, MemberKey, Key }: BookedEvent) {
    if (!ParentClubKey || !EventKey || !MemberKey || !Key) return of(null);
    const keys = { parentClubKey: ParentClubKey, eventKey: EventKey, memberKey: MemberKey };
    return this.firebase.live<BookingRecord>(`${eventBookingsPath(keys)}/${Key}`);
  }
}
