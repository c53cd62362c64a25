/*
 * Tests matches through the GraphQL endpoint of a running platform, from creating a match to its
 * effect on the ladder. Each test starts its own platform with a new demo club and closes it
 * afterwards, so that tests don't build on each other's changes. The helpers send their queries
 * and mutations through `ask`.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import type { HeadToHeadRow, MatchRecord } from '../../../src/services/web/match-records.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { players } from '../../demo-club/players.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';

const { parentClub, riverside, tennis, sam, priya, daniel, helen } = demoKeys;
/**
 * Takes the first two players of the list, so the tests depend on its order.
 */
const [ivo, nia] = players.map(({ key }) => key) as [string, string];

let platform: RunningPlatform;
beforeEach(async () => {
  // Port 0 lets the system pick a free port. The tests get the address from `platform.origin`.
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

/** Returns the result, or the server's error message. */
async function ask<Result>(operation: string, input: unknown, selection = ''): Promise<Result> {
  // An operation is three words: its kind, its field and the name of the argument. So 'query
  // getLadder ladderInput' becomes a query for `getLadder(ladderInput: $input)`.
  const [kind, field, argument] = operation.split(' ');
  const body = JSON.stringify({
    query: `${kind} ${field}($input: Input!) { ${field}(${argument}: $input) ${selection} }`,
    variables: { input },
  });
  const response = await fetch(`${platform.origin}/graphql`, { method: 'POST', body });
  const { data, errors } = (await response.json()) as never;
  // An error comes back as plain text in place of the result, so tests can compare it with `toBe`.
  return errors ? errors[0]['message'] : data[field!];
}

/**
 * Type 3 asks for the matches that the member has played, and 6 for those in the member's list.
 */
const fetchMatches = (MemberKey: string, FetchType: 3 | 6) =>
  ask<MatchRecord[]>(
    'query fetchMatches fetchMatchesInput',
    { ParentClubKey: parentClub, MemberKey, FetchType },
    `{ Id ResultStatus MatchTitle Hosts { firebaseKey } Result { ResultDetails Winner { Id } }
      Teams { Id Participants { User { FirebaseKey } } } }`,
  );
const findMatch = async (title: string, member: string, type: 3 | 6 = 6) =>
  (await fetchMatches(member, type)).find(({ MatchTitle }) => MatchTitle === title);
/**
 * Gives a list of player keys for each team, such as [[sam], []] for a new match.
 */
const playersByTeam = (match: MatchRecord | undefined) =>
  match?.Teams?.map(({ Participants }) => Participants!.map(({ User }) => User!.FirebaseKey));

/**
 * The date is far ahead, so the match counts as played only once it has a result. Fields in
 * `change` replace the ones above it.
 */
const create = (MatchTitle: string, change: object = {}) =>
  ask<MatchRecord>(
    'mutation saveMatchDeatils matchInput',
    {
      ParentClubKey: parentClub,
      CreatedBy: sam,
      ActivityKey: tennis,
      MatchType: 0,
      MatchVisibility: 0,
      MatchVenueKey: riverside,
      MatchVenueName: 'Riverside',
      MatchStartDate: '2099-01-01 10:00',
      MatchTitle,
      ...change,
    },
    '{ Id Activity { ActivityName } }',
  );
const invite = (MatchId: string, Users: string[], InvitedBy: string = sam) =>
  ask('mutation invitePlayers InvitationInput', { MatchId, InvitedBy, Users });
/**
 * Replaces the team's whole list, so a call without players empties the team.
 */
const setTeam = (MatchId: string, team: string, ...Players: string[]) =>
  ask('mutation updateTeam ModifyTeamDetailsInput', { MatchId, TeamId: team, Players }, '{ TeamName }'); // prettier-ignore
const publish = (MatchId: string, WinnerId: string) =>
  ask(
    'mutation publishResult resultInput',
    { MatchId, WinnerId, ResultDetails: '[6]:[0]' },
    '{ ResultStatus }',
  );
const statuses = async (MatchId: string) =>
  (
    await ask<{ InviteStatus: number }[]>(
      'query checkAllParticipantsStatus UserInput',
      { MatchId, MemberKey: '' },
      '{ InviteStatus }',
    )
  ).map(({ InviteStatus }) => InviteStatus);
/**
 * Looks for a first name, so it must be unique in the ladder. If nobody has it, this throws and
 * the test fails.
 */
const points = async (firstName: string) =>
  (
    await ask<HeadToHeadRow[]>(
      'query getLadder ladderInput',
      { ParentClubKey: parentClub, AgeFrom: 16, AgeTo: 99 },
      '{ FirstName rank Points }',
    )
  ).find(({ FirstName }) => FirstName === firstName)!.Points!;

it('creates a match, publishes its result and updates the ladder', async () => {
  const { Id, Activity } = await create('Rematch');
  expect(Activity).toEqual({ ActivityName: 'Tennis' });
  // Priya sees the match before she's invited, because its visibility is 0. The host is in the
  // first team from the start.
  expect(playersByTeam(await findMatch('Rematch', priya))).toEqual([[sam], []]);

  await invite(Id, [priya, daniel]);
  const { action } = platform.mailbox.messages().find(({ to }) => to === 'Priya Nair')!;
  // Follows the link from the notification, which accepts the invitation without GraphQL.
  await fetch(platform.origin + action!.path);
  // The host and Priya have accepted, and Daniel is still pending.
  expect(await statuses(Id)).toEqual([1, 1, 0]);

  const [, other] = (await findMatch('Rematch', sam))!.Teams!;
  await setTeam(Id, other!.Id, priya);
  // Read before publishing, because the demo club's own matches already give both players points.
  const [before, lost] = [await points('Priya'), await points('Sam')];
  expect(await publish(Id, other!.Id)).toEqual({ ResultStatus: 1 });
  expect(await findMatch('Rematch', priya, 3)).toMatchObject({
    Result: { Winner: { Id: other!.Id } },
  });
  // Priya's team won, which adds 10 points. Sam gets 2 for having played.
  expect([await points('Priya'), await points('Sam')]).toEqual([before + 10, lost + 2]);
  expect(await publish(Id, other!.Id)).toBe('The result of this match has already been published.');
});

it('shows a private match only to invited players', async () => {
  expect(await findMatch('Return match', sam)).toBeDefined();
  expect(await findMatch('Return match', daniel)).toBeUndefined();
});

it('lets only invited players into a team, and removes them with their invitation', async () => {
  const { Id, Teams } = (await findMatch('Doubles under the lights', sam))!;
  const [one, other] = Teams!.map((team) => team.Id) as [string, string];
  const error = "These players can't play in this team.";
  // Ivo is accepted below, so it's Daniel here and Priya next who can't play, for lack of an open
  // invitation or because they're in the other team.
  expect(await setTeam(Id, other, ivo, daniel)).toBe(error);
  expect(await setTeam(Id, other, ivo, priya)).toBe(error);
  // Three players are too many, as a doubles team has two.
  expect(await setTeam(Id, other, ivo, nia, helen)).toBe(error);
  expect(await setTeam(Id, other, ivo, helen)).toEqual({ TeamName: 'Team B' });
  expect(await setTeam(Id, one)).toEqual({ TeamName: 'Team A' });
  const cancelled = { MatchId: Id, MemberKey: helen, InviteStatus: 3 };
  expect(await ask('mutation inviteResponse InvitationResponseInput', cancelled)).toBe('Success');
  // Cancelling took Helen out of her team and left Ivo in it. The first team was emptied above.
  expect(playersByTeam(await findMatch('Doubles under the lights', sam))).toEqual([[], [ivo]]);
});

it('returns a ladder of 50 players, best first', async () => {
  const ladder = await ask<HeadToHeadRow[]>(
    'query getHeadToHead headToHeadInput',
    { ParentClubKey: parentClub, LadderType: 2 },
    '{ rank Points TotalMatches LastMatchPlayed }',
  );
  expect(ladder).toHaveLength(50);
  expect(ladder[0]).toMatchObject({ rank: 1, LastMatchPlayed: expect.stringMatching(/^\d{4}-/) });
  // `toSorted` returns a copy, so the ladder's own order is compared with the sorted one.
  expect(ladder.map(({ Points }) => Points)).toEqual(
    ladder.map(({ Points }) => Points!).toSorted((one, other) => other - one),
  );
});

it('keeps the points of a deleted match', async () => {
  const { Id } = (await findMatch('Club night', sam))!;
  const before = await points('Ivo');
  await ask('mutation deleteMatch deleteMatchInput', { ParentClubKey: parentClub, MatchId: Id });
  expect(await findMatch('Club night', sam)).toBeUndefined();
  expect(await points('Ivo')).toBe(before);
  // The match is checked before the winner, so the invalid winner doesn't change the message.
  expect(await publish(Id, 'any')).toBe('This match no longer exists.');
});
