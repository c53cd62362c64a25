/*
 * Checks how a day's opening hours are divided into slots and how prices, bookings and recurring
 * bookings then change those slots. Most tests build a plan with one court, override the part they
 * concern and pass it to `slotsOfDay`, or to `daysOfSlots` for a run of days. A fixed clock goes
 * in with the plan, so those results don't depend on when the tests run. Expectations mix numbers
 * and text on purpose, because minutes below 10 are text and stored records use both.
 */
import type { WithKey } from '../../../services/cloud/database.ts';
import type { Court } from '../court-record.ts';
import { dayKey } from '../day-key.ts';
import type { RecurringBooking } from '../recurring-bookings.ts';
import { timeText } from '../slot-times.ts';
import { type BookingsByDay, bookingsOfSlot } from './booked-slots.ts';
import { courtSlots, daysOfSlots, type SlotPlan, slotsOfDay, tableSlots } from './day-slots.ts';
import { pricesByTime, pricesByWeekday, weekdayPrices } from './slot-prices.ts';

const friday = '2027-03-05';
/**
 * In the phone's time zone, where month 2 is March. Since it's the day before `friday`, no Friday
 * slot is dropped for an hour that has passed.
 */
const thursday = new Date(2027, 2, 4, 14, 59);

/**
 * `changes` come last, so a `court` among them replaces the one built from `hours`. Hours without
 * a dash leave `EndTime` undefined, which has to count as closed.
 */
function plan(changes: Partial<SlotPlan> = {}, hours = '9:00-12:00'): SlotPlan {
  const [StartTime, EndTime] = hours.split('-');
  return {
    kind: courtSlots,
    court: { $key: 'one', Days: 'Fri', StartTime, EndTime } as WithKey<Court>,
    minutes: 60,
    priceOf: () => 9,
    bookings: null,
    recurring: [],
    ...changes,
  };
}

/**
 * The `kind` argument replaces the plan's own, so rows without one are tested as courts.
 */
const times = (of: SlotPlan, kind = courtSlots) =>
  slotsOfDay({ ...of, kind }, friday, thursday).map(timeText);

// The number of slots is rounded up: 90 open minutes in slots of 60 give two, the last ending 30
// minutes after closing. For tables, an end hour above 24 wraps, so 25:00 becomes 1:00, but
// exactly 24:00 stays.
it.each([
  { hours: '9:00-10:30', minutes: 60, slots: ['9:00 - 10:00', '10:00 - 11:00'] },
  { hours: '09:05-10:00', minutes: 45, slots: ['9:05 - 9:50', '9:50 - 10:35'] },
  { hours: '22:00-24:00', minutes: 90, slots: ['22:00 - 23:30', '23:30 - 25:00'] },
  { hours: '22:00-24:00', minutes: 90, kind: tableSlots, slots: ['22:00 - 23:30', '23:30 - 1:00'] },
  { hours: '22:00-24:00', minutes: 120, kind: tableSlots, slots: ['22:00 - 24:00'] },
  { hours: '00:00-12:00', minutes: 60, slots: [] },
  { hours: '00:30-12:00', minutes: 60, slots: [] },
  { hours: '18:00-00:00', minutes: 60, slots: [] },
  { hours: '18:00-02:00', minutes: 60, slots: [] },
  { hours: '18:00-24:30', minutes: 60, slots: [] },
  { hours: '9:00', minutes: 60, slots: [] },
  { hours: '9:00-10:00', minutes: 0, slots: [] },
  { hours: '9:00-10:00', minutes: NaN, slots: [] },
])('divides $hours by $minutes minutes into $slots', ({ hours, minutes, kind, slots }) => {
  expect(times(plan({ minutes }, hours), kind)).toEqual(slots);
});

