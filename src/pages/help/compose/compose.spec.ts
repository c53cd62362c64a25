/*
 * Drives the page of one conversation through its text field, Send button and lock, with mocked
 * requests. The signed-in member has the key 'login', and whether a conversation's Userkey equals
 * it decides between adding a request and replying. The tests cover both kinds of message,
 * closing, and requests that fail or end after the page is gone. The helpers share one page
 * variable, so a test has to open a page before it writes or looks for the lock.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { type ListedConversation, newConversation } from '../../../club/help-desk/conversation.ts';
import { HelpDesk } from '../../../club/help-desk/help-desk.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError, waitForLoggedError } from '../../../testing/logged-errors.ts';
import { mockPendingRequests } from '../../../testing/mock-pending-requests.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ComposePage } from './compose.ts';

/**
 * Belongs to the signed-in member by default. The marks are spread last, so they replace the
 * defaults. The last request has neither text nor replies, which lets a test check that it isn't
 * shown as a message.
 */
const conversation = (marks: object = {}): ListedConversation => ({
  Key: 'talk',
  Subject: 'Café',
  UpdatedAt: 1,
  Userkey: 'login',
  ParentClubKey: 'pc',
  Username: 'Sam Hartley',
  Chat_Status: 'active',
  Request: [
    {
      Key: 'first',
      ReqMsg: 'Open?',
      CreatedAt: 1,
      Username: 'Sam',
      Response: [{ ansmsg: 'Yes.', repliedAt: 2, Username: 'Joan' }],
    },
    { Key: 'last', ReqMsg: '', CreatedAt: 3, Username: 'Sam', Response: [] },
  ],
  ...marks,
});

let family: PayingFamily;
let page: ComponentFixture<ComposePage>;

const element = () => page.nativeElement as HTMLElement;
/**
 * Null if the page shows no lock, as for a member who didn't start the conversation.
 */
const lock = () => element().querySelector<HTMLElement>('[aria-label="Close conversation"]');

/**
 * Registers the responses before the page exists, and returns the list that records the requests.
 * The tests of failures leave out the response, so that the request fails.
 */
async function open(chatObj: ListedConversation | undefined, responses = {}) {
  const sent: readonly SentRequest[] = mockRequests(responses);
  // A copy is stored from the start, so that a test can see that sending removes it.
  localStorage.setItem('Posts', '[]');
  page = await showPage(ComposePage, { chatObj });
  return sent;
}

async function write(text: string): Promise<void> {
  await enter('textarea', text);
  element().querySelector<HTMLElement>('[aria-label="Send"]')!.click();
  await waitUntilStable(page);
}

// Signing in comes before the page is created, because the page reads the user once, during
// construction.
beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  TestBed.inject(SharedServices).setnodeURL('/node');
});

it('shows each request under its owner’s name, and its replies', async () => {
  await open(conversation());
  const messages = [...element().querySelectorAll('.message')];
  // Compares just the first two parts of each message, the name and the text. The conversation
  // holds two requests and one reply, but the empty request adds no row, so two rows remain.
  expect(
    messages.map(({ children }) => [...children].slice(0, 2).map((part) => part.textContent)),
  ).toEqual([
    ['Sam Hartley', 'Open?'],
    ['Joan', 'Yes.'],
  ]);
});

it('adds a message from its owner, and goes back', async () => {
  const talk = conversation();
  const address = 'POST /node/posts/chat/sendmembermsg';
  // The response is plain text instead of JSON, and still has to count as success.
  const sent = await open(talk, { [address]: new Response('Saved') });
  await write('On Sundays?');
  const about = { chatKey: 'talk', ReqKey: 'last', Userkey: 'login', isAdmin: false, ansmsg: '' };
  expect(sent).toMatchObject([
    {
      endpoint: address,
      body: { OtherInfo: about, ChatObj: { ReqMsg: 'On Sundays?', Username: 'Sam Hartley' } },
    },
  ]);
  expect(toasts()).toEqual(['Message sent']);
  expect(family.opened).toEqual([['back']]);
  // The conversation that was passed in now ends with the new message, without another read of the
  // list.
  expect(talk.Request.at(-1)?.ReqMsg).toBe('On Sundays?');
  expect(localStorage.getItem('Posts')).toBeNull();
});

