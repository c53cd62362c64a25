/*
 * Checks which memberships `membershipsToPay` returns when today is fixed at 1 January 2027. The
 * first table passes one membership at a time with no setups, so the result depends on that
 * record's payment option, payments and end date. The second table adds an unpaid quarter to other
 * memberships and a renewal period, because a quarter is judged by what it replaces.
 */
import type { HeldMembership } from './membership-record.ts';
import { membershipsToPay } from './payment-reminder.ts';

/** Midnight, when the last day of a financial year begins. */
const endOn = (dayOfJanuary: number) => new Date(2027, 0, dayOfJanuary).getTime();
/**
 * It has no `Validity`, so `hasEnded` gives false unless a case sets an end date.
 */
const yearly = {
  ClubKey: 'riverside',
  MemberKey: 'sam',
  Key: 'held',
  SetupKey: 'adult',
  IsActive: true,
  IsPaid: false,
  PaymentOptions: 'Yearly',
} as HeldMembership;
const monthly: HeldMembership = {
  ...yearly,
  PaymentOptions: 'Monthly',
  Subscriptions: { SubscriptionDetails: { '1803859200000': { IsPaid: false } } },
};

it.each<{ when: string; membership: HeldMembership; isNeeded: boolean }>([
  { when: 'a year is unpaid', membership: yearly, isNeeded: true },
  {
    when: 'IsPaid is the text "false"',
    membership: { ...yearly, IsPaid: 'false' },
    isNeeded: true,
  },
  { when: 'a year is paid', membership: { ...yearly, IsPaid: true }, isNeeded: false },
  { when: 'it ends today', membership: { ...yearly, Validity: endOn(1) }, isNeeded: true },
  { when: 'it ended yesterday', membership: { ...yearly, Validity: endOn(0) }, isNeeded: false },
  { when: 'no month has been paid yet', membership: monthly, isNeeded: true },
  {
    when: 'the subscription has no months yet',
    membership: { ...monthly, Subscriptions: {} },
    isNeeded: true,
  },
  {
    when: 'one of the months has been paid',
    membership: {
      ...monthly,
      Subscriptions: { SubscriptionDetails: { a: { IsPaid: false }, b: { IsPaid: true } } },
    },
    isNeeded: false,
  },
  {
    when: 'there is no subscription',
    membership: { ...monthly, Subscriptions: undefined },
    isNeeded: false,
  },
  {
    when: 'the subscription was cancelled',
    membership: { ...monthly, IsCancelled: false },
    isNeeded: false,
  },
  {
    when: 'a quarter is unpaid',
    membership: { ...yearly, PaymentOptions: 'Quaterly' },
    isNeeded: false,
  },
])('a reminder is needed when $when: $isNeeded', ({ membership, isNeeded }) => {
  // With today as 1 January, `endOn(1)` is 0 days away and still valid, while `endOn(0)` is 31
  // December, -1 days away, and has ended.
  expect(membershipsToPay([membership], {}, '2027-01-01')).toEqual(isNeeded ? [membership] : []);
});

/**
 * The key `riverside` has to match the `ClubKey` of the memberships, and `adult` their `SetupKey`.
 */
const setups = {
  riverside: {
    Setup: { adult: { Name: 'Adult', IsActive: true } },
    MembershipRenewal: { a: { NoOfDays: 30, Popup: true } },
  },
};
/**
 * Day 100 of January rolls over to 10 April, so the quarter outlasts `endingSoon`. Its own `Key`
 * tells the two records apart.
 */
const quarter: HeldMembership = {
  ...yearly,
  Key: 'next',
  PaymentOptions: 'Quaterly',
  Validity: endOn(100),
};
/**
 * It is paid, so it can't be in the result itself. It ends 7 days after today, within the 30 days
 * of `setups`.
 */
const endingSoon: HeldMembership = { ...yearly, IsPaid: true, Validity: endOn(8) };

it.each<{ when: string; others: HeldMembership[]; isNeeded: boolean }>([
  { when: 'it replaces one that ends soon', others: [endingSoon], isNeeded: true },
  {
    when: 'the other one lasts for months',
    others: [{ ...endingSoon, Validity: endOn(99) }],
    isNeeded: false,
  },
  {
    when: "the one that ends soon is someone else's",
    others: [{ ...endingSoon, MemberKey: 'mia' }],
    isNeeded: false,
  },
  {
    when: 'a paid one also replaces the one that ends soon',
    others: [endingSoon, { ...endingSoon, Key: 'paid', Validity: endOn(90) }],
    isNeeded: false,
  },
])('an unpaid quarter needs a reminder when $when: $isNeeded', ({ others, isNeeded }) => {
  // The quarter comes last and is the one unpaid record, so the result is either the quarter alone
  // or empty.
  const toPay = membershipsToPay([...others, quarter], setups, '2027-01-01');
  expect(toPay).toEqual(isNeeded ? [quarter] : []);
});
