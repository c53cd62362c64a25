import { bookingRules, type BookingSetup } from '../booking-setup.ts';
import { floodlightFees } from './held-slot-fees.ts';

const setup: BookingSetup = {
  PaymentOptionForFloodLight: 'Online',
  FloodLightMemberFees: 2.2,
  FloodLightNonMemberFees: '3',
};

it.each([
  { when: 'the platform says so', answered: '4.5', costs: 4.5 },
  { when: 'a member books three slots by the rules of the club', answered: 0, costs: 6.6 },
  { when: 'somebody else does', answered: undefined, isMember: false, costs: 9 },
  { when: 'the court has no lights', FloodLight: 'No', costs: 0 },
  {
    when: 'they are paid at the club',
    changes: { PaymentOptionForFloodLight: 'OFFLINE' },
    costs: 0,
  },
  { when: 'nobody says how', changes: { PaymentOptionForFloodLight: undefined }, costs: 0 },
])('lights cost $costs when $when', ({ answered, isMember = true, costs, ...other }) => {
  const rules = bookingRules({ ...setup, ...other.changes });
  const court = { FloodLight: other.FloodLight ?? 'Yes' };
  expect(floodlightFees(answered, court, 3, { rules, isMember })).toBe(costs);
});
