import type { EnrolmentRow } from './enrolment-rows.ts';
import { type MonthlySubscription, monthPayments, subscriptionStatus } from './month-payments.ts';

const due = { IsActive: true, AmountPayStatus: 'Due' };
const paid = { IsActive: true, AmountPayStatus: 'Paid', TransactionNo: 'payment' };
const checked = { IsActive: true, AmountPayStatus: 'Pending Verification' };

const place = (IsSubScribed?: number | string) =>
  ({
    IsSubScribed,
    MonthlySession: [
      { Key: 'Apr-2025', PayByDate: '2025-04-5', ...due },
      { Key: 'Feb-2025', PayByDate: '2025-02-5', ...paid },
      { Key: 'Jan-2025', PayByDate: '2025-01-5', ...paid, IsActive: false },
      { Key: 'Mar-2025', PayByDate: '2025-03-5', ...checked },
    ],
  }) as EnrolmentRow;

const subscription = (IsSubScribed: number | string) =>
  ({
    IsSubScribed,
    IsActive: true,
    MonthlySession: {
      c: { MonthKey: 'Apr-2025', PayByDate: '2025-04-05', ...due },
      a: { MonthKey: 'Feb-2025', PayByDate: '2025-02-05', ...paid, TransactionDate: '2025-2-3' },
      b: { MonthKey: 'Mar-2025', PayByDate: '2025-03-05', ...checked },
      d: { MonthKey: 'May-2025', PayByDate: '2025-05-05', ...due, IsActive: false },
    },
  }) as MonthlySubscription;

it.each([
  {
    when: 'nobody has subscribed',
    held: undefined,
    months: ['Feb-2025 paid', 'Mar-2025', 'Apr-2025 to pay'],
  },
  {
    when: 'the subscription was cancelled',
    is: 2,
    held: undefined,
    months: ['Feb-2025 paid', 'Mar-2025', 'Apr-2025'],
  },
  {
    when: 'the platform holds an open one',
    held: subscription(0),
    months: ['Feb-2025 paid 03-Feb', '', 'Apr-2025 to pay'],
  },
  {
    when: 'the card is charged',
    held: subscription('1'),
    months: ['Feb-2025 paid 03-Feb', '', 'Apr-2025 scheduled'],
  },
])('plans $months when $when', ({ is, held, months }) => {
  const planned = monthPayments(place(is), held);
  expect(
    planned.map(({ name, payment, paidOn }) => [name, payment, paidOn].filter(Boolean).join(' ')),
  ).toEqual(months);
  expect(planned[0]?.month).toMatchObject({ AmountPayStatus: 'Paid', TransactionNo: 'payment' });
});

it.each([
  { is: undefined, held: undefined, status: 'Not Subscribed' },
  { is: '0', held: undefined, status: 'Not Subscribed' },
  { is: 1, held: undefined, status: '' },
  { is: 2, held: undefined, status: 'Subscription Cancelled' },
  { is: 2, held: subscription(0), status: 'Not Subscribed' },
  { is: 0, held: subscription(1), status: 'Subscription Activated' },
  { is: 0, held: { ...subscription(1), IsActive: false }, status: '' },
])('says "$status" of $is with $held.IsSubScribed', ({ is, held, status }) => {
  expect(subscriptionStatus(place(is), held)).toBe(status);
});
