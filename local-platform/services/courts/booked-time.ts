/*
 * Reports how many minutes a member has booked, in three variants that differ in how the request
 * names the day. bookedTime builds each endpoint around a function that finds the day in the
 * query. The endpoint then narrows down the member's bookings from bookingsOf, and
 * bookedTimeResponse lists and sums them.
 */
import { dayKey } from '../../../src/club/court/day-key.ts';
import { calendarDay, today } from '../../../src/services/calendar/calendar-day.ts';
import type { BookedTime } from '../../../src/services/web/nest/court-requests.ts';
import type { Endpoint, ServiceResponse } from '../endpoint.ts';
import { fieldsOf } from '../fields.ts';
import { ok } from '../nest/responses.ts';
import { bookingsOf, type StoredBooking } from './bookings.ts';

/** Adds up the member's booked minutes on one day or, without a day, from today on. */
function bookedTime(dayOf: (query: URLSearchParams) => string | undefined): Endpoint {
  return ({ query }, { database }) => {
    const [member, venue, activity, court] = [
      'memberKey',
      'clubKey',
      'activityKey',
      'courtKey',
    ].map((name) => query.get(name) ?? '');
    const day = dayOf(query);
    const booked = bookingsOf(database, query.get('parentClubKey') ?? '', member!).filter(
      (one) =>
        one.court.ClubKey === venue &&
        (!activity || one.court.ActivityKey === activity) &&
        (court!.toLowerCase() === 'all' || one.court.$key === court) &&
        (day ? one.day === day : one.day >= today()),
    );
    return bookedTimeResponse(booked);
  };
}

function bookedTimeResponse(booked: readonly StoredBooking[]): ServiceResponse {
  // Bookings of 60 and 90 minutes give two slots and a total of 150. Without bookings, the list is
  // empty and the total 0.
  return ok({
    slots: booked.map(({ day, minutes }) => ({ slotsKey: dayKey(day), duration: minutes })),
    totalBookingTimeInMin: booked.reduce((sum, { minutes }) => sum + minutes, 0),
  } satisfies BookedTime);
}

const inAll = bookedTime(() => undefined);

const onDay = bookedTime((query) =>
  String(fieldsOf(JSON.parse(query.get('extra') ?? '{}'))['date']),
);

/** `value` is the day's midnight in UTC, in milliseconds. */
const byQuery = bookedTime((query) => {
  // A value of 86400000 becomes 1970-01-02. Reading the date from the ISO text keeps it in UTC, so
  // the server's time zone can't shift it to the day before. Any type other than DATE counts from
  // today on.
  const { type, value } = fieldsOf(JSON.parse(query.get('query') ?? '{}'));
  return type === 'DATE'
    ? calendarDay(new Date(Number(value)).toISOString().slice(0, 10))
    : undefined;
});

export const bookedTimes = { inAll, onDay, byQuery };
