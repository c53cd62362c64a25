/*
 * Runs the group conversation page with an in-memory database, a test phone and a mocked server.
 * Messages and unread counts are checked in the database, and notifications and deletions in the
 * requests that were sent. Switching `database.online` off holds a write back, so a test can type,
 * leave or open another group before the write is refused. Most expectations after sending use
 * `vi.waitFor`, because counting and notifying go on after the page has settled.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { newMessage } from '../../../club/chat/chat-record.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembergroupchatconversationPage } from './membergroupchatconversation.ts';

/**
 * `GroupKey` leads to `Group/red`, and `MemberGroupKey` to Sam's own count at
 * `MemberGroup/sam/own`.
 */
const red = { SessionKey: 'red', SessionName: 'Red', MemberGroupKey: 'own', GroupKey: 'red' };
/**
 * The key serves as both the sender's key and name. Sam's login key is `login`, so a message
 * written with it counts as Sam's own.
 */
const write = (key: string, text: string) =>
  newMessage({ $key: key, Name: key }, text, new Date(2027, 2, 7, 18, 5));

let database: MemoryDatabase;
let page: ComponentFixture<MembergroupchatconversationPage>;
let sent: readonly SentRequest[];

const element = () => page.nativeElement as HTMLElement;
const field = () => element().querySelector('textarea')!;
/**
 * Messages of others are `div` elements and the member's own are buttons, so the selector needs
 * both to keep them in their order on the screen.
 */
const messages = () =>
  [...element().querySelectorAll('club-message-list :is(div, button)')].map((message) =>
    message.textContent.replace(/\s+/g, ' ').trim(),
  );
const counts = () =>
  ['sam', 'priya', 'helen'].map((member) => database.records.read(`MemberGroup/${member}`));
/**
 * Notifications and deletions go to the same address. Only notifications have an `input` variable,
 * so the others are left out here.
 */
const pushes = () =>
  sent.flatMap(({ body }) => {
    const { input } = (body as { variables: { input?: { userFirebaseIds: string[] } } }).variables;
    return input ? [input] : [];
  });

async function open(group?: typeof red): Promise<void> {
  page = await showPage(MembergroupchatconversationPage, {
    selectedGroup: group,
    selectedParentClub: 'pc',
  });
  // Elements can only take the focus while they are in the document, which the arrow key test
  // relies on.
  document.body.append(element());
  await waitUntilStable(page);
}

async function send(text: string): Promise<void> {
  await enter('textarea', text);
  element().querySelector<HTMLElement>('[aria-label=Send]')!.click();
  await waitUntilStable(page);
}

beforeEach(async () => {
  // `gone` is inactive, and the expected notification leaves that member out.
  const member = (MemberKey: string, IsActive = true) => ({ MemberKey, IsActive });
  database = new MemoryDatabase({
    Group: {
      red: {
        Members: {
          a: member('sam'),
          b: member('priya'),
          c: member('helen'),
          d: member('gone', false),
        },
        Messages: {
          '-A1': write('priya', 'Hello'),
          '-A2': write('login', 'Hi'),
          '-A3': { ...write('priya', 'Secret'), IsActive: false },
        },
      },
    },
    MemberGroup: {
      sam: { own: { GroupKey: 'red', ReadCount: 3 } },
      priya: { one: { GroupKey: 'blue', ReadCount: 7 }, two: { GroupKey: 'red', ReadCount: 1 } },
    },
  });
  TestBed.configureTestingModule({
    providers: provideTestPhone(database),
  });
  await signInSam();
  // One response answers both kinds of request, so it holds the result of each.
  const data = { notifyGroupUsers: 'Success', deleteChat: { Id: '1' } };
  sent = mockRequests({ 'POST /graphql': { data } });
});

it('sends a message, and notifies the other members', async () => {
  await open(red);
  expect(messages()).toEqual([
    'priyaHello07-Mar 18:05',
    'Hi 07-Mar 18:05',
    'priyaThe message has been deleted.07-Mar 18:05',
  ]);
  // The empty text is dropped but the three spaces are sent as they are, so the 3 messages become
  // 4.
  await send('');
  await send('   ');
  expect(Object.values(database.records.read('Group/red/Messages')!).at(-1)).toEqual({
    CreatedAt: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\dZ$/),
    FromKey: 'login',
    FromName: 'Sam Hartley',
    IsActive: true,
    Message: '   ',
    Title: 'Member',
  });
  expect(messages()).toHaveLength(4);
  expect(field().value).toBe('');
  // Priya's count is found by its `GroupKey`: `two` belongs to `red` and goes from 1 to 2, while
  // `one` belongs to `blue` and stays at 7. The sender's own count doesn't rise, and Helen, who
  // has no record, doesn't get one.
  await vi.waitFor(() =>
    expect(counts()).toEqual([
      { own: { GroupKey: 'red', ReadCount: 3 } },
      { one: { GroupKey: 'blue', ReadCount: 7 }, two: { GroupKey: 'red', ReadCount: 2 } },
      null,
    ]),
  );
  expect(pushes()).toEqual([
    { userFirebaseIds: ['priya', 'helen'], message: '   ', heading: 'Red', parentClub: 'pc' },
  ]);
});

