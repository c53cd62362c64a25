/*
 * Renders the chat list against an in-memory database and a mocked server, then reads the rows
 * back as plain text. The server's response supplies the names and order of the chats, while
 * latest messages and unread counts come from the `Group` and `MemberGroup` records set up before
 * each test. `open` takes the response to give, so a test can pass chats or a failure. Later
 * writes to the database show which changes reach the rows that are already on the screen.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { newMessage } from '../../../club/chat/chat-record.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembergroupchatPage } from './membergroupchat.ts';

/**
 * The default key `count-tennis` matches a record under `MemberGroup/sam`, which is how a chat
 * finds its unread count. `new` gets `count-new`, which has no record, so its row shows no count.
 */
const chat = (name: string, MemberGroupKey = `count-${name}`) => ({
  SessionKey: name,
  SessionName: name,
  MemberGroupKey,
  GroupKey: name,
});
/**
 * Months start at 0 in a `Date`, so month 2 gives the `07-Mar` in the expected rows.
 */
const from = (Name: string, text: string) =>
  newMessage({ $key: 'other', Name }, text, new Date(2027, 2, 7, 12));

let database: MemoryDatabase;
let page: ComponentFixture<MembergroupchatPage>;
let sent: readonly SentRequest[];
const push = vi.fn(async () => true);

const rows = () =>
  [...(page.nativeElement as HTMLElement).querySelectorAll('.card.row')].map((row) =>
    row.textContent.replace(/\s+/g, ' ').trim(),
  );

async function open(response: unknown): Promise<void> {
  // The response has to be in place before the page is created, because the page asks for the
  // chats without any further call.
  sent = mockRequests({ 'POST /graphql': response });
  page = TestBed.createComponent(MembergroupchatPage);
  document.body.append(page.nativeElement as HTMLElement);
  await waitUntilStable(page);
}

beforeEach(async () => {
  database = new MemoryDatabase({
    Group: {
      tennis: { LastMessage: from('member', 'Hello') },
      football: { LastMessage: { ...from('Member', 'Secret'), IsActive: false } },
    },
    MemberGroup: {
      sam: {
        'count-tennis': { GroupKey: 'tennis', ReadCount: 12 },
        'count-football': { GroupKey: 'football', ReadCount: 0 },
      },
    },
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { push } },
    ],
  });
  await signInSam();
});

const three = {
  data: { getAllMemberChats: ['tennis', 'football', 'new'].map((name) => chat(name)) },
};

it("shows each chat with its latest message and unread count, in the server's order", async () => {
  await open(three);
  expect(sent).toMatchObject([
    {
      body: {
        variables: { ChatInput: { ParentClub: 'pc', ClubKey: 'riverside', MemberKey: 'sam' } },
      },
    },
  ]);
  expect(rows()).toEqual([
    'tennis Me: Hello 12 unread 07-Mar',
    'football Member: The message has been deleted. 07-Mar',
    'new',
  ]);
  // `new` starts without a `Group` record and shows just its name. This write has to reach the row
  // through the live read, as no second request is made.
  database.records.write('Group/new/LastMessage', from('Ben', 'Welcome'));
  await waitUntilStable(page);
  expect(rows()[2]).toBe('new Ben: Welcome 07-Mar');
});

it('keeps the list as it was while the member reads a conversation', async () => {
  await open(three);
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>('.card')!.click();
  await waitUntilStable(page);
  expect(push).toHaveBeenCalledWith('MembergroupchatconversationPage', {
    selectedGroup: expect.objectContaining({ GroupKey: 'tennis', ReadCount: 12 }),
    selectedParentClub: 'pc',
  });
  // `push` resolves to true here, so the page ends its database reads.
  expect(database.openReads).toEqual([]);

  // The count falls from 12 to 0 in the database, but the row still says 12, even after the page
  // is marked as revisited.
  database.records.write('MemberGroup/sam/count-tennis/ReadCount', 0);
  TestBed.inject(PageVisits).markRevisited(document.body);
  await waitUntilStable(page);
  expect(rows()[0]).toContain('12 unread');
  expect(sent).toHaveLength(1);
});

it("shows an error if the chats can't be fetched", async () => {
  allowLoggedError('A read failed');
  await open(new Response('', { status: 500 }));
  expect(document.body.textContent).toContain('Chat fetch failed');
  expect(rows()).toEqual([]);
});

it("shows the time of today's messages, and their day from tomorrow on", async () => {
  // The messages are from 12:00 on this same day, so the row shows a time until the day changes.
  vi.setSystemTime(new Date(2027, 2, 7, 20));
  await open(three);
  expect(rows()[0]).toBe('tennis Me: Hello 12 unread 12:00');
  await comeBackAfter(1);
  expect(rows()[0]).toBe('tennis Me: Hello 12 unread 07-Mar');
});
