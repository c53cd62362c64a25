/*
 * Tests the limits of start times: when a match has begun, how far ahead it may start and which
 * start is suggested.
 */
import { hasBegun, latestStart, suggestedStart } from './match-start.ts';

it.each([
  { start: '2027-03-05 18:30', begun: true },
  { start: '2027-03-05 18:31', begun: false },
  { start: 'soon', begun: true },
  { start: null, begun: true },
])('at 18:30:30, a match with start "$start" has begun: $begun', ({ start, begun }) => {
  expect(hasBegun(start, new Date(2027, 2, 5, 18, 30, 30).getTime())).toBe(begun);
});

// 2038 has no 29 February, so the day before is used.
it('lets matches start up to ten years ahead, also from a leap day', () => {
  expect(latestStart('2027-12-31')).toBe('2037-12-31');
  expect(latestStart('2028-02-29')).toBe('2038-02-28');
});

// A full hour is never suggested for itself: 12:00 gives 13:00. From 23:00, the next hour would be
// 24, so it moves to tomorrow.
it.each([
  { now: new Date(2027, 1, 28, 8, 59), day: '2027-02-28', time: '09:00' },
  { now: new Date(2027, 1, 28, 12), day: '2027-02-28', time: '13:00' },
  { now: new Date(2027, 1, 28, 22, 59), day: '2027-02-28', time: '23:00' },
  { now: new Date(2027, 1, 28, 23), day: '2027-03-01', time: '09:00' },
])('at $now, suggests $day at $time', ({ now, day, time }) => {
  expect(suggestedStart(now)).toEqual({ day, time });
});