it('replies to another member in the member’s own name, even on the second try', async () => {
  allowLoggedError("Couldn't send the message");
  const talk = conversation({ Userkey: 'other', Username: 'Priya Nair' });
  // The first try has no response and fails. The text then has to be back in the field, and the
  // conversation must not have gained a reply.
  const failing = await open(talk);
  expect(lock()).toBeNull();
  await write('From nine.');
  expect(toasts()).toEqual(['There was a problem. Please try again.']);
  expect(element().querySelector('textarea')?.value).toBe('From nine.');
  expect(talk.Request.at(-1)?.Response).toEqual([]);

  const address = 'POST /node/posts/chat/reply';
  const sent = mockRequests({ [address]: {} });
  await write('From nine.');
  const reply = { Userkey: 'login', Username: 'Sam Hartley', ansmsg: 'From nine.', ReqKey: 'last' };
  // Both tries must carry the member's own key 'login' and name, not 'other' and Priya Nair from
  // the conversation.
  expect([failing[0]?.body, sent[0]?.body]).toMatchObject([reply, reply]);
  expect(toasts().at(-1)).toBe('Replied successfully');
  expect(talk.Request.at(-1)?.Response).toMatchObject([reply]);
});

it('names the conversation if a message fails after the member has left', async () => {
  allowLoggedError("Couldn't send the message");
  await open(conversation());
  await enter('textarea', 'On Sundays?');
  element().querySelector<HTMLElement>('[aria-label="Send"]')!.click();
  // The page goes while the message is still on its way, so the failure arrives when the member no
  // longer sees the conversation. That is why the toast has to name it.
  page.destroy();
  const toast = "We couldn't send your message to Café. Please try again.";
  await vi.waitFor(() => expect(toasts()).toEqual([toast]));
});

it('asks its owner before it closes', async () => {
  const address = 'POST /node/posts/chat/statuschange';
  // Declined at first, so the first tap must send nothing. The same spy then confirms the second
  // tap.
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(false);
  const sent = await open(conversation(), { [address]: {} });
  lock()!.click();
  await waitUntilStable(page);
  expect(sent).toEqual([]);
  confirm.mockResolvedValue(true);
  lock()!.click();
  await waitUntilStable(page);
  expect(sent).toMatchObject([
    { endpoint: address, body: { chatstatus: 'closed', chatKey: 'talk' } },
  ]);
  expect(toasts()).toEqual(['Your conversation has been closed']);
  expect(family.opened).toEqual([['back']]);
});

it('shows no toast on the next page if the member leaves before it has closed', async () => {
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  const asked = mockPendingRequests();
  page = await showPage(ComposePage, { chatObj: conversation() });
  lock()!.click();
  // The confirmation resolves asynchronously, so the request isn't there right after the tap.
  // Leaving any earlier would test a different case, and there would be nothing to respond to.
  await vi.waitFor(() => expect(asked).toHaveLength(1));
  page.destroy();
  asked[0]!.respond({});
  await waitUntilStable(page);
  expect(toasts()).toEqual([]);
});

it('stays open if it cannot be closed', async () => {
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  await open(conversation());
  lock()!.click();
  await waitForLoggedError("Couldn't close the conversation");
  // Neither a toast nor a step back: the failure reaches only the log, and the member stays on the
  // page.
  expect([toasts(), family.opened]).toEqual([[], []]);
});

it('follows the list of conversations, so that one that closes late accepts no more messages', async () => {
  // The list holds a closed version of the conversation under the same key, 'talk', while the page
  // is opened with an active one.
  const listed = { data: [conversation({ Chat_Status: 'closed' })] };
  await open(conversation(), { 'POST /node/posts/chat/listposts': listed });
  expect(element().querySelector('textarea')).not.toBeNull();
  const member = newConversation(TestBed.inject(SignedInMember).user()!, '');
  // Reading the list through the shared help desk has to be enough to update the open page,
  // although the page's input stays the same.
  await lastValueFrom(TestBed.inject(HelpDesk).conversations(() => member));
  await waitUntilStable(page);
  expect(element().querySelector('textarea')).toBeNull();
});

it('accepts no more messages once it is closed', async () => {
  await open(conversation({ Chat_Status: 'closed' }));
  expect(element().textContent).toContain('This conversation has been closed.');
  expect(element().querySelector('textarea')).toBeNull();
  // The owner still sees the lock after closing, now marked as pressed.
  expect(lock()?.ariaPressed).toBe('true');
});

it('can be opened without a conversation', async () => {
  await open(undefined);
  expect(element().textContent).toContain('No conversation chosen');
});