it('lists the days from today, with slots that started in the current hour', () => {
  // Days and hours are paired by position: Friday has 9:00 to 10:00 and Thursday 13:00 to 17:00.
  // At 14:59 the filter keeps hours from 14 on, so Thursday has six of its eight half-hour slots,
  // even the one that ended at 14:30.
  const court = {
    ...plan().court,
    Days: 'Fri,Thu',
    StartTime: '9:00,13:00',
    EndTime: '10:00,17:00',
  };
  const days = daysOfSlots(plan({ court, minutes: 30 }), '3', thursday);
  expect(days.map(({ label, Day, Slots }) => [label, Day, Slots.length])).toEqual([
    ['Today', 'Thu', 6],
    ['Tomorrow', 'Fri', 2],
    ['6 Mar', 'Sat', 0],
  ]);
  expect(days[1]).toMatchObject({ Date: '5 Mar', CreatedDate: new Date(2027, 2, 5, 12).getTime() });
  // An exact comparison, so it would fail if the internal `from` and `until` stayed in the slot.
  expect(days[1]!.Slots[0]).toEqual({
    StartHour: 9,
    StartMin: '00',
    EndHour: 9,
    EndMin: 30,
    Price: 9,
    IsBooked: false,
    IsActive: true,
    IsEnable: true,
  });
  // A missing count becomes NaN and then 0 days.
  expect(daysOfSlots(plan(), undefined)).toEqual([]);
});

it('prices a slot by its start, using the last band that includes it', () => {
  // Friday is second in the list, so its band runs from 10:00 to 12:00. The slot at 11:00 is in
  // both bands and takes the later one's 14. The slot at 12:00 costs 0, because a band's end is
  // exclusive.
  const band = { Days: ['Thu', 'Fri'], startTime: '08:00,10:00', endTime: '24:00,12:00' };
  const bands = [
    { ...band, price: '11.50' },
    { Days: 'Fri', startTime: '11:00', endTime: '11:30', price: '£14' },
  ];
  const priced = slotsOfDay(plan({ priceOf: pricesByTime(bands) }, '9:00-13:00'), friday, thursday);
  expect(priced.map(({ Price }) => Price)).toEqual([0, '11.50', 14, 0]);
});

it('prices tables by weekday, differently for members and others', () => {
  // The last band doesn't count, because its `IsActive` is a boolean and not the text "True". A
  // decimal comma is read as a point, and a price without a number becomes 0.
  const bands = [
    { Days: 'Fri', IsActive: 'True', CostForMemberBetweenDuration: '9' },
    {
      Days: 'Thu,Fri',
      IsActive: 'True',
      CostForMemberBetweenDuration: '12,50',
      CostForNonMemberBetweenDuration: 'call us',
    },
    { Days: 'Fri', IsActive: true, CostForMemberBetweenDuration: 99 },
  ];
  const price = (isMember: boolean) => {
    const priceOf = pricesByWeekday(weekdayPrices(bands, isMember));
    return slotsOfDay(plan({ priceOf, kind: tableSlots }), friday, thursday)[0]!.Price;
  };
  expect([price(true), price(false)]).toEqual([12.5, 0]);
});

