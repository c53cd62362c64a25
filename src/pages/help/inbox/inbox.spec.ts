/*
 * Tests the list of conversations together with the panel for a new message, down to the requests,
 * the toasts and the copy stored on the phone. Responses are registered before the page opens,
 * because opening it already asks for the list. The tests cover the order of the list, the phone's
 * copy, sending, a list that arrives late, and what the form keeps after an error. The helpers
 * work on the page that open() last created.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { PhoneStorage } from '../../../phone/storage.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockPendingRequests } from '../../../testing/mock-pending-requests.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { InboxPage } from './inbox.ts';

const listing = 'POST /node/posts/chat/listposts';
const sending = 'POST /node/posts/chat/send';

/**
 * A conversation as the club's server lists it, with its requests in an object by key, not in an
 * array. The subject is also the key, so a test can tell conversations apart by subject.
 */
const conversation = (Subject: string, marks: object = {}) => ({
  Key: Subject,
  Subject,
  UpdatedAt: 1,
  Userkey: 'login',
  ParentClubKey: 'pc',
  Username: 'Sam Hartley',
  Chat_Status: 'active',
  Request: { r1: { ReqMsg: 'Where?', CreatedAt: 1, Username: 'Sam Hartley' } },
  ...marks,
});

const newMessage = '[aria-label="New message"]';

let family: PayingFamily;
let page: ComponentFixture<InboxPage>;

const field = <E extends HTMLElement>(selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<E>(selector)!;
const subjects = () =>
  [...(page.nativeElement as HTMLElement).querySelectorAll('li .who b + span')].map(
    (subject) => subject.textContent,
  );

async function open(): Promise<void> {
  page = await showPage(InboxPage);
}

async function tap(selector: string): Promise<void> {
  field(selector).click();
  await waitUntilStable(page);
}

/**
 * Expects the panel to be closed, since it starts with the button that opens it. An empty title
 * leaves the subject missing.
 */
async function send(title: string, message: string): Promise<void> {
  await tap(newMessage);
  await enter('input', title);
  await enter('textarea', message);
  await tap('.footer button');
}

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  TestBed.inject(SharedServices).setnodeURL('/node');
});

it('lists the latest conversation first, even among equal times, and opens one', async () => {
  // A and B have the same time, so the one listed later, B, comes first. 'new' has a later time
  // and leads the list.
  const data = [conversation('A'), conversation('B'), conversation('new', { UpdatedAt: 2 })];
  mockRequests({ [listing]: { data } });
  await open();
  expect(subjects()).toEqual(['new', 'B', 'A']);
  field('li button').click();
  // The request has become an array entry that carries its key, r1, and an empty list of replies.
  expect(family.opened).toMatchObject([
    ['ComposePage', { chatObj: { Key: 'new', Request: [{ Key: 'r1', Response: [] }] } }],
  ]);
});

it("shows the phone's copy of the member's own conversations if the club can't be reached", async () => {
  allowLoggedError('A read failed');
  mockRequests({ [listing]: new Error('offline') });
  const others = conversation('someone else’s', { Userkey: 'other' });
  // The phone's copy also holds another member's conversation, which must not appear here.
  localStorage.setItem('Posts', JSON.stringify([conversation('mine'), others]));
  await open();
  expect(subjects()).toEqual(['mine']);
});

it('says when there are no conversations', async () => {
  mockRequests({ [listing]: { data: [] } });
  await open();
  expect(field('main').textContent).toContain('No chat available');
  expect(localStorage.getItem('Posts')).toBeNull();
});

it('sends a message with the current time, and empties the form', async () => {
  const sent = mockRequests({ [listing]: { data: [] }, [sending]: new Response('Saved') });
  await open();
  // The exact time of sending can't be known, so the test only requires that it isn't before this
  // moment.
  const before = Date.now();
  await send('Café', 'Open on Sundays?');
  expect(toasts()).toEqual(['Message sent successfully']);
  const { body } = sent.find(({ endpoint }) => endpoint === sending)!;
  expect(body).toMatchObject({
    OtherInfo: {
      Userkey: 'login',
      Username: 'Sam Hartley',
      ParentClubKey: 'pc',
      VenueKey: 'riverside',
      Subject: 'Café',
      Status: 'unread',
      Chat_Status: 'active',
    },
    ChatObj: { ReqMsg: 'Open on Sundays?', IsActive: true, Username: 'Sam Hartley' },
    Venues: [{ VenueKey: 'riverside', VenueName: '' }],
  });
  const { OtherInfo, ChatObj } = body as Record<string, { CreatedAt: number }>;
  expect(OtherInfo!.CreatedAt).toBeGreaterThanOrEqual(before);
  // Both parts need the same time. Two separate readings of the clock could differ by a
  // millisecond.
  expect(ChatObj!.CreatedAt).toBe(OtherInfo!.CreatedAt);

  // The panel is opened again to show that the draft itself is empty, not just that the panel has
  // closed.
  await tap(newMessage);
  expect(field<HTMLInputElement>('input').value).toBe('');
  expect(field<HTMLButtonElement>('.footer button').disabled).toBe(true);
});

it('reports success even if the phone has no room for a copy', async () => {
  mockRequests({ [listing]: { data: [] }, [sending]: new Response('Saved') });
  await open();
  // Storing fails only from here on, after the page has opened. The club has the message by then,
  // so an error could lead the member to send it twice.
  vi.spyOn(TestBed.inject(PhoneStorage), 'set').mockRejectedValue(new Error('The quota is used'));
  await send('Café', 'Open on Sundays?');
  expect(toasts()).toEqual(['Message sent successfully']);
});

it('shows a message that was sent while the list was loading', async () => {
  // Sending is answered at once, while requests for the list wait until the test responds.
  const asked = mockPendingRequests({ send: null });
  await open();
  await send('Café', 'Open on Sundays?');
  // The page asks for the list when it opens, and again after the message is sent.
  const [older, newer] = asked.filter(({ path }) => path === 'listposts');
  // This answer is from before the message and lacks it. It must neither remove 'Café' nor bring
  // in 'old'.
  older!.respond([conversation('old')]);
  await waitUntilStable(page);
  expect(subjects()).toEqual(['Café']);
  // The message is listed already, but it can't be opened until a newer list contains it.
  expect(field<HTMLButtonElement>('li button').disabled).toBe(true);
  expect(localStorage.getItem('Posts')).toContain('Café');
  newer!.respond([conversation('Café')]);
  await waitUntilStable(page);
  expect(field<HTMLButtonElement>('li button').disabled).toBe(false);
});

it('asks for a subject, and keeps an unsent message', async () => {
  allowLoggedError("Couldn't send the message");
  // Only the list has a response, so the message fails once it gets past the check for a subject.
  const sent = mockRequests({ [listing]: { data: [] } });
  await open();
  await send('', 'Open on Sundays?');
  expect(toasts()).toEqual(['Please enter subject']);
  expect(sent.filter(({ endpoint }) => endpoint === sending)).toEqual([]);

  // Closing the panel must not lose the message. Only the subject is typed afterwards, so the text
  // found at the end dates from the first try and has also survived the failed request.
  await tap('[aria-label="Close"]');
  await tap(newMessage);
  await enter('input', 'Café');
  await tap('.footer button');
  expect(toasts().at(-1)).toBe('There was a problem. Please try again.');
  expect(field<HTMLTextAreaElement>('textarea').value).toBe('Open on Sundays?');
});
