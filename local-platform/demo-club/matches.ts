/*
 * Creates the club's match settings, age categories and matches. Hand-written matches cover the
 * different situations, and a generated season supplies enough results for a ladder. Both kinds
 * have the same compact form, with days relative to today, and pass through one function that
 * turns them into stored matches. That function starts from newMatch and then fills in teams,
 * invitations and any result.
 */
import { resultDetails, storedComment } from '../../src/club/match/match-result.ts';
import { type MatchSetup, matchSetupPath } from '../../src/club/match/match-setup.ts';
import type { AgeCategory } from '../../src/services/web/match-records.ts';
import { ageCategoriesPath } from '../services/matches/ladder.ts';
import { matchPath, newMatch, type StoredMatch, teamIds } from '../services/matches/match-store.ts';
import { daysFrom, isoDate } from './days.ts';
import { demoKeys } from './keys.ts';
import { players } from './players.ts';
import { combineRecords, type DemoRecords, listOf, numberedKey } from './records.ts';
import { clubVenues } from './venues.ts';

const { parentClub, riverside, parkLane } = demoKeys;
const { sam, priya, daniel, helen, lena, ines, mia, leo, jonas } = demoKeys;
/**
 * Names for the first five generated players. The cast is a promise that there are at least five;
 * reordering the players changes who plays in the matches below.
 */
const [ivo, nia, omar, ada, theo] = players.map(({ key }) => key) as [
  string,
  string,
  string,
  string,
  string,
];

/** Invited players, by their response. */
interface Invited {
  /**
   * Pending and declined players are only invited and must not be in a team as well, or their
   * status would replace that of the team member.
   */
  readonly pending?: readonly string[];
  /**
   * For players who have said yes but aren't in a team yet. Team members count as accepted without
   * being listed here.
   */
  readonly accepted?: readonly string[];
  readonly declined?: readonly string[];
}

interface DemoMatch {
  readonly key: string;
  /** Days from today. */
  readonly day: number;
  readonly time: string;
  readonly host: string;
  /**
   * The first team is the one whose games come first in the result. A team may be empty or
   * incomplete while a match is still looking for players.
   */
  readonly teams: readonly [readonly string[], readonly string[]];
  readonly title?: string;
  readonly activity?: 'Tennis' | 'Badminton';
  /** Empty for a match without a venue. */
  readonly venue?: keyof typeof clubVenues | '';
  readonly isDoubles?: boolean;
  readonly isPrivate?: boolean;
  readonly invited?: Invited;
  /** The games that each team won, set by set. The winner of the last set has won the match. */
  readonly result?: { readonly sets: readonly [number[], number[]]; readonly comment?: string };
}

/** The club's matches. Fifty adults and a few children are on the ladder. */
export function matches(today: Date): DemoRecords {
  return {
    [matchSetupPath(parentClub)]: listOf('MatchSetup', [
      setupRow('Match', 100, { Member: true, NonMember: false }),
      setupRow('Ladder', 101),
      setupRow('Result', 102),
      setupRow('League', 103, { IsEnable: false }),
    ]),
    [ageCategoriesPath(parentClub)]: listOf('AgeCategory', [
      ageCategory('1', 'Adults', 16, 99),
      ageCategory('2', 'Under 16', 11, 15),
      ageCategory('3', 'Under 11', 5, 10),
    ]),
    ...combineRecords([...arranged, ...season()].map((match) => matchRecord(match, today))),
  };
}

/**
 * The extra fields come last so that they can replace the defaults, as the League row does to
 * switch itself off.
 */
function setupRow(name: string, Code: number, more: MatchSetup = {}) {
  const row = { IsActive: true, IsEnable: true, DisplayName: name, Name: name, Code };
  return { ...row, CreateDate: 0, ...more } as Record<string, string | number | boolean>;
}

/**
 * Both ages are included. The three categories join up without overlapping: 5 to 10, 11 to 15 and
 * 16 to 99.
 */
function ageCategory(Id: string, CategoryName: string, AgeFrom: number, AgeTo: number) {
  const Description = `Ages ${AgeFrom} to ${AgeTo}`;
  return { Id, CategoryName, AgeFrom, AgeTo, Description } satisfies AgeCategory;
}

/**
 * A negative day means that the match has been played. Match 02 is past but has no result, whereas
 * matches 07 to 10 have one.
 */
const arranged: readonly DemoMatch[] = [
  {
    key: '-DemoMatch01Open0000',
    title: 'Doubles under the lights',
    day: 2,
    time: '18:30',
    host: sam,
    isDoubles: true,
    teams: [[sam, priya], [ivo]],
    invited: { accepted: [nia], pending: [omar, helen], declined: [ada] },
  },
  {
    key: '-DemoMatch02Played00',
    title: 'Morning singles',
    day: -1,
    time: '10:00',
    host: sam,
    teams: [[sam], [priya]],
  },
  {
    key: '-DemoMatch03Anybody0',
    title: 'Badminton for everyone',
    day: 5,
    time: '20:00',
    host: daniel,
    activity: 'Badminton',
    isDoubles: true,
    teams: [[daniel], []],
    invited: { pending: [lena] },
  },
  {
    key: '-DemoMatch04Private0',
    title: 'Return match',
    day: 3,
    time: '07:30',
    host: helen,
    venue: parkLane,
    isPrivate: true,
    teams: [[helen], []],
    invited: { pending: [sam] },
  },
  {
    key: '-DemoMatch05Full0000',
    title: 'The long-awaited rematch of last summer’s mixed doubles semi-final',
    day: 1,
    time: '19:00',
    host: ines,
    isDoubles: true,
    teams: [
      [ines, daniel],
      [lena, theo],
    ],
  },
  // The title and the venue are optional.
  { key: '-DemoMatch06Bare0000', day: 9, time: '12:00', host: nia, venue: '', teams: [[nia], []] },
  {
    key: '-DemoMatch07Won00000',
    title: 'Club night',
    day: -4,
    time: '19:30',
    host: ines,
    isDoubles: true,
    teams: [
      [ines, omar],
      [sam, ivo],
    ],
    result: {
      sets: [
        [4, 6, 5],
        [6, 3, 7],
      ],
      comment: 'Two hours and ten minutes.\nBest match of the season!',
    },
  },
  {
    key: '-DemoMatch08Lost0000',
    title: 'Park Lane singles',
    day: -8,
    time: '11:00',
    host: sam,
    venue: parkLane,
    teams: [[sam], [daniel]],
    result: {
      sets: [
        [3, 4],
        [6, 6],
      ],
    },
  },
  {
    key: '-DemoMatch09Juniors0',
    title: 'Juniors',
    day: -6,
    time: '16:00',
    host: mia,
    teams: [[mia], [jonas]],
    result: { sets: [[6], [4]] },
  },
  {
    key: '-DemoMatch10Juniors0',
    title: 'Juniors',
    day: -30,
    time: '16:00',
    host: leo,
    teams: [[leo], [mia]],
    result: { sets: [[2], [6]] },
  },
];