it('returns a refused message to the field, above the next one, and notifies nobody', async () => {
  allowLoggedError('A write failed');
  database.failingWrites = ['Group/red/Messages'];
  await open(red);
  // While the database is offline the write is neither accepted nor refused. That leaves time to
  // type the next message into the emptied field before the refusal comes.
  database.online = false;
  await send('See you at five');
  await enter('textarea', 'or six');
  database.online = true;
  // The refused text goes on a line above the newer one, so neither is lost.
  await vi.waitFor(() => expect(field().value).toBe('See you at five\nor six'));
  expect(document.querySelector('.toast.error')?.textContent).toContain("couldn't send");
  expect(pushes()).toEqual([]);
  expect(counts()[1]).toMatchObject({ two: { ReadCount: 1 } });
});

it('keeps a message that is refused after the member has left, but only for this group', async () => {
  allowLoggedError('A write failed');
  database.failingWrites = ['Group/red/Messages'];
  await open(red);
  database.online = false;
  await send('See you at five');
  // The page that sent the message is gone when the write fails, so the text has to be kept
  // outside it, under the key of its group.
  page.destroy();
  await open({ ...red, GroupKey: 'blue' });
  database.online = true;
  const toast = "We couldn't send your message to Red. Please try again.";
  // The toast names Red although the open page is for `blue`, and the field of `blue` stays empty.
  await vi.waitFor(() => expect(toasts()).toEqual([toast]));
  expect(field().value).toBe('');
  page.destroy();
  await open(red);
  expect(field().value).toBe('See you at five');
});

it('sends the first message to a group without other members', async () => {
  // Writing null removes the group with its members and messages. A notification is still
  // requested, with an empty list of recipients.
  database.records.write('Group/red', null);
  await open(red);
  expect(element().textContent).toContain('No messages yet');
  await send('Anybody here?');
  expect(messages()).toHaveLength(1);
  await vi.waitFor(() => expect(pushes()).toMatchObject([{ userFirebaseIds: [] }]));
});

it("only deletes the member's own messages", async () => {
  await open(red);
  const showsSheet = vi.spyOn(HTMLDialogElement.prototype, 'showModal');
  // The first two elements are `-A1` from Priya and `-A2` from Sam's login, so the click on the
  // first must not open the sheet.
  const [other, own] = element().querySelectorAll<HTMLElement>(
    'club-message-list :is(div, button)',
  );
  other!.click();
  expect(showsSheet).not.toHaveBeenCalled();
  own!.click();
  expect(showsSheet).toHaveBeenCalledOnce();
  const actions = [...element().querySelectorAll<HTMLElement>('dialog .action')];
  actions.find(({ textContent }) => textContent.includes('Delete'))!.click();
  await vi.waitFor(() =>
    expect(sent).toMatchObject([
      { body: { variables: { deleteChat: { GroupId: 'red', MessageKey: '-A2' } } } },
    ]),
  );
});

it.each([
  { when: 'the member goes back', leave: () => page.destroy() },
  {
    when: 'the app goes to the background',
    // A browser reports a hidden page through `visibilityState` and this event, so both are needed
    // to imitate the change.
    leave: () => {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
      document.dispatchEvent(new Event('visibilitychange'));
    },
  },
])('marks everything as read when $when', async ({ leave }) => {
  await open(red);
  leave();
  await vi.waitFor(() => expect(counts()[0]).toEqual({ own: { GroupKey: 'red', ReadCount: 0 } }));
});

it("stops the Tab key at one of the member's messages, and moves to the others with arrow keys", async () => {
  await open(red);
  await send('Who is here?');
  const own = [...element().querySelectorAll<HTMLElement>('club-message-list button')];
  const stops = () => own.map(({ tabIndex }) => tabIndex);
  // Sam's own messages are `-A2` and the one just sent. The newest is the tab stop at first, and
  // focusing the older one moves the stop there.
  expect(stops()).toEqual([-1, 0]);
  own[1]!.focus();
  own[1]!.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowUp' }));
  await waitUntilStable(page);
  expect(document.activeElement).toBe(own[0]);
  expect(stops()).toEqual([0, -1]);
});

it('reads and sends nothing if it is opened without a group', async () => {
  await open();
  expect(element().textContent).toContain('No chat chosen');
  expect(element().querySelector('textarea')).toBeNull();
  // Leaving normally resets the unread count. Without a group there is no count to reset, so Sam's
  // stays at 3.
  page.destroy();
  expect(database.openReads).toEqual([]);
  expect(counts()[0]).toMatchObject({ own: { ReadCount: 3 } });
});
