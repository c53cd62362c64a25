import { categories, categoryNames, type Category } from './activities.ts';
import { coaches, type Coach } from './coaches.ts';
import { daysFrom, dayText, shortDay } from './days.ts';
import { families } from './families.ts';
import type { Family, Person } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { participant } from './participant.ts';
import { outcome, paymentRequest, settled, type Payment } from './payments.ts';
import { listOf, together, type DemoRecords } from './records.ts';
import { schools } from './venues.ts';

const { parentClub, riverside, parkLane, oakfield, stBrides, currentTerm } = demoKeys;

interface SchoolSession {
  readonly key: string;
  readonly name: string;
  readonly school: keyof typeof schools;
  readonly venue: string;
  readonly coach: Coach;
  readonly category: Category;
  readonly when: readonly [day: string, time: string, minutes: string];
  readonly fee: string;
  readonly comments: string;
}

const offered = {
  tennis: {
    key: '-DemoSchoolSes1Tenni',
    name: 'After-school Tennis',
    school: oakfield,
    venue: riverside,
    coach: coaches.ben,
    category: categories.juniorTennis,
    when: ['Tue', '15:30', '60'],
    fee: '65.00',
    comments: 'We meet at the gate of the playground.',
  },
  badminton: {
    key: '-DemoSchoolSes2Badmi',
    name: 'Breakfast Badminton',
    school: oakfield,
    venue: riverside,
    coach: coaches.ana,
    category: categories.juniorBadminton,
    when: ['Wed', '07:45', '45'],
    fee: '48.00',
    comments: 'With cereal and fruit afterwards.',
  },
  football: {
    key: '-DemoSchoolSes3Footb',
    name: 'Lunchtime Football',
    school: stBrides,
    venue: parkLane,
    coach: coaches.tessa,
    category: categories.juniorFootball,
    when: ['Fri', '12:15', '45'],
    fee: '40.00',
    comments: '',
  },
} satisfies Record<string, SchoolSession>;

/** What the club coaches in schools, and who has a place. The third school has nothing yet. */
export function schoolSessions(today: Date): DemoRecords {
  const { hartley, osei } = families;
  const paid = (number: number, amount: string): Payment => {
    return { number, by: 'Online', on: daysFrom(today, -5), amount };
  };
  return together([
    ...Object.values<SchoolSession>(offered).map((session) => ({
      [`SchoolSession/${parentClub}/${session.key}`]: {
        ...sessionFields(session, today),
        Term: { [currentTerm]: { TermName: 'This term' } },
        Activity: {
          [session.category.activity.key]: {
            ActivityName: session.category.activity.name,
            ActivityCategory: { [session.category.key]: categoryNames(session.category) },
          },
        },
      },
    })),
    place(offered.tennis, hartley, hartley.children[0], today, paid(21, '65.00')),
    place(offered.tennis, osei, osei.children[0], today),
    place(offered.badminton, osei, osei.children[0], today, paid(22, '48.00')),
  ]);
}

/** What a place copies from its session. */
function sessionFields(session: SchoolSession, today: Date) {
  const { name, school, venue, coach, category, when, fee, comments } = session;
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
    ActivitySubCategoryKey: '',
    IsExistActivityCategory: true,
    IsExistActivitySubCategory: false,
    Days: when[0],
    StartTime: when[1],
    Duration: when[2],
    StartDate: dayText(daysFrom(today, -8)),
    EndDate: dayText(daysFrom(today, 69)),
    NumberOfWeeks: '11',
    PayByDate: dayText(daysFrom(today, 12)),
    FinancialYearKey: demoKeys.financialYear,
    TermKey: currentTerm,
    SessionFee: fee,
    GroupSize: '12',
    AllowChildCare: true,
    IsAllMembertoEditAmendsFees: true,
    AutoEnrolment: false,
    BookingButtonText: 'Book Now',
    ReserveButtonText: 'Reserve',
    PaymentType: 'Term',
    Comments: comments,
    IsActive: true,
  };
}

function place(
  session: SchoolSession,
  family: Family,
  person: Person,
  today: Date,
  payment?: Payment,
): DemoRecords {
  const { key } = session;
  const record = sessionFields(session, today);
  const { copy, path } = participant(family, person, today);
  const booked = {
    CreatedBy: family.adult.key,
    CreatedDate: daysFrom(today, -10).getTime(),
    UpdatedBy: family.adult.key,
    UpdatedDate: daysFrom(today, -10).getTime(),
    AmountDue: record.SessionFee,
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    ...(payment && settled(payment)),
  };
  const IsSchoolMember = family.kind === 'School';
  const place = { ...copy, ...booked, IsSchoolMember };
  return {
    [`SchoolSession/${parentClub}/${key}/Member/${person.key}`]: place,
    [`Coach/Type2/${parentClub}/${record.CoachKey}/SchoolSession/${key}/Member/${person.key}`]:
      place,
    [`${path}/SchoolSession/${key}`]: { Key: key, ...record, ...booked },
    ...(payment &&
      paymentRequest('SchoolSession', payment, {
        SessionDetails: listOf('PaidItem', [
          {
            SessionKey: key,
            SessionName: record.SessionName,
            SessionSchoolKey: record.SchoolKey,
            SessionFee: payment.amount,
            AmountPaid: payment.amount,
            MemberKey: copy.Key,
            ParentMemberKey: copy.ParentKey,
            MemberClubKey: copy.ClubKey,
            IsSchoolSessionMember: IsSchoolMember,
            PaymentDate: shortDay(payment.on),
            ...outcome(payment),
          },
        ]),
      })),
  };
}
