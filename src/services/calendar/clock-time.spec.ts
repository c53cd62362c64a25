/*
 * Runs both clock conversions on the same times. The 12-hour form is padded and empty for invalid
 * times, whereas the 24-hour form changes only times with AM or PM, so "9:05" stays unpadded.
 */
import { to12HourClock, to24HourClock } from './clock-time.ts';

it.each([
  { time: '19:30', of12: '07:30 PM', of24: '19:30' },
  { time: '9:05', of12: '09:05 AM', of24: '9:05' },
  { time: '00:15', of12: '12:15 AM', of24: '00:15' },
  { time: '12:00', of12: '12:00 PM', of24: '12:00' },
  { time: '12:05 AM', of12: '12:05 AM', of24: '00:05' },
  { time: '7:30 pm', of12: '07:30 PM', of24: '19:30' },
  { time: 'at dusk', of12: '', of24: 'at dusk' },
  { time: '25:00', of12: '', of24: '25:00' },
  { time: undefined, of12: '', of24: undefined },
])('converts "$time" to "$of12" and "$of24"', ({ time, of12, of24 }) => {
  expect([to12HourClock(time), to24HourClock(time)]).toEqual([of12, of24]);
});
