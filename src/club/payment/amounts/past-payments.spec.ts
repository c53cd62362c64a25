/*
 * Checks the rows that `pastPayments` builds from paid sessions: their order, the split of monthly
 * sessions into months, and the discount worked out from fee and payment. The fixtures are one
 * ordinary session and a builder for paid months, which the tests vary by spreading.
 */
import { pastPayments } from './past-payments.ts';

const single = {
  FirstName: 'Mia',
  LastName: 'Hartley',
  SessionName: 'Junior Tennis',
  CoachName: 'Ben Okoro',
  Days: 'Mon',
  StartTime: '18:00',
  Term: 'Spring',
  PaidBy: 'Online',
  ClubKey: 'riverside',
  TransactionDate: '2024-03-05',
  TotalFeesAmount: '50',
  AmountPaid: '50',
};
/**
 * The fee of 32.00 and the payment of 30.00 give every month a discount of 2.00.
 */
const month = (MonthPaidFor: string, TransactionDate: string) => ({
  MonthPaidFor,
  TransactionDate,
  MonthNeedtoPay: `for ${MonthPaidFor}`,
  PaidBy: 'Cash',
  Days: 'Wed',
  StartTime: '17:00',
  TotalFeesAmount: '32.00',
  AmountPaid: '30.00',
});

// The monthly session has no date of its own, so its latest month, 2024-02-01, places it between 5
// March and 20 January. Its January row still precedes February, because months aren't sorted.
it('lists one payment per session, or one per month for monthly sessions, newest first', () => {
  const MonthsPaidFor = [month('Jan', '2024-01-02'), month('Feb', '2024-02-01')];
  const monthly = { ...single, isMonthlySes: true, TransactionDate: undefined, MonthsPaidFor };
  const older = { ...single, TransactionDate: '2024-01-20' };
  const rows = pastPayments([older, monthly, single]);
  expect(
    rows.map(({ date, month, when, term, discount }) => [date, month, when, term, discount]),
  ).toEqual([
    ['05-Mar-24', undefined, 'Mon - 18:00hrs', 'Spring', undefined],
    ['02-Jan-24', 'Jan', 'for Jan Wed - 17:00hrs', 'Monthly', '2.00'],
    ['01-Feb-24', 'Feb', 'for Feb Wed - 17:00hrs', 'Monthly', '2.00'],
    ['20-Jan-24', undefined, 'Mon - 18:00hrs', 'Spring', undefined],
  ]);
});

// Sorting compares dates as text, so a number has to be converted first.
it('copes with a payment whose date is a number', () => {
  const odd = {
    ...single,
    TransactionDate: new Date(2024, 2, 5, 12).getTime() as unknown as string,
  };
  const rows = pastPayments([{ ...odd, MonthsPaidFor: null }, single]);
  expect(rows.map(({ date }) => date)).toEqual(['05-Mar-24', '05-Mar-24']);
});

// The discount is the fee minus the payment: 50 - 51.5 gives -1.50. "50" and "50.00" are equal as
// numbers, so no discount is shown.
it.each([
  { fee: '50', paid: '45', amount: '45.00', discount: '5.00' },
  { fee: '50', paid: '50.00', amount: '50.00', discount: undefined },
  { fee: '50', paid: '51.5', amount: '51.50', discount: '-1.50' },
])('shows a discount of $discount if $paid of $fee is paid', ({ fee, paid, amount, discount }) => {
  const [row] = pastPayments([{ ...single, TotalFeesAmount: fee, AmountPaid: paid }]);
  expect([row?.amount, row?.discount]).toEqual([amount, discount]);
});
