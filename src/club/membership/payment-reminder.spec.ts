import { needsPaymentReminder, type PayableMembership } from './payment-reminder.ts';

/** Midnight, when the last day of a financial year begins. */
const endOn = (dayOfJanuary: number) => new Date(2027, 0, dayOfJanuary).getTime();
const yearly: PayableMembership = { IsActive: true, IsPaid: false, PaymentOptions: 'Yearly' };
const monthly: PayableMembership = {
  IsActive: true,
  IsPaid: false,
  PaymentOptions: 'Monthly',
  Subscriptions: { SubscriptionDetails: { '1803859200000': { IsPaid: false } } },
};

it.each<{ when: string; membership: PayableMembership; isNeeded: boolean }>([
  { when: 'a year is unpaid', membership: yearly, isNeeded: true },
  {
    when: 'IsPaid is the text "false"',
    membership: { ...yearly, IsPaid: 'false' },
    isNeeded: true,
  },
  { when: 'a year is paid', membership: { ...yearly, IsPaid: true }, isNeeded: false },
  { when: 'it is inactive', membership: { ...yearly, IsActive: false }, isNeeded: false },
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
  expect(needsPaymentReminder(membership, '2027-01-01')).toBe(isNeeded);
});
