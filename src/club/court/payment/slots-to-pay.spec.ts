/*
 * Checks the sentence that a member sees once a payment for slots has arrived: "court" or "courts"
 * for sports, and "table" for the restaurant's activity.
 */
import { clubSettings } from 'club-settings';
import { slotPaymentTargets } from './slots-to-pay.ts';

const court = (CourtName: string, ActivityKey = 'tennis') => ({
  $key: CourtName,
  CourtName,
  ActivityKey,
  ParentClubkey: 'pc',
});
const slot = { StartHour: 9, StartMin: 0, EndHour: 10, EndMin: 0 };

// Two slots on the same court still read as singular, because the wording follows the different
// courts and not the number of slots.
it.each([
  { courts: [court('Court 1')], text: 'Your court is booked.' },
  { courts: [court('Court 1'), court('Court 1')], text: 'Your court is booked.' },
  { courts: [court('Court 1'), court('Court 2')], text: 'Your courts are booked.' },
  {
    courts: [court('Window 1', clubSettings.restaurantActivityKey)],
    text: 'Your table is booked.',
  },
])('confirms a payment for $courts.length slots with "$text"', ({ courts, text }) => {
  const slots = courts.map((one) => ({ slot, court: one, day: '2027-03-05' }));
  for (const { arrivedText } of slotPaymentTargets(slots, 'sam')) expect(arrivedText).toBe(text);
});
