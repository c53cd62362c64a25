/*
 * Checks how a member's question to the organisers is prepared, sent and kept. A signed-in family
 * and a tournament stand in the test database, and the mail request gets a mocked reply. Tests
 * edit the form through the page's own fields, then look at the request in `sent`, the navigation
 * in `family.opened` or the text still in the box.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { emailEndpoint, mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage } from '../../../testing/screen.ts';
import { addTournament, juniorOpenPath } from '../../../testing/tournament.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ContactByMember } from './contact-by-member.ts';

/**
 * The mocked replies are listed by this action, so the setup and the failure test must use the
 * same one.
 */
const mailAction = emailEndpoint('SessionQueryMail/');

let family: PayingFamily;
let page: ComponentFixture<ContactByMember>;
let sent: readonly SentRequest[];

/**
 * Takes the first match on the page, so 'input' means the subject field. The result is asserted to
 * exist; a selector that matches nothing fails where it's used.
 */
const field = <E extends HTMLElement>(selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<E>(selector)!;
const message = () => field<HTMLTextAreaElement>('textarea').value;
/**
 * Send is picked by its place as the last button of the footer, not by its text.
 */
const send = () => field('.footer .button:last-child').click();

async function open(TournamentKey = 'open'): Promise<void> {
  page = await showPage(ContactByMember, { TournamentKey });
}

beforeEach(async () => {
  sent = mockRequests({ [mailAction]: 'Success' });
  family = new PayingFamily();
  addTournament(family);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

it('prepares, signs and sends a question', async () => {
  await open();
  // The date is matched by shape only, such as "Sat, 6th Mar", so the test doesn't depend on the
  // day it runs.
  expect(message()).toMatch(
    /^Dear Riverside, \n\nI would like to know more about Junior Open, scheduled on \w{3}, \d+\w\w \w{3} at Riverside Hall, Reading\n\n\nThanks,\nSam Hartley\nPh: 07700900101\nsam@club.example$/,
  );
  await enter('input', 'Rackets');
  send();
  // Going back follows the reads and the request, so once it's recorded the request can be
  // examined.
  await vi.waitFor(() => expect(family.opened).toEqual([['back']]));
  // The subject is expected in three fields: Subject, Type and CCName.
  const form = new URLSearchParams(String(sent[0]?.body));
  expect(Object.fromEntries(form)).toMatchObject({
    ToEmail: 'tennis@qrn.example',
    ToName: 'Riverside',
    Subject: 'Rackets',
    Type: 'Rackets',
    CCName: 'Rackets',
    MemberName: 'Sam Hartley',
    ActivityCategoryKey: 'juniors',
    Date: '',
  });
  // CCEmail[] occurs more than once, and an object made from the form would keep only the last.
  // getAll counts them both.
  expect(form.getAll('CCEmail[]')).toHaveLength(2);
});

it('updates the message with the tournament until the member edits it', async () => {
  await open();
  family.database.records.write(`${juniorOpenPath}/TournamentName`, 'Spring Open');
  await waitUntilStable(page);
  // The new name and the closing must each occur once, which shows that the text was replaced and
  // not added to.
  expect(message().match(/Spring Open|Thanks/g)).toEqual(['Spring Open', 'Thanks']);
  await enter('textarea', 'Is there lunch?');
  family.database.records.write(`${juniorOpenPath}/TournamentName`, 'Summer Open');
  await waitUntilStable(page);
  expect(message()).toBe('Is there lunch?');
});

it("keeps a question that couldn't be sent", async () => {
  allowLoggedError('The email was not sent');
  // This replaces the successful reply from the setup. It has to happen before the question is
  // sent.
  mockRequests({ [mailAction]: new Response('', { status: 500 }) });
  await open();
  await enter('textarea', 'Is there lunch?');
  send();
  await vi.waitFor(() =>
    expect(document.querySelector('.toast')?.textContent).toContain("couldn't send"),
  );
  // A failure must neither clear the text nor leave the page, so that the member can try again.
  expect([message(), family.opened]).toEqual(['Is there lunch?', []]);
});

it('can be opened without a tournament', async () => {
  await open('');
  expect(field('main').textContent).toContain('No tournament chosen');
});
