/*
 * Runs the page of a single match with mocked GraphQL answers and checks lineups, invitations,
 * publishing and deleting. beforeEach signs in Sam, who hosts the sample match, and open() renders
 * the page with changes to that match. The answers object stays connected to the mock, so a test
 * can change an answer or make it fail while the page is open. sent() and family.opened then show
 * what was requested and where the page led.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { storedComment } from '../../../club/match/match-result.ts';
import { startText } from '../../../club/match/match-start.ts';
import type { MatchRecord } from '../../../services/web/match-records.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { type GraphQLRequest, mockGraphQL } from '../../../testing/mock-graphql.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findControl, showPage, tap, textOf, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MatchdetailsPage } from './matchdetails.ts';

/**
 * The key is the name in lower case, which is why the requests below name players such as "ivo".
 */
const player = (name: string) => ({
  User: { FirebaseKey: name.toLowerCase(), FirstName: name, LastName: 'Hartley' },
});
/**
 * Without names after the first, the team has no participants.
 */
const team = (name: string, ...players: string[]) => ({
  Id: name,
  TeamName: `Team ${name}`,
  Participants: players.map(player),
});
/**
 * Contains the same User as a participant of a team, so the page can tell who already has a
 * position.
 */
const invitation = (name: string, InviteStatus: number) => ({
  Id: name,
  InviteStatus,
  ...player(name),
});
/**
 * Type 1 is shown as Doubles and gives each team two positions. The start lies in the past, so the
 * result can be published.
 */
const match: MatchRecord = {
  Id: 'match',
  Activity: { ActivityName: 'Tennis' },
  Hosts: [{ Name: 'Sam Hartley', firebaseKey: 'sam' }],
  MatchStartDate: '2021-03-05 18:30',
  MatchType: 1,
  MatchVisibility: 0,
  VenueName: 'Riverside',
  Result: null,
};

let family: PayingFamily;
let page: ComponentFixture<MatchdetailsPage>;
let element: HTMLElement;
let answers: Record<string, unknown>;
let requests: readonly GraphQLRequest[];

