/*
 * Builds a record for each player with the challenges that the player has started. Progress is
 * written as pairs of day counts, matched by position to the levels of a challenge, and becomes
 * flags and timestamps relative to the given day. Names, points and approvers come from the shared
 * definitions, so a change there reaches every player who has that challenge.
 */
import type { Levelmodel } from '../../src/services/web/challenge-service.ts';
import {
  type ChallengePlayer,
  challengePlayerPath,
  type PlayersChallenge,
} from '../services/challenges/challenges.ts';
import { daysFrom } from './days.ts';
import { demoKeys } from './keys.ts';
import { type DemoRecords, numberedKey } from './records.ts';

const { mia, anastasia, kofi, ella, jonas, parentClub } = demoKeys;

/** Who approves a level. The codes come from the kids' app. */
const byParent = { Id: '3', ApprovedBy: 'Parent', ApprovalType: 3 };
const byChild = { Id: '1', ApprovedBy: 'Self', ApprovalType: 1 };
const byCoach = { Id: '2', ApprovedBy: 'Ben Okoro', ApprovalType: 2 };

/**
 * The order of the levels sets their sequence numbers and decides which progress belongs to which
 * level, so inserting one shifts the progress of those after it. JavaScript moves keys that are
 * whole numbers to the front: a level called '10' would jump ahead, while '10 shots' stays in
 * place.
 */
const offered = {
  rally: {
    name: 'Rally master',
    picture: '/assets/demo-club/tennis.svg',
    approval: byParent,
    levels: { '10 shots': 5, '25 shots': 10, '50 shots': 20 },
  },
  serve: {
    name: 'Serve into the box',
    picture: '/assets/demo-club/tennis.svg',
    approval: byCoach,
    levels: { '3 out of 10': 5, '6 out of 10': 15 },
  },
  stretching: {
    name: 'Stretch every morning',
    picture: '/assets/demo-club/warm-up.svg',
    approval: byChild,
    levels: { 'One week': 5 },
  },
} as const;

type Offered = keyof typeof offered;

/** How many days ago each level was completed and, if it was, approved. */
type Progress = readonly (readonly [completed: number, approved?: number])[];

/**
 * Challenges in the kids' app. Some levels are waiting for approval by a parent, a coach or the
 * child. The leaderboard isn't the same for the week and the month.
 */
export function challenges(today: Date): DemoRecords {
  // For example, [[16, 15], [1]] means that the first level was completed 16 days ago and approved
  // a day later, and the second was completed yesterday and waits for approval. An empty list is a
  // challenge that was started without completing a level. One that is left out doesn't appear for
  // the player at all.
  const players: readonly [string, string, Partial<Record<Offered, Progress>>][] = [
    [mia, 'Mia Hartley', { rally: [[16, 15], [1]], serve: [[5, 3], [2]], stretching: [[9]] }],
    [anastasia, 'Anastasia-Rosalind Hartley-Featherstonehaugh', { serve: [] }],
    [kofi, 'Kofi Osei', { rally: [[20, 19], [4, 3], [1]] }],
    [ella, 'Ella Becker', { rally: [[12, 11]], serve: [[12, 10]] }],
    [
      jonas,
      'Jonas Fischer',
      {
        serve: [
          [25, 24],
          [18, 17],
        ],
      },
    ],
    [
      numberedKey('Player', 1),
      'Ada Lindqvist',
      {
        rally: [
          [27, 26],
          [20, 19],
          [13, 12],
        ],
      },
    ],
    [
      numberedKey('Player', 2),
      'Rafael Moreno',
      {
        rally: [
          [6, 5],
          [4, 3],
        ],
        serve: [[2, 1]],
      },
    ],
    [
      numberedKey('Player', 3),
      'Yui Tanaka',
      {
        serve: [
          [6, 5],
          [3, 2],
        ],
        stretching: [[2, 2]],
      },
    ],
  ];
  return Object.fromEntries(
    players.map(([key, name, progress]) => {
      // Takes the first two words, so a third would be dropped. The hyphens keep the longest name
      // here at two.
      const [FirstName = '', LastName = ''] = name.split(' ');
      const Challenges = Object.fromEntries(
        Object.entries(progress).map(([id, done]) => [
          id,
          startedChallenge(id as Offered, done, today),
        ]),
      );
      const player: ChallengePlayer = {
        ParentClubKey: parentClub,
        FirstName,
        LastName,
        Challenges,
      };
      return [challengePlayerPath(key), player];
    }),
  );
}

/**
 * Returns all levels of the challenge, including those without progress. Progress beyond the last
 * level is ignored.
 */
function startedChallenge(id: Offered, done: Progress, today: Date): PlayersChallenge {
  const { name, picture, approval, levels } = offered[id];
  const Levels = Object.entries(levels).map(([LevelName, Points], index) => {
    // A level without progress gets the empty list, so both values are undefined and both flags
    // false. The checks below compare with undefined because 0 is a valid count, meaning today.
    const [completed, approved] = done[index] ?? [];
    // Without a date, the field is left out instead of being undefined, because spreading false
    // adds nothing.
    const level = {
      LevelName,
      LevelSequence: index + 1,
      Points,
      IsComplete: completed !== undefined,
      IsApproved: approved !== undefined,
      ...(completed !== undefined &&
        ({ CompletedOn: daysFrom(today, -completed).toISOString() } satisfies Partial<Levelmodel>)),
      ...(approved !== undefined &&
        ({ ApprovedOn: daysFrom(today, -approved).toISOString() } satisfies Partial<Levelmodel>)),
      ApprovalDetails: approval,
    };
    // The keys count from 1 like LevelSequence, so the levels of rally are rally-1 to rally-3.
    return [`${id}-${index + 1}`, level] as const;
  });
  return { ChallengeName: name, ChallengsImageURL: picture, Levels: Object.fromEntries(Levels) };
}
