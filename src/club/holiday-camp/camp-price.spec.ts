/*
 * Checks how `campPrice` chooses between the price of the whole camp, the price per day and the
 * prices of single sessions. The tests share one camp over three days, and its member and
 * non-member prices differ so that a mix-up shows. Later tests replace a session's price or leave
 * out the larger prices.
 */
import { campPrice } from './camp-price.ts';
import type { HolidayCamp } from './camp-record.ts';

/**
 * The non-member price is one higher: "15.10" becomes "16.1", which the total shows as "16.10".
 */
const session = (SessionDate: string, price: string, IsActive = true) => ({
  SessionName: '',
  SessionDate,
  AmountForMember: price,
  AmountForNonMember: `${Number(price) + 1}`,
  IsActive,
});
/**
 * Both spellings of 5 August must count as one day. The inactive session on 7 August must not
 * count, or `wed` alone wouldn't be a whole day and five sessions wouldn't be the whole camp.
 */
const camp = {
  FullAmountForMember: '60',
  FullAmountForNonMember: '70.5',
  PerDayAmountForMember: '25.00',
  PerDayAmountForNonMember: '28.00',
  Session: {
    mon1: session('2019-8-5', '15.00'),
    mon2: session('2019-08-05', '15.00'),
    tue1: session('2019-8-6', '15.10'),
    tue2: session('2019-8-6', '15.20'),
    wed: session('2019-8-7', '12.00'),
    dropped: session('2019-8-7', '12.00', false),
  },
} as Partial<HolidayCamp> as HolidayCamp;

// A day and a half costs a member 25.00 for Monday plus 15.20 for `tue2`, so 40.20. The whole camp
// costs 60, although three days would add up to 75.00.
it.each([
  { when: 'nothing is chosen', chosen: [], member: '0.00', other: '0.00' },
  { when: 'half a day is chosen', chosen: ['tue1'], member: '15.10', other: '16.10' },
  { when: 'a whole day is chosen', chosen: ['mon2', 'mon1'], member: '25.00', other: '28.00' },
  {
    when: 'a day with only one session is chosen',
    chosen: ['wed'],
    member: '25.00',
    other: '28.00',
  },
  {
    when: 'a day and a half are chosen',
    chosen: ['tue2', 'mon1', 'mon2'],
    member: '40.20',
    other: '44.20',
  },
  {
    when: 'the whole camp is chosen',
    chosen: ['mon1', 'mon2', 'tue1', 'tue2', 'wed'],
    member: '60',
    other: '70.5',
  },
])('costs $member when $when', ({ chosen, member, other }) => {
  expect(campPrice(camp, chosen, true)).toBe(member);
  expect(campPrice(camp, chosen, false)).toBe(other);
});

it.each(['', 'on request'])('has no price if a chosen session costs "%s"', (price) => {
  const Session = { ...camp.Session, tue1: session('2019-8-6', price) };
  expect(campPrice({ ...camp, Session }, ['mon1', 'tue1'], true)).toBeUndefined();
  // The unusable price of `tue1` does no harm while that session isn't chosen.
  expect(campPrice({ ...camp, Session }, ['mon1'], true)).toBe('15.00');
});

it('adds up the sessions if there is no price for a day or for the whole camp', () => {
  const { Session } = camp;
  const plain = { Session, PerDayAmountForMember: '' } as HolidayCamp;
  // 15.00 + 15.00 + 15.10 + 15.20 + 12.00 = 72.30.
  expect(campPrice(plain, ['mon1', 'mon2', 'tue1', 'tue2', 'wed'], true)).toBe('72.30');
});
