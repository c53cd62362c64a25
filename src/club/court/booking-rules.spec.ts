import { addDays, today } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { bookerOf } from './booker.ts';
import { limitReachedReason } from './booking-limits.ts';
import { activeSetup, bookingRules } from './booking-setup.ts';
import type { Court } from './court-record.ts';
import { earliestDay, isWithinAdvanceLimit, tooEarlyReason } from './slots/bookable-days.ts';
import { courtGroups, surfaceKey } from './surfaces.ts';

it.each([
  { who: 'a member', record: { IsEnable: true }, is: { isMember: true, isBlocked: false } },
  { who: 'no member', record: {}, is: { isMember: false, isBlocked: false } },
  { who: 'somebody without a record', record: null, is: { isMember: true } },
  { who: 'somebody of a school', kind: 'school member' as const, is: { isMember: false } },
  { who: 'allowed by a text', record: { AllowCourtBooking: '1' }, is: { isBlocked: false } },
  { who: 'blocked', record: { AllowCourtBooking: 0 }, is: { isBlocked: true } },
  { who: 'blocked by an odd value', record: { AllowCourtBooking: '' }, is: { isBlocked: true } },
  { who: 'a gold member', record: { IsGoldMember: '1' }, is: { isGold: true, isCoach: false } },
  { who: 'a coach', record: { IsCoach: true }, is: { isGold: false, isCoach: true } },
])('knows $who', ({ kind = 'member' as const, record, is }) => {
  expect(bookerOf(kind, record)).toMatchObject(is);
});

it.each([
  { day: -1, offset: 0, why: 'Past date bookings are not allowed' },
  { day: 0, offset: 0, why: undefined },
  { day: 0, offset: '1', why: 'booking not allowed' },
  { day: 1, offset: '1', why: undefined },
])('says of day $day, $offset days after today: $why', ({ day, offset, why }) => {
  const earliest = earliestDay({ DefaultCalenderDate: offset }, today());
  expect(tooEarlyReason(addDays(today(), day), earliest)).toBe(why);
});

it.each([
  { who: 'a member', days: 7 },
  { who: 'a gold member', is: { isGold: true }, days: 14 },
  { who: 'a coach, of whom the club says nothing', is: { isCoach: true }, days: 7 },
  { who: 'a gold member and coach', is: { isGold: true, isCoach: true }, days: 14 },
  { who: 'anybody without a setup', setup: {}, days: 0 },
])('lets $who book $days days, today included', ({ is, days, setup }) => {
  const rules = setup ?? { AdvanceBookingAllowed: 7, AdvanceBookingGold: '14' };
  const booker = { isGold: false, isCoach: false, ...is };
  expect(isWithinAdvanceLimit(addDays(today(), Math.max(0, days - 1)), rules, booker)).toBe(
    days > 0,
  );
  expect(isWithinAdvanceLimit(addDays(today(), days), rules, booker)).toBe(false);
});

it.each([
  { onDay: 120, inAll: 240, isEnough: true },
  { onDay: 135, inAll: 135, isEnough: false },
  { onDay: 60, inAll: 241, isEnough: false },
  { onDay: 0, inAll: 0, limits: { onDay: undefined, inAll: 4 }, isEnough: false },
])(
  'allows $onDay minutes on a day and $inAll in all: $isEnough',
  ({ isEnough, limits, ...own }) => {
    const why = limitReachedReason(limits ?? { onDay: '2', inAll: 4 }, own);
    expect(why).toBe(isEnough ? undefined : 'Maximum limit reached');
  },
);

it('takes the first setup that is not switched off', () => {
  const setups = [{ IsActive: false }, { CourtDuration: 45 }, { IsActive: true }];
  expect(activeSetup(setups)).toBe(setups[1]);
  expect(bookingRules(activeSetup([])).disclaimer).toEqual({ Description: '' });
});

it.each([
  { surface: ' clay ', key: '1' },
  { surface: 'Clay', code: 0, key: '1' },
  { surface: 'Clay', code: 3, key: '3' },
  { surface: 'Artificial Grass', key: '0' },
  { surface: 'Sand', key: undefined },
])('knows "$surface" with code $code as $key', ({ surface, code, key }) => {
  expect(surfaceKey({ Surface: surface, SurfaceCode: code } as Court)).toBe(key);
});

it('offers surfaces and courts, each label once, and only the names of tables', () => {
  const courts = [
    { $key: 'one', CourtName: 'Court 1', Surface: 'Clay' },
    { $key: 'two', CourtName: 'Clay', Surface: 'Clay' },
    { $key: 'three', CourtName: 'Court 3', Surface: 'Sand' },
  ] as WithKey<Court>[];
  expect(courtGroups(courts).map(({ value }) => value)).toEqual(['all', '1', 'one', 'three']);
  expect(courtGroups(courts, true).map(({ value }) => value)).toEqual([
    'all',
    'one',
    'two',
    'three',
  ]);
});
