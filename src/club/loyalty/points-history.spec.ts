/*
 * Checks the wording, points and direction of single rows in a member's points history.
 */
import type { LoyaltyTransaction } from '../../services/web/nest/nest-loyalty.ts';
import { pointsRows } from './points-history.ts';

// The two texts are joined with a space, so a row without a name ends in one. Code 999 has no
// known type, which leaves out the "for" part.
it.each([
  { type: 2, code: 102, name: 'mia hartley', text: 'Rewarded for Weekly Session to Mia Hartley' },
  { type: 1, code: 111, name: 'mia', text: 'Redeemed for Facility Booking from Mia' },
  { type: 1, code: 110, name: '', text: 'Redeemed for Loyalty Conversion ' },
  { type: 2, code: 999, name: '', text: 'Rewarded ' },
])('shows "$text" for type $type, code $code and "$name"', ({ type, code, name, text }) => {
  const transaction = {
    UpdatedAt: '2027-03-05T09:30:00Z',
    TransactionType: type,
    typeCode: code,
    for_whom_member_name: name,
    actualAmount: 70,
  } as LoyaltyTransaction;
  // If no row came back, the text would read "undefined undefined" and the test would fail.
  const [row] = pointsRows([transaction]);
  expect(`${row?.about} ${row?.otherMember}`).toBe(text);
  expect(row).toMatchObject({ points: '70.00', isReward: type === 2 });
});
