/*
 * Checks how `amendedInstallments` divides a new price. Each case gives the installments, the
 * price and the amount expected for each key, worked out after payments have been deducted.
 */
import { amendedInstallments } from './installments.ts';

/**
 * An unpaid installment that is active and available, unless `changes` says otherwise.
 */
const installment = (Key: string, AmountDue: string, changes = {}) => ({
  Key,
  AmountDue,
  AmountPayStatus: 'Due' as const,
  IsActive: true,
  IsAvailable: true,
  ...changes,
});
const paid = { AmountPayStatus: 'Paid', AmountPaid: '60.00' };
/**
 * Counts as paid although the club hasn't verified it: with a price of 150.00, 60.00 paid and
 * 60.00 pending leave 30.00.
 */
const pending = { AmountPayStatus: 'Pending Verification', AmountPaid: '60.00' };

// The split keeps the old proportions, so 45.00 over 60 and 30 gives 30.00 and 15.00. A discounted
// payment counts at its full fee: 178.00 less 60.00, not 54.00, leaves 118.00, or 59.00 each.
it.each([
  {
    when: 'nothing has been paid',
    installments: [installment('a', '60'), installment('b', '30')],
    price: '45.00',
    due: { a: '30.00', b: '15.00' },
  },
  {
    when: 'it leaves an odd penny',
    installments: ['a', 'b', 'c'].map((key) => installment(key, '60.00')),
    price: '100.00',
    due: { a: '33.33', b: '33.33', c: '33.34' },
  },
  {
    when: 'one has been paid and one is pending',
    installments: [
      installment('a', '0.00', paid),
      installment('b', '0.00', pending),
      installment('c', '60.00'),
    ],
    price: '150.00',
    due: { c: '30.00' },
  },
  {
    when: 'one has been paid with a discount',
    installments: [
      installment('a', '0.00', { ...paid, AmountPaid: '54.00', TotalFeesAmount: '60.00' }),
      installment('b', '60.00'),
      installment('c', '60.00'),
    ],
    price: '178.00',
    due: { b: '59.00', c: '59.00' },
  },
  {
    when: 'one can only be paid later',
    installments: [installment('a', '60'), installment('b', '60', { IsAvailable: false })],
    price: '90.00',
    due: { a: '45.00', b: '45.00' },
  },
  {
    when: 'the club has withdrawn one',
    installments: [installment('a', '60', { IsActive: false }), installment('b', '60')],
    price: '50.00',
    due: { b: '50.00' },
  },
])('spreads a price of $price when $when', ({ installments, price, due }) => {
  const amended = amendedInstallments(installments, price);
  // Paid and withdrawn installments are missing from `due`, so the test fails if they are
  // returned.
  expect(Object.fromEntries(amended.map(({ Key, AmountDue }) => [Key, AmountDue]))).toEqual(due);
});
