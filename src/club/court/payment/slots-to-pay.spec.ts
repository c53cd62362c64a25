import { clubSettings } from 'club-settings';
import { slotPaymentTargets } from './slots-to-pay.ts';

const court = (CourtName: string, ActivityKey = 'tennis') => ({
  $key: CourtName,
  CourtName,
  ActivityKey,
  ParentClubkey: 'pc',
});
const slot = { StartHour: 9, StartMin: 0, EndHour: 10, EndMin: 0 };

it.each([
  { courts: [court('Court 1')], texts: ['Your court is booked.'] },
  { courts: [court('Court 1'), court('Court 1')], texts: ['Your court is booked.'] },
  {
    courts: [court('Court 1'), court('Court 2')],
    texts: ['Court 1 is booked.', 'Court 2 is booked.'],
  },
  {
    courts: [court('Window 1', clubSettings.restaurantActivityKey)],
    texts: ['Your table is booked.'],
  },
])('confirms a payment for $courts.length slots with "$texts"', ({ courts, texts }) => {
  const slots = courts.map((one) => ({ slot, court: one, day: '2027-03-05' }));
  const targets = slotPaymentTargets(slots, 'sam');
  expect([...new Set(targets.map(({ arrivedText }) => arrivedText))]).toEqual(texts);
});
