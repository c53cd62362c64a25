import type { LoyaltyTransaction } from '../../services/web/nest/nest-loyalty.ts';
import { pointsRows } from './points-history.ts';

it.each([
  { type: 2, code: 102, name: 'mia hartley', says: 'Rewarded for Weekly Session to Mia Hartley' },
  { type: 1, code: 111, name: 'mia', says: 'Redeemed for Facility Booking from Mia' },
  { type: 1, code: 110, name: '', says: 'Redeemed for Loyalty Conversion ' },
  { type: 2, code: 999, name: '', says: 'Rewarded ' },
])('says "$says" for type $type, code $code and "$name"', ({ type, code, name, says }) => {
  const change = {
    UpdatedAt: '2027-03-05T09:30:00Z',
    TransactionType: type,
    typeCode: code,
    for_whom_member_name: name,
    actualAmount: 70,
  } as LoyaltyTransaction;
  const [row] = pointsRows([change]);
  expect(`${row?.about} ${row?.whose}`).toBe(says);
  expect(row).toMatchObject({ points: '70.00', isReward: type === 2 });
});
