/*
 * Tests which new amounts and reasons pass, judged by the message of the first check that fails.
 */
import { firstError } from '../../services/forms/checks.ts';
import { amendmentChecks, payableAmount } from './amendment.ts';
import type { BookedPlace } from './booked-place.ts';

const same = 'You are trying to update same amount.';

// Each row starts from a fee of 10 with 8.00 due. The new amount is compared with the fee, so
// 10.00 is refused and 8.00 passes. The row without a reason also enters 10.00, which shows that
// the reason is checked first.
it.each([
  {
    when: 'the amount and the reason are valid',
    amount: '12.50',
    reason: '101',
    message: undefined,
  },
  { when: 'the new amount is zero', amount: '0.00', reason: '101', message: undefined },
  { when: 'the amount due stays the same', amount: '8.00', reason: '101', message: undefined },
  { when: 'the amount equals the session fee', amount: '10.00', reason: '101', message: same },
  {
    when: 'the reason is missing',
    amount: '10.00',
    reason: '',
    message: 'Please select a reason.',
  },
  { when: 'the amount is missing', amount: '', reason: '101', message: 'Please enter an amount.' },
  {
    when: 'the amount is negative',
    amount: '-5.00',
    reason: '101',
    message: 'Please enter an amount.',
  },
])('checks the new amount when $when: $message', async ({ amount, reason, message }) => {
  // The cast allows a place with just the fields that these checks read.
  const place = { SessionFee: 10, AmountDue: '8.00' } as BookedPlace;
  const error = await firstError(amendmentChecks(place, { amount, reason }, '£'));
  expect(error?.message).toBe(message);
});

it('uses the total of the installments if there is no session fee', async () => {
  // With neither `AmountDue` nor `SessionFee`, both functions have to fall back to the
  // installments' total.
  const place = { FullInstallmentAmount: '180.00' } as BookedPlace;
  expect(payableAmount(place)).toBe('180.00');
  const checks = amendmentChecks(place, { amount: '180.00', reason: '105' }, '£');
  expect((await firstError(checks))?.message).toBe(same);
});

it('refuses less than the full price of the paid installments', async () => {
  // The price and the amount paid differ, so the test shows which one sets the limit: 59.99 is
  // refused although it exceeds the 54.00 paid.
  const paid = { AmountPayStatus: 'Paid', AmountPaid: '54.00', TotalFeesAmount: '60.00' } as const;
  const place: Partial<BookedPlace> = {
    FullInstallmentAmount: '180.00',
    Installment: [{ Key: 'a', ...paid }],
  };
  const errorFor = async (amount: string) => {
    const checks = amendmentChecks(place as BookedPlace, { amount, reason: '105' }, '£');
    return (await firstError(checks))?.message;
  };
  expect(await errorFor('59.99')).toBe(
    "Installments worth £60.00 have already been paid. The amount can't be lower.",
  );
  // The limit itself is allowed.
  expect(await errorFor('60.00')).toBeUndefined();
});
