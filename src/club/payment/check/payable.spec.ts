import type { Dues } from '../dues/dues.ts';
import { notDueReason } from './payable.ts';

const due = { IsActive: true, AmountPayStatus: 'Due', AmountDue: '12.50' } as const;

it.each<{ when: string; place?: Dues & { IsActive?: boolean }; owed?: string; why?: string }>([
  { when: 'it is due', place: due },
  { when: 'it is due at the amount that the page shows', place: due, owed: '12.5' },
  { when: 'it costs more by now', place: due, owed: '10.00', why: 'has changed price' },
  {
    when: 'it has been paid',
    place: { ...due, AmountPayStatus: 'Paid', AmountDue: '0' },
    owed: '12.50',
    why: 'has already been paid',
  },
  { when: 'it was given up', place: { ...due, IsActive: false }, why: 'is no longer booked' },
  { when: 'there is no record of it', why: 'is no longer booked' },
])('takes money for a place when $when: $why', ({ place, owed, why }) => {
  expect(notDueReason(place, place, { path: 'place', name: 'Tennis', owed })).toBe(why);
});
