/*
 * Checks the rules that decide whether a session can still be booked: when it ends, how many
 * places are left, and which sessions count as active. Times are written without a zone, so they
 * are read as local time, just as `hasNotEnded` builds the end of a session.
 */
import type { CampSession, HolidayCamp } from './camp-record.ts';
import { campSessions, hasNotEnded, placesLeft } from './camp-sessions.ts';

// The current time is rounded down to the second, so 12:30:00.900 still equals the end at 12:30.
// Without an end time, the session runs until 23:59. An unreadable date gives NaN, and comparing
// with NaN is false.
it.each([
  { when: 'it is still running', now: '2019-08-05T11:00', isBookable: true },
  { when: 'it ends this second', now: '2019-08-05T12:30:00.900', isBookable: true },
  { when: 'it has just ended', now: '2019-08-05T12:30:01', isBookable: false },
  { when: 'it ended days ago', now: '2019-08-07T08:00', isBookable: false },
  { when: 'it has no end time', EndTime: undefined, now: '2019-08-05T20:00', isBookable: true },
  { when: 'it has no date', SessionDate: 'soon', now: '2019-08-05T11:00', isBookable: false },
])('allows booking a session when $when: $isBookable', ({ now, isBookable, ...changes }) => {
  const session = { SessionName: '', SessionDate: '2019-8-5', EndTime: '12:30', ...changes };
  expect(hasNotEnded(session as CampSession, new Date(now))).toBe(isBookable);
});

const place = (IsActive: boolean, day: boolean) => ({
  IsActive,
  Session: { day: { IsActive: day } },
});

// A person takes up a place only if both the place and the session in it are active. Three people
// for two places give -1, not 0, so callers must expect negative numbers.
it.each([
  { when: 'nobody has booked', Member: undefined, left: 2 },
  { when: 'one person has booked', Member: { a: place(true, true) }, left: 1 },
  { when: 'a place was cancelled', Member: { a: place(false, true) }, left: 2 },
  { when: 'one session of a place was cancelled', Member: { a: place(true, false) }, left: 2 },
  {
    when: 'it is overbooked',
    Member: { a: place(true, true), b: place(true, true), c: place(true, true) },
    left: -1,
  },
  { when: 'the camp has no limit', IsrestrictedSquadSize: false, left: undefined },
])('has $left places left when $when', ({ left, when: _, ...changes }) => {
  const camp = { IsrestrictedSquadSize: true, SquadSize: '2', ...changes } as HolidayCamp;
  expect(placesLeft(camp, 'day')).toBe(left);
});

it('ignores inactive sessions, and also reads sessions from a list', () => {
  // The null entry has to be dropped before the filter, which destructures each session. A session
  // without `IsActive` counts as inactive, and the list index becomes the key.
  const Session = [null, { IsActive: true }, { IsActive: false }, {}] as never;
  expect(campSessions({ Session })).toEqual([{ Key: '1', IsActive: true }]);
});
