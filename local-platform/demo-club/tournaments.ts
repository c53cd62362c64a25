/*
 * Builds the database records of four demo tournaments and of the entries in two of them. Dates
 * are offsets from `today`, so the tournaments stay in the future whenever the data is built.
 * `record` turns a short description into the stored form, and `entry` then passes that same form
 * through the app's own reading and entry functions, so that entries look like those the app
 * writes. Both give values by database path, which `combineRecords` joins.
 */
import {
  entryMerges,
  entryToPayLater,
  entryToPayNow,
} from '../../src/club/tournament/entry-record.ts';
import { readTournament, type Tournament } from '../../src/club/tournament/tournament-record.ts';
import { withoutNullish } from '../../src/services/cloud/without-nullish.ts';
import { paidEntry } from '../services/tournaments/paid-entry.ts';
import { categories, type Category } from './activities.ts';
import { coaches, type DemoCoach } from './coaches.ts';
import { daysFrom, isoDate } from './days.ts';
import { families } from './families.ts';
import { type DemoFamily, type DemoPerson, familyMembers } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { orderNumber, paymentKey } from './payments.ts';
import { combineRecords, type DemoRecords, listOf } from './records.ts';
import { clubVenues } from './venues.ts';

const { parentClub, riverside, parkLane } = demoKeys;

/**
 * The facts that differ between the tournaments. `record` derives the stored fields from them.
 */
interface DemoTournament {
  readonly key: string;
  readonly name: string;
  readonly venue: typeof riverside | typeof parkLane;
  readonly category: Category;
  readonly umpire: DemoCoach;
  readonly ages: string;
  readonly match: 'Singles' | 'Doubles' | 'Team';
  readonly times: readonly [start: string, end: string];
  /** Days from today. */
  readonly starts: number;
  /**
   * Counts the first day, so 1 means that it starts and ends on the same day.
   */
  readonly lasts: number;
  /**
   * This and `withdrawUntil` also count days from today. 0 means that entries close today.
   */
  readonly enrolUntil: number;
  readonly withdrawUntil: number;
  /**
   * Decimal text, as it is stored.
   */
  readonly fees: readonly [member: string, nonMember: string];
  readonly payLater: boolean;
  readonly places: number;
  readonly groups: readonly string[];
}

/**
 * The base of the other three, which spread it and override what differs. A change here therefore
 * reaches every field that they don't set: the Club Singles, for example, take their 19 days for
 * enrolment from here.
 */
const juniorOpen: DemoTournament = {
  key: '-DemoTournament1Juni',
  name: 'Junior Open',
  venue: riverside,
  category: categories.juniorTennis,
  umpire: coaches.ben,
  ages: 'Under 16',
  match: 'Singles',
  times: ['09:00', '17:00'],
  starts: 24,
  lasts: 2,
  enrolUntil: 19,
  withdrawUntil: 21,
  fees: ['12.00', '15.00'],
  payLater: true,
  places: 32,
  groups: ['Main draw', 'Second draw'],
};

/** Full. */
const clubSingles: DemoTournament = {
  ...juniorOpen,
  key: '-DemoTournament2Sing',
  name: 'Club Singles Championship',
  category: categories.adultTennis,
  ages: 'Adults',
  starts: 38,
  fees: ['18.00', '24.00'],
  places: 4,
  groups: ['Main draw'],
};

/**
 * Entries close today and withdrawals tomorrow, before the start on day 3. The category, the
 * umpire and the 32 places come from the Junior Open.
 */
const familyDoubles: DemoTournament = {
  ...juniorOpen,
  key: '-DemoTournament3Doub',
  name: 'Family Doubles and Picnic',
  ages: 'All ages',
  match: 'Doubles',
  times: ['10:30', '15:00'],
  starts: 3,
  lasts: 1,
  enrolUntil: 0,
  withdrawUntil: 1,
  fees: ['0.00', '0.00'],
  payLater: false,
  groups: ['Family draw'],
};

/**
 * Nobody has entered this one. It shares only its category and number of places with the Junior
 * Open.
 */
const teamTennis: DemoTournament = {
  ...juniorOpen,
  key: '-DemoTournament4Team',
  name: 'Team Tennis for Juniors',
  venue: parkLane,
  umpire: coaches.ana,
  ages: 'Under 12',
  match: 'Team',
  times: ['13:00', '16:30'],
  starts: 17,
  lasts: 1,
  enrolUntil: 12,
  withdrawUntil: 14,
  fees: ['6.50', '9.00'],
  payLater: false,
  groups: ['Group stage'],
};

/**
 * The Junior Open has two groups. In the first, one child has paid and another hasn't. The Club
 * Singles are full. The Family Doubles are free, and members can enter until tonight.
 */
