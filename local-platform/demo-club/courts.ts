/*
 * Builds the court data of the demo club: courts, booking rules, prices, the juniors' recurring
 * bookings and single bookings around today. The table of venues drives it all: courts runs
 * courtsOfVenue on each entry and merges the results with a few settings for guests and members.
 * Courts are stored twice, once in the venue's list and once with their booked slots, and both
 * copies come from the same record. Bookings follow from remainders of the court's position and
 * the day number, not from chance, so the same date gives the same pattern.
 */
import { type BookingSetup, bookingSetupsPath } from '../../src/club/court/booking-setup.ts';
import { newBooking } from '../../src/club/court/booking/new-booking.ts';
import { type Court, courtsPath } from '../../src/club/court/court-record.ts';
import { dayKey } from '../../src/club/court/day-key.ts';
import {
  type RecurringBooking,
  recurringBookingsPath,
} from '../../src/club/court/recurring-bookings.ts';
import {
  bookedCourtPath,
  type BookedMember,
  type BookedSlot,
} from '../../src/club/court/slots/booked-slots.ts';
import { personPath } from '../../src/club/member/person-record.ts';
import { type CourtPrices, courtPricesPath } from '../services/courts/court-records.ts';
import { guestPricePath } from '../services/courts/fees.ts';
import { badminton, type DemoActivity, tennis } from './activities.ts';
import { daysFrom, isoDate } from './days.ts';
import { families } from './families.ts';
import { demoKeys } from './keys.ts';
import { combineRecords, type DemoRecords, listOf, numberedKey } from './records.ts';
import { clubVenues } from './venues.ts';

const { parentClub, riverside, parkLane, daniel, helen } = demoKeys;

interface DemoCourt {
  readonly key: string;
  readonly name: string;
  readonly surface: string;
  readonly isIndoor?: boolean;
  /** What members pay for a slot, by day and in the evening. Without prices, the court is free. */
  readonly prices?: readonly [byDay: number, inTheEvening: number];
  /**
   * Opening time as HH:MM, 08:00 if left out. It sets the start of the first slot as well as the
   * opening hours in the record.
   */
  readonly opens?: string;
}

/**
 * One activity at one venue. A venue with two activities has two entries, each with its own setup
 * and courts.
 */
interface CourtsOfVenue {
  readonly activity: DemoActivity;
  readonly venue: typeof riverside | typeof parkLane;
  readonly setup: BookingSetup;
  readonly courts: readonly DemoCourt[];
}

/**
 * Member prices by day and in the evening, in the order that DemoCourt expects.
 */
const outdoor = [9, 12] as const;
const indoor = [14, 17] as const;

/**
 * The extra fields are spread last, so they replace the defaults. A court that says nothing about
 * prices gets the outdoor ones. To make a court free, pass prices: undefined explicitly, as the
 * Mini Court does. Numbers must differ across venues too, because the price path is built from the
 * court's key alone.
 */
function court(number: number, name: string, surface: string, more: Partial<DemoCourt> = {}) {
  return { key: numberedKey('Court', number), name, surface, prices: outdoor, ...more };
}

/**
 * The base rules. The other entries in the table spread this object and then override single
 * fields, so a change here reaches them unless they replace that field.
 */
const setup = {
  IsActive: true,
  DefaultCalenderDate: 0,
  CourtDuration: 60,
  MaxBookinginaDay: 2,
  MaximumNumberofHoursInAdvance: 8,
  AdvanceBookingAllowed: 14,
  AdvanceBookingGold: 21,
  IsAllowNonMember: true,
  MemberCancellationAllowedHours: 24,
  AllowBacsPayment: true,
  AllowCashPayment: true,
  AllowSplit: true,
  ShowMemberSearch: true,
  IsAllowGuest: true,
  FreeCourtText: 'Free',
  FloodLightMemberFees: 3,
  FloodLightNonMemberFees: 5,
  PaymentOptionForFloodLight: 'Online',
  disclaimer: {
    IsActive: true,
    Header: 'Before you play',
    Description:
      '<p>Please wear non-marking court shoes. The floodlights go off five minutes after your slot ends, so collect your balls in good time.</p><p>Leave the court as you’d like to find it: sweep the clay, close the gate and take your bottles home. <b>Thank you.</b></p>',
  },
} satisfies BookingSetup;

/**
 * The position in this list numbers the booking setup's key, so add new entries at the end to keep
 * the existing keys.
 */
