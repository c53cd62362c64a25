/*
 * Builds holiday camps with dates relative to a given day, and the places that families have in
 * them. A camp's short definition becomes its stored record, and that record is converted to the
 * form that the app's booking code takes. Each place is booked with that code in a small temporary
 * database, and, if it is paid, the payment is written and settled there as well. What is then
 * found at the written paths becomes the demo data, so the order is book, pay, read.
 */
import type { CheckoutCamp } from '../../src/club/holiday-camp/basket/checkout-camp.ts';
import { familyCampPlace } from '../../src/club/holiday-camp/basket/family-camp-place.ts';
import {
  type CampParticipant,
  campParticipants,
  paysAsMember,
} from '../../src/club/holiday-camp/booking/camp-participant.ts';
import { newCampPlace } from '../../src/club/holiday-camp/booking/new-camp-place.ts';
import { activityOf, type HolidayCamp } from '../../src/club/holiday-camp/camp-record.ts';
import { type ListedCamp, listedCamp } from '../../src/club/holiday-camp/listed-camp.ts';
import { campPlacePaths } from '../../src/club/holiday-camp/member-camp.ts';
import { campPaymentRequest } from '../../src/club/holiday-camp/payment/camp-payment-request.ts';
import type { PersonKeys } from '../../src/club/member/person-record.ts';
import { requestPath } from '../../src/club/payment/request/payment-request.ts';
import { placeOwnerKeys } from '../../src/club/place/place-copies.ts';
import { withoutNullish } from '../../src/services/cloud/without-nullish.ts';
import { RecordTree } from '../database/record-tree.ts';
import { settleCamps } from '../services/payments/camp-payment.ts';
import { type DemoActivity, football, tennis } from './activities.ts';
import { coaches } from './coaches.ts';
import { daysFrom, isoDate, unpaddedDate, weekday } from './days.ts';
import { families } from './families.ts';
import { type DemoFamily, type DemoPerson, familyMembers } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { type DemoPayment, orderNumber, paymentKey } from './payments.ts';
import { combineRecords, type DemoRecords, listOf, numberedKey, type Stored } from './records.ts';
import { clubVenues } from './venues.ts';

const { parentClub, riverside, parkLane } = demoKeys;

export interface Camp {
  readonly key: string;
  readonly name: string;
  /**
   * The camp's name and address details are looked up in clubVenues by this key.
   */
  readonly venue: keyof typeof clubVenues;
  readonly activity: DemoActivity;
  readonly coach: (typeof coaches)[keyof typeof coaches];
  /**
   * Days from today to the first day, negative if the camp has started. With -1 and five days, a
   * camp runs from yesterday until three days from now.
   */
  readonly startsIn: number;
  /**
   * Consecutive days, at least one. Each has two sessions, so a camp of four days has eight.
   */
  readonly days: number;
  /** The number of places in each session. */
  readonly places: number;
  /**
   * The record gets 1 if this is left out.
   */
  readonly minSessions?: number;
  /** For members. Everyone else pays 10% more. */
  readonly prices: { readonly full: number; readonly day: number; readonly session: number };
  readonly description: string;
}

/**
 * With `satisfies`, each entry is checked as a Camp while the names stay known to the compiler, so
 * `camps` can pick out halfTerm and footballDay without a check for undefined.
 */
const offered = {
  halfTerm: {
    key: '-DemoCamp1HalfTerm00',
    name: 'Half-term Multisport',
    venue: riverside,
    activity: tennis,
    coach: coaches.ben,
    startsIn: 46,
    days: 4,
    places: 24,
    prices: { full: 120, day: 35, session: 20 },
    description:
      'Four days of tennis, badminton and games for ages 6 to 14. Book the whole camp, single days or half days.',
  },
  footballDay: {
    key: '-DemoCamp2FootballDa',
    name: 'Football Fun Day',
    venue: parkLane,
    activity: football,
    coach: coaches.tessa,
    startsIn: 15,
    days: 1,
    places: 2,
    prices: { full: 35, day: 35, session: 20 },
    description: 'Small-sided games, a mini tournament and a medal for everyone.',
  },
  tennisWeek: {
    key: '-DemoCamp3TennisWeek',
    name: 'Tennis Week',
    venue: riverside,
    activity: tennis,
    coach: coaches.ana,
    startsIn: -1,
    days: 5,
    places: 16,
    minSessions: 2,
    prices: { full: 150, day: 38, session: 22 },
    description: 'This camp has started. You can still book the remaining days.',
  },
} satisfies Record<string, Camp>;

/**
 * The order counts, because sessions are numbered through each day in turn: odd numbers are
 * mornings and even numbers are afternoons.
 */
const halves = [
  { name: 'Morning', StartTime: '09:30', EndTime: '12:30' },
  { name: 'Afternoon', StartTime: '13:00', EndTime: '16:00' },
];

