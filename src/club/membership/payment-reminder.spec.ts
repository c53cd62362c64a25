import { needsPaymentReminder, type PayableMembership } from './payment-reminder.ts';

const yearly: PayableMembership = { IsActive: true, IsPaid: false, PaymentOptions: 'Yearly' };
const monthly: PayableMembership = {
  IsActive: true,
  IsPaid: false,
  PaymentOptions: 'Monthly',
  Subscriptions: { SubscriptionDetails: { '1803859200000': { IsPaid: false } } },
};

it.each<{ when: string; membership: PayableMembership; asks: boolean }>([
  { when: 'a year is unpaid', membership: yearly, asks: true },
  { when: 'a service wrote "false"', membership: { ...yearly, IsPaid: 'false' }, asks: true },
  { when: 'a year is paid', membership: { ...yearly, IsPaid: true }, asks: false },
  { when: 'an unpaid year is over', membership: { ...yearly, IsActive: false }, asks: false },
  { when: 'no month is paid yet', membership: monthly, asks: true },
  {
    when: 'the subscription has no months yet',
    membership: { ...monthly, Subscriptions: {} },
    asks: true,
  },
  {
    when: 'one of the months is paid',
    membership: {
      ...monthly,
      Subscriptions: { SubscriptionDetails: { a: { IsPaid: false }, b: { IsPaid: true } } },
    },
    asks: false,
  },
  {
    when: 'there is no subscription',
    membership: { ...monthly, Subscriptions: undefined },
    asks: false,
  },
  {
    when: 'the subscription was cancelled',
    membership: { ...monthly, IsCancelled: false },
    asks: false,
  },
  {
    when: 'a quarter is unpaid',
    membership: { ...yearly, PaymentOptions: 'Quaterly' },
    asks: false,
  },
])('asks for payment: $asks, when $when', ({ membership, asks }) => {
  expect(needsPaymentReminder(membership)).toBe(asks);
});
