/*
 * Tests the page that invites players, with the network replaced by the entries in `answers`. Each
 * test starts with a signed-in member and one player who is already invited, then ticks rows and
 * presses the button as a user would. The results are read from the rows on the screen, the
 * recorded requests and the values passed to `CLOSE_OVERLAY`. The mock keeps using the `answers`
 * object, so a test can delete an entry to make a later request fail.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { CLOSE_OVERLAY } from '../../../services/navigation/navigation.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { type GraphQLRequest, mockGraphQL } from '../../../testing/mock-graphql.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MatchinviteplayersPage } from './matchinviteplayers.ts';

let page: ComponentFixture<MatchinviteplayersPage>;
let element: HTMLElement;
let answers: Record<string, unknown>;
let requests: readonly GraphQLRequest[];
/** What the modal was closed with. */
let closed: unknown[];

beforeEach(async () => {
  answers = {
    getAllMembersByParentClubNMemberType: [
      { FirebaseKey: 'sam', FirstName: 'Sam', LastName: 'Hartley', DOB: '1985-03' },
      { FirebaseKey: 'ada', FirstName: 'Ada', LastName: null, DOB: null },
      { FirebaseKey: 'nia', FirstName: null, LastName: 'Evans', DOB: '1995-07-01' },
    ],
    invitePlayers: 'Success',
  };
  requests = mockGraphQL(answers);
  closed = [];
  const family = new PayingFamily();
  const close = async (result: unknown) => void closed.push(result);
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: CLOSE_OVERLAY, useValue: close }],
  });
  await family.signIn();
  // Only `Date` is faked, so timers still run while the page loads. Months count from 0, so today
  // is 5 May 2027: a birth in March 1985 gives 42, while one in July 1995 gives 31, as that
  // birthday is still to come.
  vi.useFakeTimers({ now: new Date(2027, 4, 5), toFake: ['Date'] });
  page = await showPage(MatchinviteplayersPage, {
    selectedmatchId: 'match',
    existed_members: [{ Id: '1', User: { FirebaseKey: 'sam' } }],
  });
  // The ages have been rendered by now. Later checks compare the text of just one row, which has
  // no age.
  vi.useRealTimers();
  element = page.nativeElement as HTMLElement;
});

const rows = () =>
  [...element.querySelectorAll<HTMLElement>('.choice')].map((row) => {
    // These are the live properties of the checkbox, so they reflect clicks, which the HTML
    // attributes wouldn't.
    const { checked, disabled } = row.querySelector('input')!;
    return `${row.textContent.trim()}${checked ? ', ticked' : ''}${disabled ? ', disabled' : ''}`;
  });

async function tick(name: string): Promise<void> {
  const row = [...element.querySelectorAll('.choice')].find((one) =>
    one.textContent.includes(name),
  );
  // A name that matches no row throws here, so a misspelt name can't pass unnoticed.
  row!.querySelector('input')!.click();
  await waitUntilStable(page);
}

const add = () => element.querySelector<HTMLElement>('.footer button')!;
const invitations = () => requests.filter(({ field }) => field === 'invitePlayers');

it('invites all ticked players once, even if a search hides them', async () => {
  expect(rows()).toEqual(['Sam Hartley (42), ticked, disabled', 'Ada (N.A)', 'Evans (31)']);
  await tick('Evans');
  await tick('Ada');
  // The search ignores case and hides a ticked row, whose tick must survive.
  await enter('input', 'aDa');
  expect(rows()).toEqual(['Ada (N.A), ticked']);
  // A search for a space counts as no search and brings back all three rows.
  await enter('input', ' ');
  expect(rows()).toHaveLength(3);
  add().click();
  // The second click comes while the first request is still running and must not send another.
  add().click();
  await waitUntilStable(page);
  // The keys are in the order of the ticks, "nia" before "ada", not in the order of the list.
  expect(invitations()).toMatchObject([
    {
      variables: { InvitationInput: { MatchId: 'match', InvitedBy: 'sam', Users: ['nia', 'ada'] } },
    },
  ]);
  expect(closed).toEqual([{ canRefreshData: true }]);
});

it('stays open and keeps the ticks if the request fails', async () => {
  allowLoggedError("The players weren't invited");
  delete answers['invitePlayers'];
  await tick('Ada');
  add().click();
  await waitUntilStable(page);
  expect(document.querySelector('.toast')!.textContent).toBe('Player invite failed');
  expect(rows()).toContain('Ada (N.A), ticked');
  expect(closed).toEqual([]);
});
