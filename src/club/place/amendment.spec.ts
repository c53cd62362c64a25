import { firstError } from '../../services/forms/checks.ts';
import { amendmentChecks, payableAmount } from './amendment.ts';
import type { BookedPlace } from './booked-place.ts';

const same = 'You are trying to update same amount.';

it.each([
  { when: 'all is well', amount: '12.50', reason: '101', fault: undefined },
  { when: 'it is free from now on', amount: '0.00', reason: '101', fault: undefined },
  { when: 'it is what is due already', amount: '8.00', reason: '101', fault: undefined },
  { when: 'it is the fee', amount: '10.00', reason: '101', fault: same },
  { when: 'the fee has no reason', amount: '10.00', reason: '', fault: 'Please select a reason.' },
  { when: 'there is none', amount: '', reason: '101', fault: 'Please enter an amount.' },
  { when: 'it is below zero', amount: '-5.00', reason: '101', fault: 'Please enter an amount.' },
])('refuses an amount with "$fault" when $when', async ({ amount, reason, fault }) => {
  const place = { SessionFee: 10, AmountDue: '8.00' } as BookedPlace;
  const found = await firstError(amendmentChecks(place, { amount, reason }));
  expect(found?.message).toBe(fault);
});

it('takes the whole of the installments for the fee', async () => {
  const place = { FullInstallmentAmount: '180.00' } as BookedPlace;
  expect(payableAmount(place)).toBe('180.00');
  const checks = amendmentChecks(place, { amount: '180.00', reason: '105' });
  expect((await firstError(checks))?.message).toBe(same);
});
