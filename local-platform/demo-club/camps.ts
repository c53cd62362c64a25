import { football, tennis, type Activity } from './activities.ts';
import { coaches } from './coaches.ts';
import { daysFrom, dayText, monthName, shortDay, weekday } from './days.ts';
import { families } from './families.ts';
import type { Family, Person } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { participant } from './participant.ts';
import { outcome, paymentRequest, settled, type Payment } from './payments.ts';
import { listOf, together, type DemoRecords } from './records.ts';
import { clubVenues } from './venues.ts';

const { parentClub, riverside, parkLane } = demoKeys;

interface Camp {
  readonly key: string;
  readonly name: string;
  readonly venue: keyof typeof clubVenues;
  readonly activity: Activity;
  readonly coach: (typeof coaches)[keyof typeof coaches];
  readonly startsIn: number;
  readonly days: number;
  readonly fullPrice: string;
  readonly description: string;
}

const offered = {
  halfTerm: {
    key: '-DemoCamp1HalfTerm00',
    name: 'Half-term Multisport',
    venue: riverside,
    activity: tennis,
    coach: coaches.ben,
    startsIn: 46,
    days: 4,
    fullPrice: '120.00',
    description: 'Four days of tennis, badminton and games for children from 6 to 14.',
  },
  footballDay: {
    key: '-DemoCamp2FootballDa',
    name: 'Football Fun Day',
    venue: parkLane,
    activity: football,
    coach: coaches.tessa,
    startsIn: 15,
    days: 1,
    fullPrice: '35.00',
    description: 'A small tournament, lunch and a medal for everybody.',
  },
} satisfies Record<string, Camp>;

/** The holiday camps ahead, and who has a place. */
export function camps(today: Date): DemoRecords {
  const { hartley, becker } = families;
  const paid = (number: number, amount: string): Payment => {
    return { number, by: 'Online', on: daysFrom(today, -9), amount };
  };
  return together([
    ...Object.values(offered).map((camp) => ({
      [`HolidayCamp/${parentClub}/${camp.key}`]: {
        ...campFields(camp, today),
        Session: sessionsOf(camp, today),
        Discounts: discounts,
      },
    })),
    place(offered.halfTerm, hartley, hartley.children[0], today, paid(31, '120.00')),
    place(offered.halfTerm, becker, becker.children[0], today, paid(32, '120.00')),
    // Waits in the basket.
    place(offered.footballDay, becker, becker.children[0], today),
  ]);
}

/** What a place copies from its camp. */
function campFields(camp: Camp, today: Date) {
  const { venue, activity, coach, fullPrice } = camp;
  const { ClubName, FirstLineAddress, PostCode } = clubVenues[venue];
  const start = daysFrom(today, camp.startsIn);
  return {
    CampName: camp.name,
    CampType: camp.days === 1 ? '501' : '502',
    StartDate: dayText(start),
    EndDate: dayText(daysFrom(start, camp.days - 1)),
    PayByDate: dayText(daysFrom(start, -7)),
    Days: Object.values(sessionsOf(camp, today))
      .map(({ Day }) => Day)
      .join(','),
    DurationPerDay: '6',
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
    FullAmountForMember: fullPrice,
    FullAmountForNonMember: fullPrice,
    PerDayAmountForMember: dayPrice,
    PerDayAmountForNonMember: dayPrice,
    SquadSize: 24,
    IsrestrictedSquadSize: true,
    MinSessionBooking: 1,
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
    Instruction: 'Bring lunch, a drink and trainers.',
    MemberAllowmentText: '',
    Moderator: '',
    Activity: { [activity.key]: { ActivityKey: activity.key, ActivityName: activity.name } },
    Coach: {
      [coach.key]: { CoachKey: coach.key, CoachName: `${coach.firstName} ${coach.lastName}` },
    },
  };
}

const dayPrice = '35.00';

function sessionsOf({ startsIn, days }: Camp, today: Date) {
  const dates = Array.from({ length: days }, (_, day) => daysFrom(today, startsIn + day));
  return listOf(
    'CampDay',
    dates.map((date, place) => ({
      SessionName: `Day ${place + 1}`,
      SessionDate: shortDay(date),
      Day: weekday(date),
      StartTime: '09:30',
      EndTime: '15:30',
      Duration: '360',
      AmountForMember: dayPrice,
      AmountForNonMember: dayPrice,
      IsActive: true,
    })),
  );
}

/** Every camp names all seven kinds of discount, in this order. */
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
  ].map((discount, place) => ({
    DiscountCode: String(3000 + place),
    AbsoluteValue: '',
    PercentageValue: '',
    NoofSessions: '',
    IsActive: false,
    IsEnable: true,
    IsApplyToAll: false,
    ...discount,
  })),
);

/** A place for all days of a camp. */
function place(
  camp: Camp,
  family: Family,
  person: Person,
  today: Date,
  payment?: Payment,
): DemoRecords {
  const { copy, path } = participant(family, person, today);
  const state = payment ? settled(payment) : { AmountPayStatus: 'Due' };
  const dues = {
    AmountDue: camp.fullPrice,
    AmountToShow: camp.fullPrice,
    TotalFeesAmount: camp.fullPrice,
    AmountPaid: '0.00',
    ...state,
    ...(payment && {
      Transaction: {
        [settled(payment).TransactionNo]: {
          TransactionNo: settled(payment).TransactionNo,
          TransactionDate: dayText(payment.on),
        },
      },
    }),
  };
  const sessions = Object.entries(sessionsOf(camp, today));
  const noted = daysFrom(today, -9).getTime();
  return {
    [`HolidayCamp/${parentClub}/${camp.key}/Member/${person.key}`]: {
      ...copy,
      ...dues,
      Session: Object.fromEntries(
        sessions.map(([key, { SessionName, IsActive }]) => [
          key,
          { SessionName, IsActive, AmountPayStatus: state.AmountPayStatus },
        ]),
      ),
    },
    [`${path}/HolidayCamp/${camp.key}`]: {
      Key: camp.key,
      ...campFields(camp, today),
      ...dues,
      CreationDate: noted,
      UpdatedDate: noted,
      Session: Object.fromEntries(
        sessions.map(([key, session], day) => [
          key,
          { ...session, SessionDate: campDay(daysFrom(today, camp.startsIn + day)), ...state },
        ]),
      ),
    },
    ...(payment &&
      paymentRequest('HolidayCamp', payment, {
        CampDetails: listOf('PaidItem', [
          {
            CampKey: camp.key,
            CampName: camp.name,
            CampFee: payment.amount,
            CampPaidAmount: payment.amount,
            AmountPaid: payment.amount,
            ActivityKey: camp.activity.key,
            ParentClubKey: parentClub,
            ClubKey: camp.venue,
            MemberKey: copy.Key,
            ParentMemberKey: copy.ParentKey,
            MemberClubKey: copy.ClubKey,
            PaymentDate: dayText(payment.on),
            ...outcome(payment),
          },
        ]),
      })),
  };
}

/** 5-Aug-2027 */
function campDay(date: Date): string {
  return `${date.getDate()}-${monthName(date)}-${date.getFullYear()}`;
}
