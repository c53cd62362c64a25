/*
 * Checks the rules that decide who may book a court, on which days and for how long, and how
 * setups and surfaces are chosen. Many rows use numbers stored as text or missing fields, because
 * the rules have to accept records in both forms. Days are counted from today, so the results
 * don't depend on the date of the run.
 */
import { addDays, today } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { ADULTS_ONLY, bookerOf, notAllowedReason } from './booker.ts';
import { limitReachedReason } from './booking-limits.ts';
import { activeSetup, bookingRules } from './booking-setup.ts';
import type { Court } from './court-record.ts';
import { earliestDay, isWithinAdvanceLimit, tooEarlyReason } from './slots/bookable-days.ts';
import { courtGroups, surfaceKey } from './surfaces.ts';

// An empty record differs from none: `{}` lacks `IsEnable` and makes a non-member, while null
// falls back on how the person signed up. A missing `AllowCourtBooking` lets the person book, but
// an empty text blocks them.
it.each([
  { who: 'a member', record: { IsEnable: true }, is: { isMember: true, isBlocked: false } },
  { who: 'a non-member', record: {}, is: { isMember: false, isBlocked: false } },
  { who: 'a member without a record', record: null, is: { isMember: true } },
  { who: 'a school member', kind: 'school member' as const, is: { isMember: false } },
  {
    who: 'a permission stored as text',
    record: { AllowCourtBooking: '1' },
    is: { isBlocked: false },
  },
  { who: 'a blocked member', record: { AllowCourtBooking: 0 }, is: { isBlocked: true } },
  {
    who: 'an unknown value as blocked',
    record: { AllowCourtBooking: '' },
    is: { isBlocked: true },
  },
  { who: 'a gold member', record: { IsGoldMember: '1' }, is: { isGold: true, isCoach: false } },
  { who: 'a coach', record: { IsCoach: true }, is: { isGold: false, isCoach: true } },
])('recognises $who', ({ kind = 'member' as const, record, is }) => {
  // Compares just the fields named in the row.
  expect(bookerOf(kind, record)).toMatchObject(is);
});

const adult = { IsActive: true, IsChild: false };
// The rule for non-members is checked before the one for adults. The child is a member and the
// school parent's club is open to non-members, so both pass the first and are stopped by the
// second. Without a record, a member counts as an active adult.
it.each([
  { who: 'a member', record: { ...adult, IsEnable: true }, reason: undefined },
  { who: 'a non-member', record: adult, reason: "Non-members aren't allowed to book" },
  { who: 'a non-member, as the club allows it', record: adult, isOpen: true, reason: undefined },
  { who: 'a child', record: { ...adult, IsEnable: true, IsChild: true }, reason: ADULTS_ONLY },
  {
    who: 'a parent from a school',
    kind: 'school member' as const,
    isOpen: true,
    reason: ADULTS_ONLY,
  },
  { who: 'a member whose record is still loading', reason: undefined },
])('tells $who: $reason', ({ kind = 'member' as const, record, isOpen = false, reason }) => {
  expect(notAllowedReason(bookerOf(kind, record), { IsAllowNonMember: isOpen })).toBe(reason);
});

// An offset of 1 opens booking tomorrow, so today is refused, with a different reason from a day
// in the past.
it.each([
  { day: -1, offset: 0, reason: 'Past date bookings are not allowed' },
  { day: 0, offset: 0, reason: undefined },
  { day: 0, offset: '1', reason: 'booking not allowed' },
  { day: 1, offset: '1', reason: undefined },
])('gives "$reason" for day $day if booking opens on day $offset', ({ day, offset, reason }) => {
  const earliest = earliestDay({ DefaultCalenderDate: offset }, today());
  expect(tooEarlyReason(addDays(today(), day), earliest)).toBe(reason);
});

// Today counts as the first day: with 7 days, the last one allowed is today plus 6, and today plus
// 7 is refused. A coach who is also a gold member keeps the 14 days, as no limit for coaches is
// set here.
it.each([
  { who: 'a member', days: 7 },
  { who: 'a gold member', is: { isGold: true }, days: 14 },
  { who: 'a coach without a limit of their own', is: { isCoach: true }, days: 7 },
  { who: 'a gold member and coach', is: { isGold: true, isCoach: true }, days: 14 },
  { who: 'anyone without a booking setup', setup: {}, days: 0 },
])('lets $who book $days days, including today', ({ is, days, setup }) => {
  const rules = setup ?? { AdvanceBookingAllowed: 7, AdvanceBookingGold: '14' };
  const booker = { isGold: false, isCoach: false, ...is };
  // With 0 days there is no last allowed day, so `Math.max` makes this check today, which must be
  // refused.
  expect(isWithinAdvanceLimit(addDays(today(), Math.max(0, days - 1)), rules, booker)).toBe(
    days > 0,
  );
  expect(isWithinAdvanceLimit(addDays(today(), days), rules, booker)).toBe(false);
});

// Limits are in hours and bookings in minutes. Exactly 2 hours on a day and 4 in total still fit,
// but 241 minutes are one too many. A missing limit becomes NaN, and no comparison with NaN is
// true, so even 0 minutes are refused.
it.each([
  { onDay: 120, inAll: 240, isAllowed: true },
  { onDay: 135, inAll: 135, isAllowed: false },
  { onDay: 60, inAll: 241, isAllowed: false },
  { onDay: 0, inAll: 0, limits: { onDay: undefined, inAll: 4 }, isAllowed: false },
])(
  'allows $onDay minutes on a day and $inAll in total: $isAllowed',
  ({ isAllowed, limits, ...own }) => {
    const reason = limitReachedReason(limits ?? { onDay: '2', inAll: 4 }, own);
    expect(reason).toBe(isAllowed ? undefined : 'Maximum limit reached');
  },
);

// The second setup has no `IsActive` and still counts, as only an explicit false switches one off.
// Without any setup, the disclaimer still has a text, which is empty.
it("uses the first setup that isn't switched off", () => {
  const setups = [{ IsActive: false }, { CourtDuration: 45 }, { IsActive: true }];
  expect(activeSetup(setups)).toBe(setups[1]);
  expect(bookingRules(activeSetup([])).disclaimer).toEqual({ Description: '' });
});

// The name matches regardless of case and surrounding spaces. A code of 0 gives way to the name,
// whereas 3 wins over it. An unknown name without a code has no key.
it.each([
  { surface: ' clay ', key: '1' },
  { surface: 'Clay', code: 0, key: '1' },
  { surface: 'Clay', code: 3, key: '3' },
  { surface: 'Artificial Grass', key: '0' },
  { surface: 'Sand', key: undefined },
])('gives surface "$surface" with code $code the key $key', ({ surface, code, key }) => {
  expect(surfaceKey({ Surface: surface, SurfaceCode: code } as Court)).toBe(key);
});

// Both clay courts share the one entry with key 1. The court named Clay would repeat that label,
// so it is left out, but it returns in the list for tables, which has no surfaces. Sand has no key
// and therefore no entry of its own, yet its court is listed.
it('lists surfaces and courts without duplicate labels, and only the names of tables', () => {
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
