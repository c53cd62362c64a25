/*
 * Checks the texts added to a booking and the day on which it leaves the list.
 */
import { type EventBooking, upcomingEvents } from './event-bookings.ts';

const booking = {
  EventName: 'Quiz Night',
  EventKey: 'quiz',
  MemberKey: 'sam',
  ParentClubKey: 'pc',
  StartDate: '2021-03-06',
  EndDate: '2021-03-07',
  StartTime: '7:30 PM',
} satisfies EventBooking;

it('formats a booking for the pages', () => {
  // `Key` comes from the inner record's key, not from `EventKey`.
  expect(upcomingEvents({ quiz: { one: booking } }, '2021-03-05')).toEqual([
    {
      ...booking,
      Key: 'one',
      StartDay: '06',
      EndDay: '07',
      StartDayText: 'Saturday',
      StartMonth: 'Mar',
      StartTime: '19:30',
    },
  ]);
});

// The last day still counts, with 0 days left. An empty date can't pass the comparison, so it is
// left out.
it.each([
  { EndDate: '2021-03-05', listed: 1 },
  { EndDate: '2021-03-04', listed: 0 },
  { EndDate: '', listed: 0 },
])('on the fifth, lists $listed events that end on "$EndDate"', ({ EndDate, listed }) => {
  expect(upcomingEvents({ quiz: { one: { ...booking, EndDate } } }, '2021-03-05')).toHaveLength(
    listed,
  );
});
