import type { CampSession, HolidayCamp } from './camp-record.ts';
import { campSessions, hasNotEnded, placesLeft } from './camp-sessions.ts';

it.each([
  { when: 'it goes on', now: '2019-08-05T11:00', ahead: true },
  { when: 'it ends this second', now: '2019-08-05T12:30:00.900', ahead: true },
  { when: 'it is over', now: '2019-08-05T12:30:01', ahead: false },
  { when: 'it is over for days', now: '2019-08-07T08:00', ahead: false },
  { when: 'it has no end', EndTime: undefined, now: '2019-08-05T20:00', ahead: true },
  { when: 'it has no date', SessionDate: 'soon', now: '2019-08-05T11:00', ahead: false },
])('lets members book a session: $ahead when $when', ({ now, ahead, ...changes }) => {
  const session = { SessionName: '', SessionDate: '2019-8-5', EndTime: '12:30', ...changes };
  expect(hasNotEnded(session as CampSession, new Date(now))).toBe(ahead);
});

const holder = (IsActive: boolean, day: boolean) => ({
  IsActive,
  Session: { day: { IsActive: day } },
});

it.each([
  { when: 'nobody comes', Member: undefined, left: 2 },
  { when: 'somebody comes', Member: { a: holder(true, true) }, left: 1 },
  { when: 'a place was given up', Member: { a: holder(false, true) }, left: 2 },
  { when: 'the session was', Member: { a: holder(true, false) }, left: 2 },
  {
    when: 'too many come',
    Member: { a: holder(true, true), b: holder(true, true), c: holder(true, true) },
    left: -1,
  },
  { when: 'the camp takes everybody', IsrestrictedSquadSize: false, left: undefined },
])('has $left places left when $when', ({ left, when: _, ...changes }) => {
  const camp = { IsrestrictedSquadSize: true, SquadSize: '2', ...changes } as HolidayCamp;
  expect(placesLeft(camp, 'day')).toBe(left);
});

it('knows nothing of sessions that the club has switched off, and reads a list of them', () => {
  const Session = [null, { IsActive: true }, { IsActive: false }, {}] as never;
  expect(campSessions({ Session })).toEqual([{ Key: '1', IsActive: true }]);
});
