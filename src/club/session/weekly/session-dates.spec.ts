/*
 * Checks the dates of a weekly session from the stored records to what one person sees: whether
 * each can be booked, how many are shown, and whether the person needs approval first. Most cases
 * share one session and a fixed time, with each date named after the state it is meant to be in.
 * `offeredDates` works out the state of each date, and `shownDates` then filters its result.
 */
import type { Session } from '../session-record.ts';
import { needsApproval, offeredDates, sessionDates, shownDates } from './session-dates.ts';

const date = (SessionDate: string, fields = {}) => ({ SessionDate, EndTime: '10:00', ...fields });
const booked = (...dates: string[]) => ({
  IsActive: true,
  WeeklySession: Object.fromEntries(dates.map((key) => [key, { IsActive: true }])),
});
/**
 * Months count from 0, so this is 8 March at 10:30. That falls between the end times of `justOver`
 * at 10:00 and `running` at 11:00.
 */
const now = new Date(2027, 2, 8, 10, 30);

/**
 * With a capacity of 1, a single booking fills a date for everyone else.
 */
const session = {
  ApplyCapacityRestriction: true,
  Capacity: 1,
  Sessions: {
    over: date('2027-03-01'),
    justOver: date('2027-03-08'),
    running: date('2027-03-08', { EndTime: '11:00' }),
    taken: date('2027-03-15'),
    cancelled: date('2027-03-22', { IsPresent: false }),
    open: date('2027-03-29'),
  },
  Member: { sam: booked('running', 'cancelled'), mia: booked('taken') },
} as object as Session;

// The order of the checks decides when several reasons apply. Sam has booked the cancelled date
// and still sees "cancelled", and sees "booked" rather than "full" for the date that Sam's own
// booking fills.
it.each([
  { memberKey: 'sam', reasons: ['over', 'over', 'booked', 'full', 'cancelled', undefined] },
  { memberKey: 'mia', reasons: ['over', 'over', 'full', 'booked', 'cancelled', undefined] },
  { memberKey: '', reasons: ['over', 'over', 'full', 'full', 'cancelled', undefined] },
])('lists why "$memberKey" can\'t book each date', ({ memberKey, reasons }) => {
  const dates = offeredDates(session, memberKey, now);
  expect(dates.map(({ unavailableReason }) => unavailableReason)).toEqual(reasons);
});

it('ignores the bookings of someone who has left', () => {
  const Member = { sam: { ...booked('open'), IsActive: false } };
  expect(
    offeredDates({ ...session, Member }, 'sam', now).at(-1)?.unavailableReason,
  ).toBeUndefined();
});

// A booking on a cancelled date still counts as a first booking. Leaving the session or removing
// all dates cancels that, and approval is needed again.
it.each([
  { who: 'has booked a date', isApproveFirstBook: true, memberKey: 'mia', needs: false },
  {
    who: 'has booked a date that was cancelled',
    isApproveFirstBook: true,
    memberKey: 'ben',
    needs: false,
  },
  { who: 'has left', isApproveFirstBook: true, memberKey: 'leo', needs: true },
  { who: 'has removed all dates', isApproveFirstBook: true, memberKey: 'ana', needs: true },
  { who: 'is new', isApproveFirstBook: true, memberKey: 'kim', needs: true },
  { who: 'is new', isApproveFirstBook: false, memberKey: 'kim', needs: false },
])(
  'needsApproval is $needs for someone who $who, isApproveFirstBook: $isApproveFirstBook',
  ({ isApproveFirstBook, memberKey, needs }) => {
    const Member = {
      mia: booked('taken'),
      ben: booked('cancelled'),
      leo: { ...booked('taken'), IsActive: false },
      ana: { IsActive: true, WeeklySession: { taken: { IsActive: false } } },
    };
    expect(needsApproval({ ...session, Member, isApproveFirstBook }, memberKey)).toBe(needs);
  },
);

// Only coming dates use up the limit, so a limit of 2 with past dates shows four. An undefined
// limit parses to NaN, which no count can satisfy, so only past dates remain.
it.each([
  { limit: 'All', withPast: false, shown: 'running taken cancelled open' },
  { limit: '2', withPast: false, shown: 'running taken' },
  { limit: 2, withPast: true, shown: 'over justOver running taken' },
  { limit: undefined, withPast: true, shown: 'over justOver' },
])(
  'shows $shown if the limit is $limit, with past dates: $withPast',
  ({ limit, withPast, shown }) => {
    const dates = shownDates(
      offeredDates(session, '', now),
      { AdvanceVisibleSes: limit },
      withPast,
    );
    expect(dates.map(({ Key }) => Key).join(' ')).toBe(shown);
  },
);

// In a list, the record's own `Key` wins over its index. The null entry is skipped without
// shifting the others, so the record without a `Key` keeps index 2.
it.each([
  { stored: 'as records', Sessions: { one: date('2027-03-05'), two: date('2027-3-6') } },
  { stored: 'as a list', Sessions: [null, date('2027-03-05', { Key: 'one' }), date('2027-3-6')] },
])('reads dates that are stored $stored', ({ Sessions }) => {
  const dates = sessionDates({ Sessions } as object as Session);
  expect(dates.map(({ Key, SessionDate }) => [Key, SessionDate])).toEqual([
    ['one', '05-Mar-2027'],
    [Array.isArray(Sessions) ? '2' : 'two', '06-Mar-2027'],
  ]);
});
