/*
 * Builds the records of a restaurant whose tables are stored as courts, so that they can use the
 * club's court booking. A fixed list of tables becomes court records, and these are saved twice:
 * plain under the courts' path, and with two weeks of bookings under a path for each table. The
 * booking rules, the deposit and a weekly quiz night go beside them. All paths come from the app's
 * own path functions. A table's position in the list decides its key, its booking times and who
 * books it.
 */
import { type BookingSetup, bookingSetupsPath } from '../../src/club/court/booking-setup.ts';
import { newBooking } from '../../src/club/court/booking/new-booking.ts';
import { type Court, courtsPath } from '../../src/club/court/court-record.ts';
import { dayKey } from '../../src/club/court/day-key.ts';
import {
  type RecurringBooking,
  recurringBookingsPath,
} from '../../src/club/court/recurring-bookings.ts';
import { bookedCourtPath } from '../../src/club/court/slots/booked-slots.ts';
import { type PriceBand, priceBandsPath } from '../../src/club/court/slots/slot-prices.ts';
import { restaurant } from './activities.ts';
import { bookers, slotAt } from './courts.ts';
import { daysFrom, isoDate } from './days.ts';
import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf, numberedKey } from './records.ts';
import { clubVenues } from './venues.ts';

const { parentClub, riverside } = demoKeys;
const activity = { ParentClubKey: parentClub, ClubKey: riverside, ActivityKey: restaurant.key };

/**
 * The order matters. The position gives the key, and quizNight refers to the fifth row, the Long
 * Table, by its number. A row added above it would move the quiz to another table and shift the
 * bookings of the tables below.
 */
const tables: readonly [name: string, seats: number, floor: string][] = [
  ['Window 1', 2, 'Ground'],
  ['Window 2', 2, 'Ground'],
  ['Fireplace', 4, 'Ground'],
  ['Kitchen', 4, 'Ground'],
  ['Long Table', 10, 'Ground'],
  ['Balcony 1', 2, 'First'],
  ['Balcony 2', 4, 'First'],
  ['Corner', 5, 'First'],
  ['Trophy Room', 8, 'First'],
];

/** Minutes for each booking. */
const BOOKING_MINUTES = 90;
/**
 * Minutes after midnight, so 720 is 12:00. It has to agree with the StartTime in tableRecord.
 */
const OPENS = 12 * 60;

const setup = {
  ClubKey: riverside,
  IsActive: true,
  CourtDuration: BOOKING_MINUTES,
  MaxBookinginaDay: 3,
  // Bookings of courts count towards this limit, too.
  MaximumNumberofHoursInAdvance: 15,
  AdvanceBookingAllowed: 14,
  IsAllowNonMember: true,
  MemberCancellationAllowedHours: 4,
  AllowBacsPayment: true,
  AllowCashPayment: true,
  FreeCourtText: 'Free',
  disclaimer: {
    IsActive: true,
    Header: 'Before you come',
    Description:
      '<p>We’ll hold your table for 15 minutes. When you book, please tell us about any <b>allergies</b> and if you need a high chair.</p>',
  },
  Image: listOf('Picture', [
    { Type: 1, URL: '/assets/demo-club/restaurant.svg' },
    { Type: 1, URL: '/assets/demo-club/restaurant-terrace.svg' },
    { Type: 2, URL: '/assets/demo-club/restaurant-ground-floor.svg' },
    { Type: 2, URL: '/assets/demo-club/restaurant-first-floor.svg' },
    { Type: 3, URL: '/assets/demo-club/restaurant-terrace.svg' },
  ]),
} satisfies BookingSetup;

/**
 * From Friday to Sunday, a table needs a deposit, which comes off the bill. On other days, tables
 * are free.
 */
const price = {
  ClubKey: riverside,
  Days: 'Fri,Sat,Sun',
  IsActive: 'True',
  CostForMemberBetweenDuration: 5,
  CostForNonMemberBetweenDuration: 8,
} satisfies PriceBand;

/** The restaurant's tables on two floors, with their bookings. */
export function restaurantTables(today: Date): DemoRecords {
  // Made once and used twice below, so the plain court and its copy with bookings have the same
  // key and fields.
  const records = Object.fromEntries(
    tables.map((table, index) => [numberedKey('Table', index + 1), tableRecord(table)]),
  );
  return {
    [courtsPath(activity)]: records,
    [bookingSetupsPath(activity)]: listOf('TableBooking', [setup]),
    [priceBandsPath(activity)]: listOf('TablePrice', [price]),
    [recurringBookingsPath(activity)]: listOf('TableSeries', [quizNight(today)]),
    ...Object.fromEntries(
      Object.entries(records).map(([$key, record], index) => [
        bookedCourtPath({ ...record, $key }),
        { ...record, SlotsTime: bookings(index, today) },
      ]),
    ),
  };
}

function tableRecord([CourtName, Capcity, Floor]: (typeof tables)[number]): Court {
  // Days, StartTime and EndTime are parallel lists joined by commas: the third time belongs to the
  // third day. Mapping over the same week keeps them at seven entries each.
  const week = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];
  return {
    CourtName,
    Capcity,
    Floor,
    IsActive: true,
    ParentClubkey: parentClub,
    ClubKey: riverside,
    ClubName: clubVenues[riverside].ClubName,
    ActivityKey: restaurant.key,
    ActivityName: restaurant.name,
    Days: week.join(),
    StartTime: week.map(() => '12:00').join(),
    EndTime: week.map(() => '22:30').join(),
  };
}

function quizNight(today: Date): RecurringBooking {
  // The series began 60 days ago and runs for another 120, so it is under way whatever today is.
  return {
    CourtKey: numberedKey('Table', 5),
    IsActive: true,
    BookingDays: 'Thu',
    StartDate: isoDate(daysFrom(today, -60)),
    EndDate: isoDate(daysFrom(today, 120)),
    StartTime: '19:00',
    EndTime: '22:00',
    BookingFor: 'Quiz Night',
  };
}

/** One booking a day for each table, at different times. */
function bookings(table: number, today: Date) {
  // Shared by all days of one table, so its keys don't repeat. The table's number is part of the
  // name and keeps the tables apart: the first key for index 0 is "-DemoTableSlot1" followed by
  // "00001".
  let made = 0;
  const nextKey = () => numberedKey(`TableSlot${table + 1}`, ++made);
  const days = Array.from({ length: 14 }, (_, number) => number);
  return Object.fromEntries(
    days.map((number) => {
      const day = daysFrom(today, number);
      // The remainder is 0 to 6, which gives seven starts from 12:00 to 21:00. The last one ends
      // at 22:30, just when the table closes. For table 0 on day 4, 8 % 7 is 1, so the booking
      // starts at 13:30. Steps of 2 pass through all seven starts in a week.
      const slot = slotAt(
        OPENS + ((table * 3 + number * 2) % 7) * BOOKING_MINUTES,
        BOOKING_MINUTES,
        0,
      );
      // The remainder keeps the index inside the list, so neighbouring tables take the next booker
      // in turn. The list must not be empty.
      const by = bookers[(table + number) % bookers.length]!;
      const booking = newBooking(slot, [by], nextKey, daysFrom(day, -2).getTime());
      return [dayKey(isoDate(day)), { Slots: { [nextKey()]: booking } }];
    }),
  );
}