const venues: readonly CourtsOfVenue[] = [
  {
    activity: tennis,
    venue: riverside,
    setup,
    courts: [
      court(1, 'Court 1', 'Hardcourt'),
      court(2, 'Court 2', 'Hardcourt'),
      court(3, 'Court 3', 'Clay', { prices: [11, 14] }),
      court(4, 'Court 4', 'Clay', { prices: [11, 14] }),
      court(5, 'Court 5', 'Grass'),
      court(6, 'Court 6', 'Grass'),
      court(7, 'Court 7', 'Artificial Grass'),
      court(8, 'Hall 1', 'Carpet', { isIndoor: true, prices: indoor }),
      court(9, 'Hall 2', 'Carpet', { isIndoor: true, prices: indoor }),
      court(10, 'Hall 3', 'Carpet', { isIndoor: true, prices: indoor }),
      court(11, 'Show Court', 'Hardcourt', { prices: [14, 18] }),
      court(12, 'Mini Court', 'Hardcourt', { prices: undefined }),
    ],
  },
  {
    activity: badminton,
    venue: riverside,
    setup: { ...setup, CourtDuration: 45, disclaimer: {}, IsAllowGuest: false },
    // They open at different times, so that their slots don't line up.
    courts: [
      court(21, 'Badminton 1', 'Others', { isIndoor: true, prices: [6, 8] }),
      court(22, 'Badminton 2', 'Others', { isIndoor: true, prices: [6, 8], opens: '09:15' }),
    ],
  },
  {
    activity: tennis,
    venue: parkLane,
    setup: { ...setup, IsAllowNonMember: false, DefaultCalenderDate: 1, ShowMemberSearch: false },
    courts: [court(31, 'The Court', 'Tarmac', { prices: [7, 8] })],
  },
];

/** The courts with their prices and bookings. */
export function courts(today: Date): DemoRecords {
  // The extra paths write single fields of two members' records, not whole records.
  return combineRecords([
    ...venues.map((one) => courtsOfVenue(one, today)),
    {
      [guestPricePath(parentClub, tennis.key)]: 5,
      // Daniel can't book until his membership is paid.
      [`${memberPath(daniel, riverside)}/AllowCourtBooking`]: 0,
      [`${memberPath(helen, parkLane)}/IsGoldMember`]: 1,
    },
  ]);
}

function memberPath(memberKey: string, clubKey: string): string {
  return personPath({ kind: 'member', parentClubKey: parentClub, clubKey, memberKey });
}

/**
 * Needs the very object from the venues table. A copy wouldn't be found by indexOf, and its setup
 * would get number 0.
 */
function courtsOfVenue(venueCourts: CourtsOfVenue, today: Date): DemoRecords {
  const { activity, venue, setup, courts } = venueCourts;
  const keys = { ParentClubKey: parentClub, ClubKey: venue, ActivityKey: activity.key };
  const setupKey = numberedKey('Booking', venues.indexOf(venueCourts) + 1);
  // Built once and reused for the booked courts below, so that the two copies of a court agree.
  const records = Object.fromEntries(courts.map((one) => [one.key, courtRecord(one, venueCourts)]));
  return {
    [courtsPath(keys)]: records,
    [`${bookingSetupsPath(keys)}/${setupKey}`]: { ...setup, ClubKey: venue },
    [recurringBookingsPath(keys)]: listOf('Recurring', recurring(courts, today)),
    ...Object.fromEntries(
      courts.flatMap((one) => (one.prices ? [[courtPricesPath(one.key), prices(one.prices)]] : [])),
    ),
    ...Object.fromEntries(
      courts.map((one, number) => {
        // Always found, because records was built from this same list of courts.
        const record = records[one.key]!;
        const booked = bookings(one, number, Number(setup.CourtDuration), today);
        // The key is added just to work out the path. The stored record doesn't contain it.
        return [bookedCourtPath({ ...record, $key: one.key }), { ...record, SlotsTime: booked }];
      }),
    ),
  };
}

/**
 * Floodlights exist on outdoor courts that cost something: Court 1 has them, while the halls and
 * the free Mini Court don't.
 */
function courtRecord(one: DemoCourt, { activity, venue }: CourtsOfVenue): Court {
  // Days, StartTime and EndTime are comma-separated lists that match by position, so they need the
  // same length. Badminton 2 gets 09:15 seven times.
  const week = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];
  return {
    CourtName: one.name,
    IsActive: true,
    Surface: one.surface,
    CourtType: one.isIndoor ? 'Indoor' : 'Outdoor',
    FloodLight: one.isIndoor || !one.prices ? 'No' : 'Yes',
    ParentClubkey: parentClub,
    ClubKey: venue,
    ClubName: clubVenues[venue].ClubName,
    ActivityKey: activity.key,
    ActivityName: activity.name,
    Days: week.join(),
    StartTime: week.map(() => one.opens ?? '08:00').join(),
    EndTime: week.map(() => '22:00').join(),
  };
}

/** Non-members pay a third more. */
function prices([byDay, inTheEvening]: NonNullable<DemoCourt['prices']>) {
  // Times are repeated once per day, in step with Days. The price for others is rounded to a whole
  // number: 9 gives 12, 11 gives 15 (from 14.67) and 7 gives 9 (from 9.33).
  const band = (days: readonly string[], from: string, until: string, member: number) => ({
    Days: days,
    startTime: days.map(() => from).join(),
    endTime: days.map(() => until).join(),
    member,
    others: Math.round((member * 4) / 3),
  });
  // Weekdays change price at 17:00, whereas weekends cost the evening price all day. Together the
  // three bands cover 08:00 to 22:00 on all seven days, without overlap.
  const workdays = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri'];
  return listOf('CourtPrice', [
    band(workdays, '08:00', '17:00', byDay),
    band(workdays, '17:00', '22:00', inTheEvening),
    band(['Sat', 'Sun'], '08:00', '22:00', inTheEvening),
  ] satisfies CourtPrices[]);
}