beforeEach(async () => {
  // The teams come in the order B, A to show that the page sorts them. Ivo is alone in team B,
  // which leaves one position open.
  answers = {
    getTeamsByMatch: [team('B', 'Ivo'), team('A', 'Sam', 'Priya')],
    checkAllParticipantsStatus: [
      invitation('Sam', 1),
      invitation('Priya', 1),
      invitation('Ivo', 1),
      invitation('Nia', 0),
      invitation('Omar', 2),
    ],
    updateTeam: { TeamName: 'Team' },
    inviteResponse: 'Success',
    invitePlayers: 'Success',
    deleteMatch: 'Success',
  };
  requests = mockGraphQL(answers);
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

async function open(changes: Partial<MatchRecord> = {}): Promise<void> {
  page = await showPage(MatchdetailsPage, { match: { ...match, ...changes } });
  element = page.nativeElement as HTMLElement;
  await waitUntilStable(page);
}

/** Taps buttons of the open alert. */
async function tapInAlert(...texts: string[]): Promise<void> {
  for (const text of texts) {
    // Searches the whole document, because the alert isn't looked for inside the page. The trimmed
    // text must match exactly.
    const find = () =>
      [...document.querySelectorAll<HTMLElement>('ion-alert button')].find(
        (button) => button.textContent.trim() === text,
      );
    // The alert appears with a delay, so each button is waited for.
    (await vi.waitUntil(find)).click();
  }
  // Waits for the alert to vanish, so the last text must be that of a button that closes it.
  await vi.waitUntil(() => !document.querySelector('ion-alert'));
  await waitUntilStable(page);
}

const positions = () => [...element.querySelectorAll('club-team-lineups li')].map(textOf);
/**
 * The first variable is taken whatever its name is, because the name can differ between the
 * requests.
 */
const sent = (field: string) =>
  requests
    .filter((request) => request.field === field)
    .map(({ variables }) => Object.values(variables as object)[0] as object);

it('shows the match and its positions, with the teams sorted by name', async () => {
  await open();
  expect(textOf(element.querySelector('club-match-facts')!)).toBe(
    'Tennis, DoublesPublicHosted by: Sam Hartley05-Mar-2021,06:30 PMRiverside',
  );
  expect([...element.querySelectorAll('club-team-lineups h2')].map(textOf)).toEqual([
    'Team A',
    'Team B',
  ]);
  // The first two characters of each position aren't compared. The fourth entry is the open
  // position in team B.
  expect(positions().map((position) => position.slice(2).trim())).toEqual([
    'Sam Hartley',
    'Priya Hartley',
    'Ivo Hartley',
    expect.stringContaining('participant'),
  ]);
  expect(findControl('Invited (5)')).toBeDefined();
});

it('puts an invited player into an open position, and then opens the result page', async () => {
  await open();
  // With a position still open, publishing isn't offered.
  expect(findControl('Publish Result')).toBeUndefined();
  await tap('Add participant');
  await tapInAlert('Nia Hartley', 'OK');
  // A save sends the complete list of players, not just the new one.
  expect(sent('updateTeam')).toEqual([{ MatchId: 'match', TeamId: 'B', Players: ['ivo', 'nia'] }]);
  expect(toasts()).toEqual(['Team B updated successfully']);
  // One read at the start and another after the change.
  expect(sent('checkAllParticipantsStatus')).toHaveLength(2);

  await tap('Publish Result');
  expect(family.opened).toMatchObject([
    ['PublishresultPage', { matchId: 'match', teams: [{ Id: 'A' }, { Id: 'B' }] }],
  ]);
  // The mocked teams still have Ivo alone in team B, so Nia can only come from the change that the
  // page has kept.
  const [[, { teams }]] = family.opened as [[string, { teams: MatchRecord['Teams'] }]];
  expect(teams![1]!.Participants!.map(({ User }) => User!.FirstName)).toEqual(['Ivo', 'Nia']);
});

it('changes nothing if nobody is picked, and offers only players without a position', async () => {
  await open();
  await tap('Add participant');
  // Just Nia is offered: Sam, Priya and Ivo have positions, and Omar's status is 2.
  expect(document.querySelectorAll('ion-alert [role=radio]')).toHaveLength(1);
  await tapInAlert('OK');
  expect(sent('updateTeam')).toEqual([]);
  // Switching to the invitations and back makes the page use this new answer. Sam has a position
  // and Omar's status is now 3, so nobody is left to pick.
  answers['checkAllParticipantsStatus'] = [invitation('Sam', 1), invitation('Omar', 3)];
  await tap('Invited');
  await tap('Active');
  await tap('Add participant');
  expect(toasts()).toEqual(['No users']);
});

it('saves quick changes one after the other, so that the last one counts', async () => {
  await open();
  const saves: ((answer: unknown) => void)[] = [];
  // The getter gives each save a promise that stays open until the test resolves it.
  Object.defineProperty(answers, 'updateTeam', {
    get: () => new Promise((resolve) => saves.push(resolve)),
  });
  // Both are clicked without waiting in between, so the second change is made while the first save
  // is still open.
  findControl('Remove Sam')!.click();
  findControl('Remove Priya')!.click();
  await waitUntilStable(page);
  // The second save is held back until the first has been answered.
  expect(sent('updateTeam')).toMatchObject([{ Players: ['priya'] }]);
  // A response at this point wouldn't include the second change.
  await tap('Active');
  expect(sent('getTeamsByMatch')).toHaveLength(1);
  saves[0]!({});
  await waitUntilStable(page);
  // The second list is empty because it builds on the first change.
  expect(sent('updateTeam')).toMatchObject([{ Players: ['priya'] }, { Players: [] }]);
  saves[1]!({});
  await waitUntilStable(page);
  // With no save left open, the teams are read again.
  expect(sent('getTeamsByMatch')).toHaveLength(2);
});

it("keeps a change that wasn't saved, and can't publish until the next one succeeds", async () => {
  allowLoggedError("The team wasn't saved");
  answers['getTeamsByMatch'] = [team('A', 'Sam', 'Priya'), team('B', 'Ivo', 'Ada')];
  await open();
  expect(findControl('Publish Result')).toBeDefined();
  // Without this answer the next two saves fail, the removal of Ivo as well as his return.
  delete answers['updateTeam'];
  await tap('Remove Ivo');
  expect(toasts()).toEqual(['Team B update failed']);
  await tap('Add participant');
  await tapInAlert('Ivo Hartley', 'OK');
  // Team A fills the positions 0 and 1, so index 2 is the first position of team B.
  expect(positions().at(2)).toContain('Ivo Hartley');
  // All positions are filled again, so it's the failed save that keeps the button away.
  expect(findControl('Publish Result')).toBeUndefined();
  answers['updateTeam'] = {};
  await tap('Remove Ada');
  // This list replaces the whole team on the server, so it also makes up for the changes that
  // failed before.
  expect(sent('updateTeam').at(-1)).toMatchObject({ Players: ['ivo'] });
});

it('refers other members to the host', async () => {
  // Sam is signed in but no longer the host.
  await open({ Hosts: [{ Name: 'Ivo Hartley', firebaseKey: 'ivo' }] });
  expect(findControl('Delete match')).toBeUndefined();
  await tap('Remove Ivo');
  expect(toasts()).toEqual(['Contact host to add member']);
  expect(sent('updateTeam')).toEqual([]);
});

it('lets a member ask to join, and withdraw again', async () => {
  answers['getTeamsByMatch'] = [team('A', 'Ivo'), team('B')];
  answers['checkAllParticipantsStatus'] = [invitation('Ivo', 1)];
  await open({ Hosts: [{ Name: 'Ivo Hartley', firebaseKey: 'ivo' }] });
  await tap('Invited (1)');
  // Set before the tap, so that reading the list after the request finds Sam in it.
  answers['checkAllParticipantsStatus'] = [invitation('Ivo', 1), invitation('Sam', 0)];
  await tap('Join Team');
  expect(sent('invitePlayers')).toMatchObject([{ InvitedBy: 'sam', Users: ['sam'] }]);
  expect(toasts()).toEqual(['requested successfully']);
  expect(findControl('Join Team')).toBeUndefined();

  const rows = () => [...element.querySelectorAll<HTMLButtonElement>('.list button')];
  // Sam may cancel his own request but not Ivo's invitation.
  expect(rows().map((row) => row.disabled)).toEqual([true, false]);
  rows()[1]!.click();
  answers['checkAllParticipantsStatus'] = [invitation('Ivo', 1)];
  await tap('Yes');
  expect(sent('inviteResponse')).toEqual([
    { MatchId: 'match', MemberKey: 'sam', ParticipationStatus: 0, InviteStatus: 3 },
  ]);
  expect(toasts()).toContain('Invite cancelled successfully');
  expect(findControl('Join Team')).toBeUndefined();
});

it.each([
  { starts: 'this minute', minutes: 0, opens: 'PublishresultPage' },
  { starts: 'in the next minute', minutes: 1, opens: undefined },
])('opens $opens to publish a match that starts $starts', async ({ minutes, opens }) => {
  // The clock is 40 seconds into the minute 18:30. A start at 18:30 has begun, while one at 18:31
  // is still ahead.
  vi.useFakeTimers({ now: new Date(2021, 2, 5, 18, 30, 40), toFake: ['Date'] });
  // With type 0, Sam alone is enough for the publish button to appear.
  answers['getTeamsByMatch'] = [team('A', 'Sam')];
  const MatchStartDate = `2021-03-05 18:${30 + minutes}`;
  expect(startText(MatchStartDate)).toContain('06:3');
  await open({ MatchType: 0, MatchStartDate });
  await tap('Publish Result');
  vi.useRealTimers();
  expect(family.opened[0]?.[0]).toBe(opens);
  expect(toasts()).toEqual(opens ? [] : ['cannot publish future match']);
});

it('shows a published result from the history, with its comment as plain text', async () => {
  // Built from local time and passed as text in milliseconds, so the expected 08:05 PM doesn't
  // depend on the time zone.
  const CreatedAt = `${new Date(2021, 2, 5, 20, 5).getTime()}`;
  await open({
    Hosts: [{ Name: 'Sam Hartley' }],
    Result: {
      CreatedAt,
      ResultStatus: 1,
      Winner: { Id: 'B' },
      ResultDetails: '[4,6]:[6,7]',
      resultDescription: storedComment('Close!\n<b>Again?</b>'),
    },
  });
  expect(findControl('Published')).toBeDefined();
  const outcome = element.querySelector('club-match-outcome')!;
  // The first brackets, 4 and 6, belong to team A and the second, 6 and 7, to team B, in the
  // sorted order. The tags show up in the text, so they weren't rendered as markup.
  expect(textOf(outcome)).toBe(
    'Sam Hartley, Priya Hartley 46VSWinner: Ivo Hartley 67Notes/Comments05 Mar 2021, 08:05 PMClose! <b>Again?</b>',
  );
  expect(element.querySelector('.footer')).toBeNull();
});

it('deletes the match and goes back', async () => {
  await open();
  await tap('Delete match');
  // Declining must not send anything; the second round confirms.
  await tapInAlert('No');
  expect(sent('deleteMatch')).toEqual([]);
  await tap('Delete match');
  await tapInAlert('Delete');
  expect(sent('deleteMatch')).toEqual([{ ParentClubKey: 'pc', MatchId: 'match' }]);
  expect(family.opened).toEqual([['back']]);
});

it('offers the invited players at the first tap after their list had failed to load', async () => {
  allowLoggedError('A read failed');
  const { checkAllParticipantsStatus } = answers;
  delete answers['checkAllParticipantsStatus'];
  await open();
  expect(toasts()).toEqual(['Failed to fetch invited players list']);
  // After a failed read, no count is shown rather than a count of zero.
  expect(findControl('Invited (0)')).toBeUndefined();
  // While the list is missing, the button for inviting players doesn't open a page.
  await tap('Invited', 'Invite players', 'Active');
  expect(family.opened).toEqual([]);
  // The list can be read again from here on, so the next tap has to load it before it offers Nia.
  answers['checkAllParticipantsStatus'] = checkAllParticipantsStatus;
  await tap('Add participant');
  await tapInAlert('Nia Hartley', 'OK');
  expect(sent('updateTeam')).toMatchObject([{ Players: ['ivo', 'nia'] }]);
});

it("shows an error if the server doesn't respond", async () => {
  allowLoggedError('A read failed');
  // Without the teams, the page shows a toast and a way to try again in place of the lineups.
  delete answers['getTeamsByMatch'];
  await open();
  expect(toasts()).toEqual(['Failed to fetch teams']);
  expect(textOf(element.querySelector('main')!)).toContain('Try again');
});