export function tournaments(today: Date): DemoRecords {
  const { hartley, price, marsh, fischer, duarte } = families;
  // Picks children by position, and the gap skips the second. Reordering them in `families` would
  // enter somebody else.
  const [mia, , anastasia] = hartley.children;
  // Payment numbers must differ between entries, because keys and order numbers are made from
  // them. The first entry uses 31 and the four adults use 32 to 35. Those four also fill all 4
  // places of the Club Singles. The entry without a number is the one still to be paid.
  return combineRecords([
    ...[juniorOpen, clubSingles, familyDoubles, teamTennis].map((tournament) => ({
      [`Tournament/${parentClub}/${tournament.key}`]: record(tournament, today),
    })),
    entry(juniorOpen, hartley, mia, today, 31),
    entry(juniorOpen, hartley, anastasia, today),
    ...[price, marsh, fischer, duarte].map((family, index) =>
      entry(clubSingles, family, family.adult, today, 32 + index),
    ),
  ]);
}

/** The format in which the admin app stores it. */
function record(tournament: DemoTournament, today: Date) {
  const { venue, category, umpire, starts, lasts } = tournament;
  const { ClubName, City, PostCode } = clubVenues[venue];
  // Turns an offset into a stored date. The Junior Open starts on day 24 and lasts 2 days, so its
  // `EndDate` is day 24 + 2 - 1 = 25.
  const day = (days: number) => isoDate(daysFrom(today, days));
  return {
    IsActive: true,
    TournmentStatus: 1,
    TournamentName: tournament.name,
    TournamentType: tournament.match,
    MatchType: tournament.match,
    Grade: 'Open',
    AgeGroup: tournament.ages,
    ParentClubKey: parentClub,
    ClubKey: venue,
    ClubName,
    ActivityKey: category.activity.key,
    ActivityName: category.activity.name,
    ActivityCategoryKey: category.key,
    UmpireKey: umpire.key,
    UmpireName: `${umpire.firstName} ${umpire.lastName}`,
    PrimaryEmail: `${category.activity.name.toLowerCase()}@qrn.example`,
    PrimaryPhone: '0118 496 0200',
    StartDate: day(starts),
    EndDate: day(starts + lasts - 1),
    StartTime: tournament.times[0],
    EndTime: tournament.times[1],
    LastEnrolmentDate: day(tournament.enrolUntil),
    LastWithdrawalDate: day(tournament.withdrawUntil),
    FullAmountForMember: tournament.fees[0],
    FullAmountForNonMember: tournament.fees[1],
    PayLater: tournament.payLater,
    Capacity: tournament.places,
    LocationName: ClubName,
    Location: { LocationKey: venue, LocationName: ClubName, City, PostCode, ...positions[venue] },
    Group: listOf(
      'Group',
      tournament.groups.map((GroupName) => ({ GroupName })),
    ),
  } satisfies Tournament;
}

/**
 * Kept apart from `clubVenues`, where Park Lane has no position. `record` can use this although it
 * stands further down, because it reads it only when called, after the module has loaded.
 */
const positions = {
  [riverside]: { MapLatitude: 51.4612, MapLongitude: -0.9675 },
  [parkLane]: { MapLatitude: 51.4105, MapLongitude: -0.8339 },
};

/**
 * What the app saves when a member enters. `payment` is the payment's number, if a card has paid.
 */
function entry(
  tournament: DemoTournament,
  family: DemoFamily,
  person: DemoPerson,
  today: Date,
  payment?: number,
): DemoRecords {
  // The entry date and the order number both use this day, four days ago, so they agree.
  const on = daysFrom(today, -4);
  const all = record(tournament, today);
  // The club added the other groups later.
  const [first] = Object.entries(all.Group);
  // The stored record doesn't contain its own key, so `$key` is added for reading. Only the first
  // group is passed on: for the Junior Open, that is the main draw. The `!` relies on each
  // tournament having at least one group.
  const entered = readTournament({
    ...all,
    Group: Object.fromEntries([first!]),
    $key: tournament.key,
  });
  // The person must belong to the family. Otherwise nothing is found, and the `!` hides that from
  // the type check.
  const player = familyMembers(family, today).find(({ key }) => key === person.key)!;
  // The comparison is with undefined, so a payment number of 0 would still count as paid.
  const written =
    payment === undefined
      ? entryToPayLater(entered, player, isoDate(on))
      : paidEntry(entryToPayNow(entered, player, isoDate(on)), {
          key: paymentKey(payment),
          orderNumber: orderNumber(on, payment),
        });
  const merges = entryMerges(written, {
    ParentClubKey: parentClub,
    memberKey: person.key,
    memberClubKey: family.place,
  });
  // Each merge becomes one path. If two merges had the same path, the later one would replace the
  // earlier one.
  const records: DemoRecords = Object.fromEntries(
    merges.map(({ path, fields }) => [path, withoutNullish(fields)]),
  );
  // Entries to pay later have no gateway details and end here. The check also lets TypeScript
  // accept the two fields read below.
  if (!('PaymentGatewayInfo' in written)) return records;
  const request = `PaymentGatewayInfo/Tournament/${tournament.key}/${written.TransactionNo}`;
  return { ...records, [request]: written.PaymentGatewayInfo };
}
