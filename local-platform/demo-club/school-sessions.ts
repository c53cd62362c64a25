/*
 * Builds four school sessions and the places that children have in them. Each session starts as a
 * short description, which sessionRecord expands to the stored format with dates counted from
 * today. For a place, the same record passes through the app's own booking functions, so the saved
 * copies have the shape that a real booking gives. A payment, where there is one, adds its fields
 * to every copy and brings a payment request of its own. All the parts are merged into one set of
 * records by path.
 */
import type { PersonKeys } from '../../src/club/member/person-record.ts';
import { newPlacePaths, newSchoolPlace } from '../../src/club/school/new-school-place.ts';
import { offeredSchoolSession } from '../../src/club/school/offered-sessions.ts';
import { schoolPaymentItem } from '../../src/club/school/payment/school-payment-request.ts';
import { schoolPlaceToPay } from '../../src/club/school/payment/school-place-to-pay.ts';
import type { SchoolSession } from '../../src/club/school/school-session-record.ts';
import { withoutNullish } from '../../src/services/cloud/without-nullish.ts';
import { categories, type Category, categoryNames } from './activities.ts';
import { coaches, type DemoCoach } from './coaches.ts';
import { daysFrom, isoDate, unpaddedDate } from './days.ts';
import { families } from './families.ts';
import { type DemoFamily, type DemoPerson, familyMembers } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { type DemoPayment, outcome, paidFields, paymentRequest } from './payments.ts';
import { combineRecords, type DemoRecords, listOf } from './records.ts';
import { schools } from './venues.ts';

const { parentClub, riverside, parkLane, oakfield, stBrides, currentTerm } = demoKeys;

/**
 * The details that differ between sessions. Fee, places and minutes are strings because they go
 * into the record unchanged.
 */
interface DemoSchoolSession {
  readonly key: string;
  readonly name: string;
  readonly school: keyof typeof schools;
  readonly venue: string;
  readonly coach: DemoCoach;
  readonly category: Category;
  readonly when: readonly [day: string, time: string, minutes: string];
  readonly fee: string;
  readonly places: string;
  readonly comments: string;
  /** Days from today to the last session. */
  readonly endsIn: number;
}

/**
 * With endsIn at 69, this session began 7 days ago and payment is due in 12 days.
 */
const tennis: DemoSchoolSession = {
  key: '-DemoSchoolSes1Tenni',
  name: 'After-school Tennis',
  school: oakfield,
  venue: riverside,
  coach: coaches.ben,
  category: categories.juniorTennis,
  when: ['Tue', '15:30', '60'],
  fee: '65.00',
  places: '12',
  comments: 'We meet at the playground gate.',
  endsIn: 69,
};
/** Full, with two children. */
const badminton: DemoSchoolSession = {
  key: '-DemoSchoolSes2Badmi',
  name: 'Breakfast Badminton',
  school: oakfield,
  venue: riverside,
  coach: coaches.ana,
  category: categories.juniorBadminton,
  when: ['Wed', '07:45', '45'],
  fee: '48.00',
  places: '2',
  comments: 'Followed by cereal and fruit.',
  endsIn: 69,
};
/**
 * Nobody has a place in this one, and its comment is empty.
 */
const football: DemoSchoolSession = {
  key: '-DemoSchoolSes3Footb',
  name: 'Lunchtime Football',
  school: stBrides,
  venue: parkLane,
  coach: coaches.tessa,
  category: categories.juniorFootball,
  when: ['Fri', '12:15', '45'],
  fee: '40.00',
  places: '16',
  comments: '',
  endsIn: 69,
};
/**
 * The spread comes first, so that the new key and end replace those of this term. Counting from
 * -14, the session ran from 90 to 14 days ago.
 */
const tennisLastTerm: DemoSchoolSession = {
  ...tennis,
  key: '-DemoSchoolSes0Tenni',
  endsIn: -14,
};

/** Sessions in two of the three schools, with places that are paid, pending or due. */
export function schoolSessions(today: Date): DemoRecords {
  const { hartley, osei } = families;
  // Children are picked by position, so the order in the family's list decides who Mia and Leo are
  // here.
  const [mia, leo] = hartley.children;
  const [kofi] = osei.children;
  // Takes the amount from the session's fee, so that the two can't drift apart. The numbers in use
  // here, 21 to 23, don't overlap with 1 to 15 in the other enrolments.
  const paid = (
    number: number,
    by: DemoPayment['by'],
    { fee: amount }: DemoSchoolSession,
  ): DemoPayment => {
    return { number, by, on: daysFrom(today, -5), amount };
  };
  // On equal paths, the later record would replace the earlier one, so each child has at most one
  // place in a session. The two places in badminton use up its GroupSize of 2.
  return combineRecords([
    ...[tennisLastTerm, tennis, badminton, football].map((session) => ({
      [`SchoolSession/${parentClub}/${session.key}`]: { ...sessionRecord(session, today) },
    })),
    place(tennis, hartley, mia, today, paid(21, 'Online', tennis)),
    place(tennis, hartley, leo, today),
    place(tennis, osei, kofi, today),
    place(badminton, osei, kofi, today, paid(22, 'Cash', badminton)),
    place(badminton, hartley, mia, today, paid(23, 'Online', badminton)),
  ]);
}