/** Current and upcoming holiday camps, with their places. */
export function camps(today: Date): DemoRecords {
  const { hartley, becker, osei } = families;
  const [mia, leo] = hartley.children;
  const { halfTerm, footballDay } = offered;
  // The payment is made on the day of the booking, which `place` also sets to nine days ago. Each
  // number must be used once, since the payment's key and order number are made from it.
  const paid = (number: number) => ({ number, on: daysFrom(today, -9) });
  // In the half-term camp, sessions 1 to 4 are the first two days and 1 to 8 are all four.
  return combineRecords([
    ...Object.values<Camp>(offered).map((camp) => ({
      [`HolidayCamp/${parentClub}/${camp.key}`]: campRecord(camp, today),
    })),
    place(halfTerm, hartley, mia, [1, 2, 3, 4], today, paid(31)),
    // Unpaid, so it is in the basket, with the discount for a second child.
    place(halfTerm, hartley, leo, [1, 2], today),
    place(halfTerm, becker, becker.children[0], [1, 2, 3, 4, 5, 6, 7, 8], today, paid(32)),
    // The morning is full, and the afternoon has one place left.
    place(footballDay, becker, becker.children[0], [1, 2], today),
    place(footballDay, osei, osei.children[0], [1], today, paid(33)),
  ]);
}

/**
 * Used both for the stored camp and, through campOf, for booking places in it. It depends on
 * nothing but its arguments, so both get the same dates and prices. Prices are strings with two
 * decimals: a member's day at 38 becomes '38.00', and '41.80' for everyone else.
 */
export function campRecord(camp: Camp, today: Date) {
  const { venue, activity, coach, prices } = camp;
  const { ClubName, FirstLineAddress, PostCode } = clubVenues[venue];
  // Payment is due seven days before this. For the half-term camp that is 39 days from now, but
  // for Tennis Week it was eight days ago.
  const start = daysFrom(today, camp.startsIn);
  // The start is the first of these dates, so a camp of four days that starts in 46 days ends in
  // 49. With no days, the list would be empty and there would be no end date to read.
  const dates = Array.from({ length: camp.days }, (_, day) => daysFrom(start, day));
  return {
    CampName: camp.name,
    CampType: camp.days === 1 ? '501' : '502',
    StartDate: isoDate(start),
    EndDate: isoDate(dates.at(-1)!),
    PayByDate: isoDate(daysFrom(start, -7)),
    Days: dates.map(weekday).join(),
    DurationPerDay: '6:30',
    AgeGroup: '6-14',
    Description: camp.description,
    ImageUrl: '/assets/demo-club/holiday-camps.svg',
    ParentClubKey: parentClub,
    ClubKey: venue,
    ClubName,
    VenueKey: venue,
    VenueType: 'Club',
    VenueName: ClubName,
    VenueAddress: FirstLineAddress,
    VenuePostCode: PostCode,
    FullAmountForMember: prices.full.toFixed(2),
    FullAmountForNonMember: (prices.full * 1.1).toFixed(2),
    PerDayAmountForMember: prices.day.toFixed(2),
    PerDayAmountForNonMember: (prices.day * 1.1).toFixed(2),
    SquadSize: camp.places,
    IsrestrictedSquadSize: true,
    MinSessionBooking: camp.minSessions ?? 1,
    IsAllowCashPayment: true,
    AllowChildCare: true,
    IsActive: true,
    IsEnable: true,
    IsAllowMemberEnrollment: true,
    IsAllowEarlyDropAndLatePickUp: false,
    IsMultiSports: true,
    IsPromotionPushFlag: false,
    EarlyDropFees: '0.00',
    LatePickUpFees: '0.00',
    Instruction: 'Bring a packed lunch, a drink and trainers.',
    MemberAllowmentText: '',
    Moderator: '',
    Activity: { [activity.key]: { ActivityKey: activity.key, ActivityName: activity.name } },
    Coach: {
      [coach.key]: { CoachKey: coach.key, CoachName: `${coach.firstName} ${coach.lastName}` },
    },
    Session: listOf(
      'CampDay',
      dates.flatMap((date) =>
        halves.map(({ name, ...times }) => ({
          SessionName: name,
          SessionDate: unpaddedDate(date),
          Day: weekday(date),
          ...times,
          Duration: '180',
          AmountForMember: prices.session.toFixed(2),
          AmountForNonMember: (prices.session * 1.1).toFixed(2),
          IsActive: true,
        })),
      ),
    ),
    Discounts: discounts,
  } satisfies Stored<HolidayCamp>;
}

/** Numbers start at 1. */
export function campSessionKey(number: number): string {
  // This has to match the key that the session gets in the camp's list, hence the same 'CampDay'.
  // With two sessions a day, number 3 is the morning of the second day.
  return numberedKey('CampDay', number);
}