/**
 * Six rounds between fifty players. They only count for the ladder, because they are too old for
 * the list of matches.
 */
function season(): DemoMatch[] {
  // The six named adults and the generated players make fifty. The pairing below relies on that
  // number, since it uses 25 matches per round.
  const all = [sam, priya, daniel, helen, lena, ines, ...players.map(({ key }) => key)];
  const scores = [
    [
      [6, 6],
      [3, 4],
    ],
    [
      [4, 2],
      [6, 6],
    ],
    [
      [6, 3, 7],
      [2, 6, 5],
    ],
  ] as const;
  // Gives 6 × 25 = 150 matches. Number 30 is round 1, index 5: player 6 meets player 45, 33 days
  // ago, under the title of round 5. Higher values of round lie further back, hence 6 - round in
  // the title.
  return Array.from({ length: 6 * (all.length / 2) }, (_, number) => {
    const [round, index] = [Math.floor(number / 25), number % 25];
    // One side counts up from the round and the other counts down from just below it. In round 0
    // that pairs 0 with 49 and 24 with 25, so everybody plays once, and moving the start gives new
    // opponents each round.
    const one = all[(round + index) % all.length]!;
    // The length is added because round - index - 1 can be negative, down to -25, and the
    // remainder would then be negative too.
    const other = all[(round - index - 1 + all.length) % all.length]!;
    // Picks one of three scores so that wins are spread over both sides: the second score is a win
    // for the second player, the other two for the first.
    const [first, second] = scores[(index * 5 + round * round) % scores.length]!;
    return {
      key: numberedKey('Season', number + 1),
      title: `Club ladder, round ${6 - round}`,
      day: -21 - 7 * round - (index % 7),
      time: '18:00',
      host: one,
      teams: [[one], [other]],
      result: { sets: [[...first], [...second]] },
    };
  });
}

function matchRecord(match: DemoMatch, today: Date): DemoRecords {
  // The default applies only when the venue is left out. Match 06 explicitly has none, and stays
  // that way.
  const { key, host, result, venue = riverside } = match;
  const day = daysFrom(today, match.day);
  // A match is created a week before it's played, or a week ago if it is still to come. Day -30
  // gives -37 and day 5 gives -7, so no creation date is in the future.
  const created = newMatch(key, {
    ParentClubKey: parentClub,
    CreatedAt: daysFrom(today, Math.min(match.day, 0) - 7).getTime(),
    CreatedBy: host,
    ActivityName: match.activity ?? 'Tennis',
    MatchType: match.isDoubles ? 1 : 0,
    GameType: 0,
    MatchVisibility: match.isPrivate ? 1 : 0,
    MatchTitle: match.title ?? '',
    VenueName: venue && clubVenues[venue].ClubName,
    Details: '',
    MatchStartDate: `${isoDate(day)} ${match.time}`,
  });
  const ids = teamIds(key);
  const { pending = [], accepted = [], declined = [] } = match.invited ?? {};
  // Status 1 is accepted, 0 pending and 2 declined. In match 01, the three team members and Nia
  // get 1, Omar and Helen 0, and Ada 2. The host is among the team members and so has an
  // invitation too.
  const invitations = [
    ...[...match.teams.flat(), ...accepted].map((player) => [player, 1] as const),
    ...pending.map((player) => [player, 0] as const),
    ...declined.map((player) => [player, 2] as const),
  ];
  // Teams are matched to their ids by position, and the winner is the team with more games in the
  // last set: 5 against 7 in match 07 makes it the second team. The last set must therefore not be
  // level. Without a result, the spread adds nothing and the record has no Result field.
  return {
    [matchPath(key)]: {
      ...created,
      Team: Object.fromEntries(
        ids.map((id, index) => [id, { ...created.Team[id]!, Players: match.teams[index]! }]),
      ),
      Invitation: Object.fromEntries(
        invitations.map(([player, InviteStatus]) => [player, { InvitedBy: host, InviteStatus }]),
      ),
      ...(result &&
        ({
          Result: {
            CreatedAt: day.getTime() + 10 * 3600_000,
            ResultDetails: resultDetails(result.sets),
            resultDescription: storedComment(result.comment ?? ''),
            WinnerId: ids[result.sets[0].at(-1)! > result.sets[1].at(-1)! ? 0 : 1],
          },
        } satisfies Partial<StoredMatch>)),
    } satisfies StoredMatch,
  };
}
