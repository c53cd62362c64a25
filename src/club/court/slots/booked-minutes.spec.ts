/*
 * Checks how many minutes a member would have with one more slot, on its day and in total, for
 * courts and for tables.
 */
import { minutesOfCourts, minutesOfTables } from './booked-minutes.ts';
import { dayKey } from '../day-key.ts';

const [friday, saturday] = ['2027-03-05', '2027-03-06'].map((day) => dayKey(day)) as [
  number,
  number,
];
/**
 * The Friday booking is stored under midnight, unlike the key of the wanted slot, yet both must
 * count as the same day.
 */
const booked = {
  totalBookingTimeInMin: '150',
  slots: [
    { slotsKey: `${dayKey('2027-03-05', 'midnight')}`, duration: '60' },
    { slotsKey: saturday, duration: 90 },
  ],
};

// With both days held, Friday has (1 + 1) * 60 + 60 = 180 minutes, and the total is (2 + 1) * 60 +
// 150 = 330.
it.each([
  { when: 'nothing is booked or held', heldDays: [], all: undefined, onDay: 60, inAll: 60 },
  { when: 'other courts are booked', heldDays: [], all: booked, onDay: 120, inAll: 210 },
  { when: 'slots are held', heldDays: [friday, saturday], all: booked, onDay: 180, inAll: 330 },
  {
    when: 'the service lists no bookings',
    heldDays: [],
    all: { totalBookingTimeInMin: 150 },
    onDay: 60,
    inAll: 60,
  },
])(
  'with a new slot on Friday, counts $onDay minutes that day and $inAll in total if $when',
  ({ heldDays, all, onDay, inAll }) => {
    expect(minutesOfCourts({ day: friday, heldDays, minutes: 60 }, all)).toEqual({
      onDay,
      inAll,
    });
  },
);

it("counts all held tables for the daily limit, and today's bookings of the table", () => {
  const today = { totalBookingTimeInMin: 45, slots: [] };
  const wanted = { heldDays: [friday, saturday], minutes: 60 };
  // Three slots of 60 minutes make 180, plus 45 for today and 150 in total.
  expect(minutesOfTables(wanted, booked, today)).toEqual({ onDay: 225, inAll: 330 });
});
