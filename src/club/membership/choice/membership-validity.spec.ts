/*
 * Checks both steps in dating a new membership: `membershipStart` derives the start from what is
 * already paid, and `membershipValidity` turns a start into an end. The dates have no time zone,
 * so they are read as local time, like the calculations under test.
 */
import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { MembershipAssigned } from '../membership-record.ts';
import { membershipStart, membershipValidity } from './membership-validity.ts';

const year = (CreatedDate?: string) => ({ OptionName: 'Financial Year', CreatedDate });
/**
 * For the two options that count months, `CreatedDate` has no effect on the result.
 */
const monthBefore = { OptionName: 'finish a month before', CreatedDate: '12 months' };
const thatMonth = { OptionName: 'finish at that month', CreatedDate: '12 months' };

// The current month counts until it is over: March 31 at 23:59 still ends that March, but April 2
// gives the next year's. Eleven months after March 31, 2027 would be February 31, so the end falls
// back to February 29, 2028.
it.each([
  { end: year('Mar'), chosen: '2027-01-10T09:15', ends: '2027-03-31T00:00' },
  { end: year('Mar'), chosen: '2027-03-15T09:15', ends: '2027-03-31T00:00' },
  { end: year('Mar'), chosen: '2027-03-31T23:59', ends: '2027-03-31T00:00' },
  { end: year('mAR'), chosen: '2027-04-02T09:15', ends: '2028-03-31T00:00' },
  { end: year('Dec'), chosen: '2027-12-31T09:15', ends: '2027-12-31T00:00' },
  { end: year('Jan'), chosen: '2027-12-31T09:15', ends: '2028-01-31T00:00' },
  { end: year('Feb'), chosen: '2027-03-01T09:15', ends: '2028-02-29T00:00' },
  { end: year('Feb'), chosen: '2028-03-01T09:15', ends: '2029-02-28T00:00' },
  { end: monthBefore, chosen: '2027-03-31T14:20', ends: '2028-02-29T14:20' },
  { end: monthBefore, chosen: '2027-01-10T14:20', ends: '2027-12-10T14:20' },
  { end: thatMonth, chosen: '2027-06-30T14:20', ends: '2028-06-30T14:20' },
  { end: thatMonth, chosen: '2028-02-29T14:20', ends: '2029-02-28T14:20' },
])('ends $ends when chosen $chosen: $end.OptionName $end.CreatedDate', ({ end, chosen, ends }) => {
  expect(membershipValidity(end, new Date(chosen))).toBe(new Date(ends).getTime());
});

// The month's short name must match completely, apart from upper and lower case: 'mAR' works
// above, but 'March' doesn't.
it.each([{}, { OptionName: 'for ever' }, year(), year('12'), year('March')])(
  'is undefined for %o',
  (end) => expect(membershipValidity(end, new Date())).toBeUndefined(),
);

const paidUntil = (day: string, changes: object = {}) =>
  ({
    IsActive: true,
    IsPaid: true,
    Validity: new Date(`${day}T00:00`).getTime(),
    ...changes,
  }) as MembershipAssigned;

// An inactive membership counts on its last day only. With 7 days left, it is treated as
// withdrawn.
it.each([
  { when: 'there is none yet', existing: [], starts: '2027-03-24' },
  { when: 'one ends next week', existing: [paidUntil('2027-03-31')], starts: '2027-04-01' },
  {
    when: 'two members have one',
    existing: [paidUntil('2027-03-31'), paidUntil('2027-03-26')],
    starts: '2027-04-01',
  },
  {
    when: 'one ends today and is already inactive',
    existing: [paidUntil('2027-03-24', { IsActive: false })],
    starts: '2027-03-25',
  },
  { when: 'one has ended', existing: [paidUntil('2027-03-23')], starts: '2027-03-24' },
  {
    when: 'one was withdrawn',
    existing: [paidUntil('2027-03-31', { IsActive: false })],
    starts: '2027-03-24',
  },
  {
    when: 'one was never paid',
    existing: [paidUntil('2027-03-31', { IsPaid: false })],
    starts: '2027-03-24',
  },
])('a new membership starts on $starts when $when', ({ existing, starts }) => {
  // Compares days only, because without an earlier membership the start keeps the time 09:15.
  const start = membershipStart(existing, new Date('2027-03-24T09:15'));
  expect(calendarDay(start.getTime())).toBe(starts);
});
