import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { readRecord, records, text } from '../../services/cloud/read-record.ts';
import { rowsOf } from '../../services/lists/rows-of.ts';
import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { in24Hours } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { personPath, type PersonKeys } from '../member/person-record.ts';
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

/** The bookings by their event and their own key. */
type EventBookings = Readonly<Record<string, Readonly<Record<string, EventBooking>>>>;

/** A booking as the home screen lists it and the page of the booked event takes it. */
export interface BookedEvent extends EventBooking {
  readonly Key: string;
  /** As the record has it: "05". */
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

const bookingTexts = { EventName: text, StartDate: text, EndDate: text, StartTime: text };

/** The booked events to come. On its last day an event isn't listed any more. */
export function eventsToCome(bookings: EventBookings | null, today: CalendarDay): BookedEvent[] {
  const events = Object.values(records<Readonly<Record<string, EventBooking>>>(bookings));
  const all = events.flatMap((event) => Object.entries(records<EventBooking>(event)));
  return rowsOf(all, ([Key, record]) => {
    const booking = readRecord(record, bookingTexts);
    if (!(daysBetween(today, booking.EndDate) > 0)) return [];
    return {
      ...booking,
      Key,
      StartDay: booking.StartDate?.split('-')[2] ?? '',
      EndDay: booking.EndDate.split('-')[2] ?? '',
      StartDayText: dateText(booking.StartDate, 'dddd') ?? '',
      StartMonth: dateText(booking.StartDate, 'MMM') ?? '',
      StartTime: in24Hours(booking.StartTime),
    };
  });
}