/** Every camp has all seven kinds of discount, in this order. */
const discounts = listOf(
  'CampDiscount',
  [
    { DiscountName: 'One-off' },
    { DiscountName: 'Early payment', PercentageValue: '5', IsActive: true },
    { DiscountName: 'Sibling', PercentageValue: '10', IsActive: true },
    { DiscountName: 'Full course' },
    { DiscountName: 'Member' },
    { DiscountName: 'Several days' },
    { DiscountName: 'Many days' },
  ].map((discount, index) => ({
    DiscountCode: String(3000 + index),
    AbsoluteValue: '',
    PercentageValue: '',
    NoofSessions: '',
    IsActive: false,
    IsEnable: true,
    IsApplyToAll: false,
    ...discount,
  })),
);

/** A place in some of a camp's sessions, counted from 1. It is due unless there is a payment. */
function place(
  offer: Camp,
  family: DemoFamily,
  { key: memberKey }: DemoPerson,
  sessions: readonly number[],
  today: Date,
  payment?: Pick<DemoPayment, 'number' | 'on'>,
): DemoRecords {
  const camp = campOf(offer, today);
  const member = personKeysOf(family);
  const members = familyMembers(family, today);
  // The person must belong to the given family. The `!` only satisfies the compiler, so a key from
  // another family would pass undefined on to the next step.
  const familyMember = members.find(({ key }) => key === memberKey)!;
  const [person] = campParticipants([familyMember], member) as [CampParticipant];
  const sessionKeys = sessions.map(campSessionKey);
  // The booking code returns two copies of the place, one for the session side and one for the
  // member. Both are written below.
  const copies = newCampPlace({ camp, person, sessionKeys }, daysFrom(today, -9).getTime());
  const paths = campPlacePaths(camp.$key, placeOwnerKeys({ MemberKey: memberKey }, member));
  // Each place has its own database, so bookings can't affect each other here. Both copies must be
  // in it before the payment, because settling works on this database.
  const database = new RecordTree(null);
  database.write(paths.session, withoutNullish(copies.session));
  database.write(paths.member, withoutNullish(copies.member));
  const written = [paths.session, paths.member];
  if (payment) {
    // Payment needs the place in the form used at checkout, which is made from the member's copy
    // with the camp's key as its $key.
    const due = familyCampPlace({ ...copies.member, $key: camp.$key }, familyMember, member);
    // The lists of discounts are emptied, but AmountDue stays as it is in `due`, and that is the
    // amount paid.
    const toPay = { ...due, IsEnable: paysAsMember(person), Discounts: [], DiscountDetails: [] };
    written.push(payByCard(database, toPay, member, payment));
  }
  // Reading comes last so that the copies include whatever settling the payment has changed in
  // them. A paid place gives three records and an unpaid one gives two.
  return Object.fromEntries(written.map((path) => [path, database.read(path)]));
}

/** Pays for the place as the app and the platform do. Returns the payment's path. */
function payByCard(
  database: RecordTree,
  place: CheckoutCamp,
  member: PersonKeys,
  { number, on }: Pick<DemoPayment, 'number' | 'on'>,
): string {
  // There is no extra charge, so the same amount serves as total and subtotal.
  const amount = `${place.AmountDue}`;
  const header = {
    PaymentMode: 'Online',
    PaymentCardType: 'UK Debit',
    ExtraCharge: '0.00',
    TotalAmount: amount,
    SubTotalAmount: amount,
    OrderNo: orderNumber(on, number),
  } as const;
  // For this request, today is the day of the payment and not the day for which the demo data is
  // built.
  const context = {
    member,
    activityKey: activityOf(place),
    today: isoDate(on),
    // A fixed key is enough because the request pays for a single place. With several, they would
    // all get the same key.
    newKey: () => numberedKey('PaidItem', 1),
  };
  // The key comes after the spread so that it wins over any key in the app's request. It has to be
  // set before requestPath is called with this object.
  const request = { ...campPaymentRequest(header, [place], context), key: paymentKey(number) };
  database.write(requestPath(request), withoutNullish(request.record));
  // The request is written first, so it is already in the database when the payment is settled.
  settleCamps(database, request, isoDate(on));
  return requestPath(request);
}

/** The camp in the format that the app's pages pass on. */
export function campOf(offer: Camp, today: Date): ListedCamp {
  // A stored record doesn't contain its own key, which is part of its path, so the key is added
  // here for the app's code.
  const record = { ...campRecord(offer, today), $key: offer.key };
  return listedCamp(record, clubVenues[offer.venue], '');
}

/**
 * Families of the kinds Club and Nonmember both count as 'member' and have their place as the club
 * key. For School and Holiday Camp the club key is left empty.
 */
function personKeysOf({ kind, place, adult }: DemoFamily): PersonKeys {
  const kinds = { School: 'school member', 'Holiday Camp': 'holiday-camp member' } as const;
  const isOfClub = kind === 'Club' || kind === 'Nonmember';
  return {
    kind: isOfClub ? 'member' : kinds[kind],
    parentClubKey: parentClub,
    clubKey: isOfClub ? place : '',
    memberKey: adult.key,
  };
}