/** Juniors have a venue's first two courts on weekday afternoons, except for one free hour. */
function recurring(courts: readonly DemoCourt[], today: Date): RecurringBooking[] {
  // The season runs from 60 days ago to 120 days ahead, so today is well inside it. The free hour
  // is three days from now.
  const [dayOff, from, until] = [3, -60, 120].map((days) => isoDate(daysFrom(today, days)));
  // Venues with one or two courts get no recurring bookings, since these would take up every
  // court. Of the entries above, just tennis at Riverside qualifies, with Court 1 and Court 2.
  return courts.slice(0, courts.length > 2 ? 2 : 0).map((one) => ({
    CourtKey: one.key,
    IsActive: true,
    BookingDays: 'Mon,Tue,Wed,Thu,Fri',
    StartDate: from!,
    EndDate: until!,
    StartTime: '16:00',
    EndTime: '18:00',
    BookingFor: 'Juniors',
    Slots: {
      [dayOff!]: {
        RecurringSlots: listOf('DayOff', [
          { StartHour: 16, StartMin: '00', EndHour: 17, EndMin: '00', IsEnable: true },
        ]),
      },
    },
  }));
}

const { adult } = families.hartley;
/**
 * Unlike the people below, he has a member key, which ties his bookings to his member record.
 */
const samHartley: BookedMember = {
  MemberKey: adult.key,
  FirstName: adult.firstName,
  LastName: adult.lastName,
};

/** People who booked at the club's desk. These bookings have no member key. */
export const bookers: readonly BookedMember[] = [
  { MemberKey: '', FirstName: 'Lena', LastName: 'Moss' },
  { MemberKey: '', FirstName: 'Tomasz', LastName: 'Wilk' },
  { MemberKey: '', FirstName: 'Ada', LastName: 'Finch' },
  { MemberKey: '', FirstName: 'Omar', LastName: 'Reid' },
];

/** Two bookings a day on each court. Some of the second ones belong to the main demo parent. */
function bookings(court: DemoCourt, index: number, minutes: number, today: Date) {
  // The counter is shared by the slot keys and the keys that newBooking asks for, so none repeats
  // within a court.
  let made = 0;
  // The last two characters of the court's key keep the keys of different courts apart.
  const nextKey = () => numberedKey(`Slot${court.key.slice(-2)}`, ++made);
  const [hour, minute] = (court.opens ?? '08:00').split(':').map(Number);
  // Numbers 0 to 23 stand for the days from ten days ago to 13 days ahead.
  const days = Array.from({ length: 24 }, (_, number) => number);
  return Object.fromEntries(
    days.map((number) => {
      const day = daysFrom(today, number - 10);
      // On the first court this holds for numbers 0, 7, 14 and 21, which are 10 and 3 days ago and
      // 4 and 11 days ahead. On the second court, each falls one day later.
      const isSams = index < 2 && number % 7 === index;
      // The first slot is in 0 to 6 and the second in 7 to 11, so the two never collide. For index
      // 2 and number 10, they are 20 % 7 = 6 and 7 + 16 % 5 = 8. With hourly slots from 08:00,
      // that means 14:00 and 16:00.
      const booked = [(index * 5 + number) % 7, 7 + ((index * 3 + number) % 5)].map(
        (slot, second) => {
          // Slots count from the court's own opening time. Slot 3 of 45 minutes on a court that
          // opens at 09:15 starts at 555 + 135 = 690, which is 11:30.
          const from = hour! * 60 + minute! + slot * minutes;
          const by = isSams && second ? samHartley : bookers[(index + number + second) % 4]!;
          const record = slotAt(from, minutes, court.prices?.[0] ?? 0);
          return [nextKey(), newBooking(record, [by], nextKey, daysFrom(day, -3).getTime())];
        },
      );
      // A day's two bookings sit under Slots, below the key made from the date.
      return [dayKey(isoDate(day)), { Slots: Object.fromEntries(booked) }];
    }),
  );
}

/** `from` is in minutes after midnight. */
export function slotAt(from: number, minutes: number, Price: number): BookedSlot {
  // Hours are numbers, but minutes are text with two digits. From 690 for 45 minutes gives 11 and
  // '30' until 12 and '15'. Hours don't wrap at midnight: an end at 1440 would be hour 24.
  const until = from + minutes;
  const minuteText = (time: number) => String(time % 60).padStart(2, '0');
  return {
    StartHour: Math.floor(from / 60),
    StartMin: minuteText(from),
    EndHour: Math.floor(until / 60),
    EndMin: minuteText(until),
    Price,
  };
}
