/*
 * Checks that a recorded payment changes only its own bill, and only once the office's delay has
 * passed.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { RecordTree } from '../../database/record-tree.ts';
import { DESK_DELAY_MS, simulateBillDesk } from './bill-desk.ts';

// The fake clock has to be in place before the write below starts its timer, or advancing it would
// have no effect.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('updates the bill some time after the app has recorded its payment', () => {
  const due = { IsPaid: 'Due' };
  const database = new RecordTree({
    Billing: { pc: { club: { sam: { balls: due, shirt: due } } } },
  });
  simulateBillDesk(database);
  const PaymentInfo = { ...due, Key: 'shirt', ParentClubKey: 'pc', ClubKey: 'club' };
  // The path doesn't name the member. The bill is found by looking for the key shirt under each
  // member.
  database.merge('Bill/pc/club/shirt/shirt', { IsPaid: 'Pending Verification', PaymentInfo });
  const bills = () => database.read('Billing/pc/club/sam');
  expect(bills()).toEqual({ balls: due, shirt: due });
  vi.advanceTimersByTime(DESK_DELAY_MS);
  expect(bills()).toEqual({ balls: due, shirt: { IsPaid: 'Pending Verification' } });
});