/** The format in which the admin app stores it. */
function sessionRecord(session: DemoSchoolSession, today: Date) {
  const { name, school, venue, coach, category, when, fee, places, comments, endsIn } = session;
  // Takes the first level of the category. A category without levels leaves this undefined, which
  // gives an empty key and a false flag below.
  const [level] = Object.values(category.levels ?? {});
  // All dates hang on endsIn. The start is 76 days before the end, which makes 77 days with both
  // ends counted, or the 11 weeks in NumberOfWeeks. The payment date is 19 days after the start.
  // Change these numbers together.
  return {
    SessionName: name,
    SessionType: 'School',
    SchoolKey: school,
    SchoolName: schools[school].SchoolName,
    ParentClubKey: parentClub,
    ClubKey: venue,
    CoachKey: coach.key,
    CoachName: `${coach.firstName} ${coach.lastName}`,
    ActivityKey: category.activity.key,
    ActivityCategoryKey: category.key,
    ActivitySubCategoryKey: level ?? '',
    IsExistActivityCategory: true,
    IsExistActivitySubCategory: level !== undefined,
    Days: when[0],
    StartTime: when[1],
    Duration: when[2],
    StartDate: isoDate(daysFrom(today, endsIn - 76)),
    EndDate: isoDate(daysFrom(today, endsIn)),
    NumberOfWeeks: '11',
    PayByDate: isoDate(daysFrom(today, endsIn - 57)),
    FinancialYearKey: demoKeys.financialYear,
    TermKey: currentTerm,
    SessionFee: fee,
    GroupSize: places,
    AllowChildCare: true,
    AutoEnrolment: false,
    BookingButtonText: 'Book Now',
    ReserveButtonText: 'Reserve',
    PaymentType: 'Term',
    Comments: comments,
    IsActive: true,
    Term: { [currentTerm]: { TermName: 'This term' } },
    Activity: {
      [category.activity.key]: {
        ActivityName: category.activity.name,
        ActivityCategory: { [category.key]: categoryNames(category) },
      },
    },
  } satisfies SchoolSession & Record<string, unknown>;
}

/** What the app saves when a parent books, plus the payment if there is one. */
function place(
  session: DemoSchoolSession,
  family: DemoFamily,
  person: DemoPerson,
  today: Date,
  payment?: DemoPayment,
): DemoRecords {
  const record = sessionRecord(session, today);
  // The stored record doesn't contain its own key, so it is added for the app's function.
  const offered = offeredSchoolSession({ ...record, $key: session.key });
  // The person must belong to the given family. The lookup goes by key, because familyMembers
  // builds its own member objects.
  const member = familyMembers(family, today).find(({ key }) => key === person.key)!;
  // Booked six days ago, one day before the payments made by `paid`. The adult does the booking,
  // for the child or for anyone else in the family.
  const booked = newSchoolPlace(offered, member, parentOf(family), daysFrom(today, -6).getTime());
  // Stops the whole build when the app refuses the place, instead of leaving a gap in the data
  // that nobody notices.
  if (!booked) throw new Error(`${person.firstName} can't have a place in ${session.name}`);
  const paths = newPlacePaths(booked);
  // Worked out from the place as booked, before the paid fields are added to the copies.
  const toPay = schoolPlaceToPay(booked.member, booked.place)!;
  // Payment fields come last and replace those of the unpaid place. Without a payment, the spread
  // adds nothing.
  const copy = (fields: object) =>
    withoutNullish({ ...fields, ...(payment && paidFields(payment)) });
  // The session and the coach get the same content, while the member's copy has its own. All three
  // must carry the same payment fields, hence the shared `copy`.
  return {
    [paths.session]: copy(booked.place),
    [paths.coach]: copy(booked.place),
    [paths.member]: copy(booked.member),
    ...(payment &&
      paymentRequest('SchoolSession', payment, {
        SessionDetails: listOf('PaidItem', [
          { ...schoolPaymentItem(toPay, unpaddedDate(payment.on)), ...outcome(payment) },
        ]),
      })),
  };
}

/**
 * The adult's keys as the booking function expects them. The family's kind decides between a
 * school member and an ordinary one, and the club key stays empty.
 */
function parentOf({ kind, adult }: DemoFamily): PersonKeys {
  return {
    kind: kind === 'School' ? 'school member' : 'member',
    parentClubKey: parentClub,
    clubKey: '',
    memberKey: adult.key,
  };
}
