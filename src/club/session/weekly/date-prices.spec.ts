/*
 * Checks what a payer owes for chosen dates, and when a weekly session counts as free. Stored
 * dates go through `sessionDates` first, as `pricedDates` compares the chosen dates with all dates
 * of the same day in that format. Choosing every date of a day replaces the single prices with a
 * share of the day's fee.
 */
import type { Session } from '../session-record.ts';
import { isFreeSession, pricedDates } from './date-prices.ts';
import { sessionDates } from './session-dates.ts';

const price = { AmountForMember: '5.00', AmountForNonMember: '6.00' };
/** Two dates on Monday, two on Tuesday and one on Friday. A whole day has its own price. */
const session = {
  FeesPerDayForMember: '8.00',
  FeesPerDayForNonMember: '9.5',
  Sessions: {
    monday1: { ...price, SessionDate: '2027-03-01' },
    monday2: { ...price, SessionDate: '2027-03-01' },
    tuesday1: { ...price, SessionDate: '2027-03-02' },
    tuesday2: { ...price, SessionDate: '2027-03-02', IsPresent: false },
    friday: { ...price, SessionDate: '2027-03-05' },
  },
} as object as Session;

const member = { IsEnable: true };

// Both Monday dates split the member's 8.00 into 4.00 each, or 9.50 into 4.75 for a payer who
// isn't enabled. Friday has one date, so choosing it is already a whole day and costs 8.00 instead
// of 5.00.
it.each([
  { chosen: ['monday1'], payer: member, costs: ['5.00'] },
  { chosen: ['monday2', 'monday1'], payer: member, costs: ['4.00', '4.00'] },
  { chosen: ['monday1', 'monday2'], payer: {}, costs: ['4.75', '4.75'] },
  // Tuesday's other date is cancelled. It still counts, so this isn't a whole day.
  { chosen: ['tuesday1'], payer: member, costs: ['5.00'] },
  { chosen: ['friday'], payer: member, costs: ['8.00'] },
  {
    chosen: ['monday1', 'friday', 'tuesday1', 'monday2', 'tuesday2'],
    payer: member,
    costs: ['4.00', '8.00', '4.00', '4.00', '4.00'],
  },
])('charges $costs for $chosen if the payer is $payer', ({ chosen, payer, costs }) => {
  // Looks the dates up in the order of `chosen`, so the costs must come back in that order, even
  // when the dates of a day aren't next to each other.
  const dates = chosen.map((key) => sessionDates(session).find(({ Key }) => Key === key)!);
  expect(pricedDates(session, dates, payer).map(({ AmountDue }) => AmountDue)).toEqual(costs);
});

// 801 pence split in two gives 401 and 400, so the shares still add up to the fee. A fee of 0 is a
// real price and must not fall back to the single price of 5.00, as a missing fee does.
it.each([
  { when: 'the fee leaves an odd penny', fee: '8.01', costs: ['4.01', '4.00'] },
  { when: 'the day has no fee', fee: undefined, costs: ['5.00', '5.00'] },
  { when: 'the day is free', fee: 0, costs: ['0.00', '0.00'] },
])('charges $costs for a whole day when $when', ({ fee, costs }) => {
  // The first two dates are both on Monday, which makes a whole day.
  const dates = sessionDates(session).slice(0, 2);
  const priced = pricedDates({ ...session, FeesPerDayForMember: fee }, dates, member);
  expect(priced.map(({ AmountDue }) => AmountDue)).toEqual(costs);
});

// An empty fee counts as 0, but an undefined one becomes NaN and keeps the session from being
// free. Both fees must be 0.
it.each([
  { fees: ['0', 0], IsPaid: true, isFree: true },
  { fees: ['', '0.00'], IsPaid: true, isFree: true },
  { fees: ['£0', '0,00 €'], IsPaid: true, isFree: true },
  { fees: ['0', '0'], IsPaid: false, isFree: false },
  { fees: ['0', '2.00'], IsPaid: true, isFree: false },
  { fees: ['0', undefined], IsPaid: true, isFree: false },
])('isFreeSession is $isFree for fees of $fees and IsPaid: $IsPaid', ({ fees, IsPaid, isFree }) => {
  const [FeesPerDayForMember, FeesPerDayForNonMember] = fees;
  expect(isFreeSession({ ...session, FeesPerDayForMember, FeesPerDayForNonMember, IsPaid })).toBe(
    isFree,
  );
});
