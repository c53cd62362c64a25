/*
 * Checks when floodlights cost the platform's price, the club's own price or nothing.
 */
import { bookingRules, type BookingSetup } from '../booking-setup.ts';
import { floodlightFees } from './held-slot-fees.ts';

const setup: BookingSetup = {
  PaymentOptionForFloodLight: 'Online',
  FloodLightMemberFees: 2.2,
  FloodLightNonMemberFees: '3',
};

// The platform's 4.5 is for the whole booking and isn't multiplied by the three slots. The club's
// fee is for each slot: 3 × 2.2 = 6.6 for members and 3 × 3 = 9 for others. A platform price of 0
// counts as none, just like undefined.
it.each([
  { when: 'the platform has a price', platformFees: '4.5', costs: 4.5 },
  { when: "a member pays the club's own price", platformFees: 0, costs: 6.6 },
  { when: 'a non-member pays it', platformFees: undefined, isMember: false, costs: 9 },
  { when: 'the court has no lights', FloodLight: 'No', costs: 0 },
  {
    when: 'they are paid at the club',
    changes: { PaymentOptionForFloodLight: 'OFFLINE' },
    costs: 0,
  },
  {
    when: 'the club has not set how they are paid',
    changes: { PaymentOptionForFloodLight: undefined },
    costs: 0,
  },
])(
  'floodlights for three slots cost $costs if $when',
  ({ platformFees, isMember = true, costs, ...other }) => {
    const rules = bookingRules({ ...setup, ...other.changes });
    const court = { FloodLight: other.FloodLight ?? 'Yes' };
    // `toBe` needs exactly 6.6, which adding 2.2 three times as plain numbers would miss.
    expect(floodlightFees(platformFees, court, 3, { rules, isMember })).toBe(costs);
  },
);
