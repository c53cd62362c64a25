/*
 * Checks how lineups are built from a match's teams, when they count as complete, and which
 * invited players can fill an open position.
 */
import { areComplete, availablePlayers, lineupsFor, playerKeys, withPlayerAt } from './lineups.ts';

/**
 * The key doubles as the first name, so expectations can compare short strings. An empty key makes
 * a player that counts as an open position.
 */
const player = (FirebaseKey: string) => ({ User: { FirebaseKey, FirstName: FirebaseKey } });
const team = (Id: string, ...players: string[]) => ({
  Id,
  TeamName: Id,
  Participants: players.map(player),
});

it.each([
  { when: 'singles', MatchType: 0, players: [], positions: [''], complete: false },
  { when: 'singles', MatchType: 0, players: ['sam'], positions: ['sam'], complete: true },
  { when: 'doubles', MatchType: 1, players: ['sam'], positions: ['sam', ''], complete: false },
  { when: 'doubles', MatchType: 1, players: ['', 'sam'], positions: ['', 'sam'], complete: false },
  {
    when: 'singles with two players',
    MatchType: 0,
    players: ['sam', 'priya'],
    positions: ['sam', ''],
    complete: false,
  },
])(
  'puts $players into the positions $positions in $when',
  ({ MatchType, players, positions, complete }) => {
    const teams = lineupsFor({ Id: 'match', MatchType }, [team('A', ...players)]);
    expect(teams[0]!.positions.map((held) => held?.FirebaseKey ?? '')).toEqual(positions);
    // `lineupsFor` marks each team as saved, so only the positions decide here. Two players in
    // singles give two positions with the second one open, hence incomplete.
    expect(areComplete(teams)).toBe(complete);
  },
);

it('offers an open position to invited players who have none yet', () => {
  const [one, other] = lineupsFor({ Id: 'match', MatchType: 0 }, [team('A', 'sam'), team('B')]);
  // The index modulo 4 gives the statuses 0, 1, 2, 3 and 0. Sam is already placed, omar and ada
  // count as rejected, and the last has no key, which leaves priya.
  const invited = ['sam', 'priya', 'omar', 'ada', ''].map((key, InviteStatus) => ({
    Id: key,
    InviteStatus: InviteStatus % 4,
    ...player(key),
  }));
  const offered = availablePlayers(invited, [one!, other!]);
  expect(offered.map(({ FirebaseKey }) => FirebaseKey)).toEqual(['priya']);
  const filled = withPlayerAt(other!, 0, offered[0]);
  expect(playerKeys(filled)).toEqual(['priya']);
  // Every position is filled, but `withPlayerAt` has reset `isSaved`.
  expect(areComplete([one!, filled])).toBe(false);
  expect(areComplete([one!, { ...filled, isSaved: true }])).toBe(true);
});
