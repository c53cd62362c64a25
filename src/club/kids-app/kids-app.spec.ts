/*
 * Checks three independent helpers of the kids' app: which subscriptions a club offers, the user
 * id suggested from a name, and the day a yearly subscription renews.
 */
import { offeredSubscriptions } from './subscription-types.ts';
import { renewalDate } from './subscription-texts.ts';
import { suggestedUserId } from './suggested-user-id.ts';

// Only 1 and 3 are told apart from the rest, so an unknown 7 ends up with the yearly subscription,
// just as 2 does.
it.each([
  { sells: 'monthly subscriptions', SetupOptions: 1, offered: ['Monthly 4'] },
  { sells: 'yearly subscriptions', SetupOptions: 2, offered: ['Yearly 40'] },
  { sells: 'both', SetupOptions: 3, offered: ['Monthly 4', 'Yearly 40'] },
  { sells: 'something unknown', SetupOptions: 7, offered: ['Yearly 40'] },
])('offers $offered if the club sells $sells', ({ SetupOptions, offered }) => {
  const fees = { MonthlyFeeAmount: 4, YearlyFeeAmount: 40, TrialInDays: 14 };
  const types = offeredSubscriptions({ SetupOptions, ...fees });
  expect(types.map(({ text, amount }) => `${text} ${amount}`)).toEqual(offered);
});

// The letters are drawn at random and can repeat, so only their set and the length of 8 are fixed.
it.each([
  { first: 'Al', last: 'Bo', pattern: /^[AlBo]{8}$/ },
  { first: 'Al', last: '', pattern: /^$/ },
  { first: undefined, last: 'Bo', pattern: /^$/ },
])('the user id for "$first" "$last" matches $pattern', ({ first, last, pattern }) => {
  expect(suggestedUserId(first, last)).toMatch(pattern);
});

// Months count from 0 here: the first start is 1 March 2024, and 14 + 365 days later is 15 March
// 2025. The third passes 29 February 2024, so its 365 days end on 31 January, not 1 February.
it.each([
  { start: new Date(2024, 2, 1, 9), trial: 14, renewal: '15-Mar-2025' },
  { start: new Date(2024, 1, 20, 9), trial: 14, renewal: '5-Mar-2025' },
  { start: new Date(2024, 1, 1, 23), trial: undefined, renewal: '31-Jan-2025' },
  { start: new Date(2025, 0, 10, 0), trial: 0, renewal: '10-Jan-2026' },
])('renews on $renewal after a start on $start with $trial free days', (row) => {
  const EnrolledOnLocal = `${row.start.getTime()}`;
  expect(renewalDate({ EnrolledOnLocal, TrialInDays: row.trial })).toBe(row.renewal);
});

it('has no renewal date if the start date is missing or invalid', () => {
  // A missing start and a text that isn't a number both become NaN, which gives an empty text
  // instead of a date.
  expect([renewalDate({}), renewalDate({ EnrolledOnLocal: 'soon' })]).toEqual(['', '']);
});
