import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { to24HourClock } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { type PersonKeys, personPath } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';

/** A member's own copy of their tickets for an event. */
export interface EventBooking {
  EventName: string;
  TitleImageUrl?: string;
  /** "YYYY-MM-DD", like `EndDate`. */
  StartDate: string;
  EndDate: string;
  /** "7:30 PM" or "19:30" */
  StartTime?: string;
  EndTime?: string;
  LocationName?: string;
  AmountPaid?: Amount;
  TransactionNo?: string;
  EventKey: string;
  MemberKey: string;
  ParentClubKey: string;
}

/** Bookings by the event's key, then by their own. */
type EventBookings = Readonly<Record<string, Readonly<Record<string, EventBooking>>>>;

/** A booking as shown on the home screen and passed to the page of the booked event. */
export interface BookedEvent extends EventBooking {
  readonly Key: string;
  /** "05" */
  readonly StartDay: string;
  readonly EndDay: string;
  /** "Monday" */
  readonly StartDayText: string;
  /** "Mar" */
  readonly StartMonth: string;
}

@Injectable({ providedIn: 'root' })
export class MemberEvents {
  private readonly firebase = inject(FirebaseService);

  bookings(member: PersonKeys): Observable<EventBookings | null> {
    return this.firebase.live(`${personPath(member)}/Events`);
  }
}

const bookingTexts = { EventName: asText, StartDate: asText, EndDate: asText, StartTime: asText };

/** Lists events until their last day is over. */
export function upcomingEvents(bookings: EventBookings | null, today: CalendarDay): BookedEvent[] {
  const events = Object.values(asRecords<Readonly<Record<string, EventBooking>>>(bookings));
  const all = events.flatMap((event) => Object.entries(asRecords<EventBooking>(event)));
  return safeFlatMap(all, ([Key, record]) => {
    const booking = parseRecord(record, bookingTexts);
    if (!(daysBetween(today, booking.EndDate) >= 0)) return [];
    return {
      ...booking,
      Key,
      StartDay: booking.StartDate?.split('-')[2] ?? '',
      EndDay: booking.EndDate.split('-')[2] ?? '',
      StartDayText: dateText(booking.StartDate, 'dddd') ?? '',
      StartMonth: dateText(booking.StartDate, 'MMM') ?? '',
      StartTime: to24HourClock(booking.StartTime),
    };
  });
}
