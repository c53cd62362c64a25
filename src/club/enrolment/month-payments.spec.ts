/*
 * Checks which months of a monthly place are listed, with which payment state, and how the status
 * of the subscription reads. The two builders offer similar months in the two shapes that the code
 * accepts, an array with Key and a record with MonthKey.
 */
import type { EnrolmentRow } from './enrolment-rows.ts';
import { type MonthlySubscription, monthPayments, subscriptionStatus } from './month-payments.ts';

const due = { IsActive: true, AmountPayStatus: 'Due' };
const paid = { IsActive: true, AmountPayStatus: 'Paid', TransactionNo: 'payment' };
const pending = { IsActive: true, AmountPayStatus: 'Pending Verification' };

/**
 * The months are out of order and January is inactive, so the expected list shows both the sorting
 * by PayByDate and the filter.
 */
const place = (IsSubScribed?: number | string) =>
  ({
    IsSubScribed,
    MonthlySession: [
      { Key: 'Apr-2025', PayByDate: '2025-04-5', ...due },
      { Key: 'Feb-2025', PayByDate: '2025-02-5', ...paid },
      { Key: 'Jan-2025', PayByDate: '2025-01-5', ...paid, IsActive: false },
      { Key: 'Mar-2025', PayByDate: '2025-03-5', ...pending },
    ],
  }) as EnrolmentRow;

/**
 * Takes text as well as numbers, since '1' must count as subscribed. The date '2025-2-3' has no
 * padding and is expected as '03-Feb'.
 */
const subscriptionWith = (IsSubScribed: number | string) =>
  ({
    IsSubScribed,
    IsActive: true,
    MonthlySession: {
      c: { MonthKey: 'Apr-2025', PayByDate: '2025-04-05', ...due },
      a: { MonthKey: 'Feb-2025', PayByDate: '2025-02-05', ...paid, TransactionDate: '2025-2-3' },
      b: { MonthKey: 'Mar-2025', PayByDate: '2025-03-05', ...pending },
      d: { MonthKey: 'May-2025', PayByDate: '2025-05-05', ...due, IsActive: false },
    },
  }) as MonthlySubscription;

it.each([
  {
    when: 'the member has no subscription',
    subscription: undefined,
    months: ['Feb-2025 paid', 'Mar-2025', 'Apr-2025 to pay'],
  },
  {
    when: 'the subscription was cancelled',
    IsSubScribed: 2,
    subscription: undefined,
    months: ['Feb-2025 paid', 'Mar-2025', 'Apr-2025'],
  },
  {
    when: 'the subscription has not started',
    subscription: subscriptionWith(0),
    months: ['Feb-2025 paid 03-Feb', '', 'Apr-2025 to pay'],
  },
  {
    when: 'the subscription is active',
    subscription: subscriptionWith('1'),
    months: ['Feb-2025 paid 03-Feb', '', 'Apr-2025 scheduled'],
  },
])('lists $months when $when', ({ IsSubScribed, subscription, months }) => {
  const payments = monthPayments(place(IsSubScribed), subscription);
  // Leaves out empty parts, so a pending month of a subscription, which has no name, becomes an
  // empty text.
  expect(
    payments.map(({ name, payment, paidOn }) => [name, payment, paidOn].filter(Boolean).join(' ')),
  ).toEqual(months);
  expect(payments[0]?.month).toMatchObject({ AmountPayStatus: 'Paid', TransactionNo: 'payment' });
});

// A subscription takes precedence over the place: with 2 on the place and 0 on the platform, the
// status is 'Not Subscribed', not cancelled.
it.each([
  { IsSubScribed: undefined, subscription: undefined, status: 'Not Subscribed' },
  { IsSubScribed: '0', subscription: undefined, status: 'Not Subscribed' },
  { IsSubScribed: 1, subscription: undefined, status: '' },
  { IsSubScribed: 2, subscription: undefined, status: 'Subscription Cancelled' },
  { IsSubScribed: 2, subscription: subscriptionWith(0), status: 'Not Subscribed' },
  { IsSubScribed: 0, subscription: subscriptionWith(1), status: 'Subscription Activated' },
  { IsSubScribed: 0, subscription: { ...subscriptionWith(1), IsActive: false }, status: '' },
])(
  'shows "$status" for IsSubScribed $IsSubScribed, and $subscription.IsSubScribed on the platform',
  ({ IsSubScribed, subscription, status }) => {
    expect(subscriptionStatus(place(IsSubScribed), subscription)).toBe(status);
  },
);
