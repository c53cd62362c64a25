/*
 * Checks how UTC times and epoch milliseconds are shown in the phone's zone, which is set through
 * `TZ`.
 */
import { localDate, localDateTime, shortDateTime } from './local-date-time.ts';

const phoneZone = process.env['TZ'];
afterEach(() => {
  process.env['TZ'] = phoneZone;
});

// Times without a "Z" count as UTC too: 23:30 on 5 July is 00:30 on 6 July in London's summer
// time.
it.each([
  { moment: '2027-03-05T09:30:00.000Z', zone: 'Europe/London', text: '05-Mar-2027 09:30 am' },
  { moment: '2027-07-05T11:05:00', zone: 'Europe/London', text: '05-Jul-2027 12:05 pm' },
  { moment: '2027-07-05 23:30:00', zone: 'Europe/London', text: '06-Jul-2027 12:30 am' },
  { moment: '2027-03-05T00:30:00Z', zone: 'America/New_York', text: '04-Mar-2027 07:30 pm' },
  { moment: 'soon', zone: 'Europe/London', text: undefined },
  { moment: undefined, zone: 'Europe/London', text: undefined },
])('converts $moment in $zone to $text', ({ moment, zone, text }) => {
  process.env['TZ'] = zone;
  expect(localDateTime(moment)).toBe(text);
  // The first 11 characters are the date, as in "05-Mar-2027".
  expect(localDate(moment)).toBe(text?.slice(0, 11));
});

// 08:03 UTC is 9:03 in June, without a leading zero, but December has no offset.
it.each([
  { moment: Date.UTC(2021, 5, 5, 8, 3), text: '5 Jun 2021, 9:03 AM' },
  { moment: Date.UTC(2021, 11, 31, 12, 30), text: '31 Dec 2021, 12:30 PM' },
  { moment: Date.UTC(2021, 11, 31, 0, 5), text: '31 Dec 2021, 12:05 AM' },
  { moment: NaN, text: undefined },
  { moment: undefined, text: undefined },
])('shows $moment in London as $text', ({ moment, text }) => {
  process.env['TZ'] = 'Europe/London';
  expect(shortDateTime(moment)).toBe(text);
});
