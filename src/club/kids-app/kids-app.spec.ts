import { offeredSubscriptions } from './subscription-types.ts';
import { renewalDate } from './subscription-texts.ts';
import { suggestedUserId } from './suggested-user-id.ts';

it.each([
  { sells: 'monthly ones', SetupOptions: 1, offered: ['Monthly 4'] },
  { sells: 'yearly ones', SetupOptions: 2, offered: ['Yearly 40'] },
  { sells: 'both', SetupOptions: 3, offered: ['Monthly 4', 'Yearly 40'] },
  { sells: 'something unknown', SetupOptions: 7, offered: ['Yearly 40'] },
])('offers $offered where the club sells $sells', ({ SetupOptions, offered }) => {
  const fees = { MonthlyFeeAmount: 4, YearlyFeeAmount: 40, TrialInDays: 14 };
  const types = offeredSubscriptions({ SetupOptions, ...fees });
  expect(types.map(({ text, amount }) => `${text} ${amount}`)).toEqual(offered);
});

it.each([
  { first: 'Al', last: 'Bo', suggests: /^[AlBo]{8}$/ },
  { first: 'Al', last: '', suggests: /^$/ },
  { first: undefined, last: 'Bo', suggests: /^$/ },
])('suggests $suggests to $first $last', ({ first, last, suggests }) => {
  expect(suggestedUserId(first, last)).toMatch(suggests);
});

it.each([
  { from: new Date(2024, 2, 1, 9), trial: 14, renewed: '15-03-2025' },
  { from: new Date(2024, 1, 20, 9), trial: 14, renewed: '05-03-2025' },
  { from: new Date(2024, 1, 1, 23), trial: undefined, renewed: '31-01-2025' },
  { from: new Date(2025, 0, 10, 0), trial: 0, renewed: '10-01-2026' },
])('renews a year from $from on $renewed after $trial free days', ({ from, trial, renewed }) => {
  const EnrolledOnLocal = `${from.getTime()}`;
  expect(renewalDate({ EnrolledOnLocal, TrialInDays: trial })).toBe(renewed);
});

it('knows no renewal of a subscription without its day', () => {
  expect([renewalDate({}), renewalDate({ EnrolledOnLocal: 'soon' })]).toEqual(['', '']);
});