describe('a booking', () => {
  // The start hour is text and the end minute a number, unlike in the calculated slot, yet both
  // must match as the same time.
  const booking = {
    SlotInfo: { x: { StartHour: '10', StartMin: '00', EndHour: 11, EndMin: 0, IsEnable: false } },
    Member: { a: { MemberKey: 'sam', FirstName: 'Sam', LastName: 'Hartley' } },
  };
  const on = (day: number, changes: object = {}): BookingsByDay => ({
    [day]: { Slots: { b: { ...booking, ...changes } } },
  });
  const names = (bookings: BookingsByDay) =>
    slotsOfDay(plan({ bookings }), friday, thursday).map(({ MemberName }) => MemberName);

  // A booking counts under either key of its day, whatever the kind of slot, but the year must
  // match too.
  it.each([
    { when: 'stored under noon', bookings: on(dayKey(friday)), name: 'Sam H' },
    { when: 'stored under midnight', bookings: on(dayKey(friday, 'midnight')), name: 'Sam H' },
    { when: 'from a year earlier', bookings: on(dayKey('2026-03-05')), name: undefined },
    {
      when: "without the booker's name",
      bookings: on(dayKey(friday), { BookedMemberKey: 'mia' }),
      name: 'N/A ',
    },
    {
      when: 'whose slot is free again',
      bookings: on(dayKey(friday), { SlotInfo: { x: { ...booking.SlotInfo.x, IsEnable: true } } }),
      name: undefined,
    },
  ])('$when shows $name', ({ bookings, name }) => {
    expect(names(bookings)).toEqual([undefined, name, undefined]);
  });

  const [sam, mia] = [{ MemberKey: 'sam' }, { MemberKey: 'mia' }];
  // `BookedMemberKey` decides if it's filled. Otherwise the first member in the record does,
  // skipping empty entries. The booking is still found when neither gives a key.
  it.each([
    { fields: { BookedMemberKey: 'mia', Member: { a: sam, b: mia } }, booker: 'mia' },
    { fields: { BookedMemberKey: 'mia', Member: undefined }, booker: 'mia' },
    { fields: { BookedMemberKey: '', Member: { a: sam, b: mia } }, booker: 'sam' },
    { fields: { Member: [null, sam, mia] }, booker: 'sam' },
    { fields: { Member: 'Sam' }, booker: undefined },
  ])('with $fields belongs to $booker', ({ fields, booker }) => {
    const [booked] = bookingsOfSlot(on(dayKey(friday), fields), friday, booking.SlotInfo.x);
    expect(booked!.BookedMemberKey).toBe(booker);
  });
});

describe('a recurring booking', () => {
  // Starts and ends on the same Friday, so both dates must be inclusive.
  const juniors = {
    $key: 'juniors',
    CourtKey: 'one',
    BookingDays: 'Tue,Fri',
    StartDate: '2027-03-05',
    EndDate: '2027-03-05',
    StartTime: '10:00',
    EndTime: '11:30',
    BookingFor: 'Juniors',
  } satisfies WithKey<RecurringBooking>;
  const ten = { StartHour: 10, StartMin: 0, EndHour: 11, EndMin: '00' };
  // An entry for one day, which for courts replaces the usual times: 11:00 becomes free in both
  // cases, and 10:00 stays taken only if `IsEnable` is false.
  const single = (IsEnable: boolean) => ({
    Slots: { [friday]: { RecurringSlots: { own: { ...ten, IsEnable } } } },
  });

  it.each([
    { when: 'ends in the middle of a slot', changes: {}, free: ['9', '12'] },
    {
      when: 'is on another weekday',
      changes: { BookingDays: 'Tue' },
      free: ['9', '10', '11', '12'],
    },
    { when: 'has ended', changes: { EndDate: '2027-03-04' }, free: ['9', '10', '11', '12'] },
    { when: 'has an exception for one slot', changes: single(false), free: ['9', '11', '12'] },
    { when: 'is cancelled on that day', changes: single(true), free: ['9', '10', '11', '12'] },
    {
      when: 'is for a table, without exceptions,',
      changes: single(true),
      kind: tableSlots,
      free: ['9', '12'],
    },
  ])('that $when leaves $free free', ({ changes, kind = courtSlots, free }) => {
    const recurring = [{ ...juniors, ...changes }];
    const slots = slotsOfDay(plan({ recurring, kind }, '9:00-13:00'), friday, thursday);
    expect(slots.filter(({ IsEnable }) => IsEnable).map((slot) => `${slot.StartHour}`)).toEqual(
      free,
    );
  });

  it('that ends at midnight also takes the slot that ends later', () => {
    // The second slot runs from 23:30 to 1:00, so its end hour is below its start hour. It must
    // still overlap 23:45 to 24:00, while the first ends at 23:30 and stays free.
    const recurring = [{ ...juniors, StartTime: '23:45', EndTime: '24:00' }];
    const late = plan({ recurring, kind: tableSlots, minutes: 90 }, '22:00-24:00');
    expect(slotsOfDay(late, friday, thursday).map(({ IsEnable }) => IsEnable)).toEqual([
      true,
      false,
    ]);
  });
});
