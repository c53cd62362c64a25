/*
 * Checks who receives a message, what is stored for them and what the member sees after a success
 * or a failure. The inboxes are read straight from the test database, and push requests are caught
 * before they leave. Most tests follow the same path: open the page with some parameters, write a
 * text, then compare the inboxes, the requests, the pages opened and the toasts.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { inboxPath } from '../../../club/notification/member-notification.ts';
import { staffInboxPath } from '../../../club/notification/staff-notifier.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { Notify } from './notify.ts';

const push = `POST ${clubSettings.nestURL}/pushnotification/publish`;
const own = inboxPath({ parentClubKey: 'pc', clubKey: 'riverside', memberKey: 'sam' });
/**
 * The order matters, because the names of the filled inboxes are compared in this order.
 */
const inboxes = {
  own,
  ben: staffInboxPath('Coach/pc/ben'),
  ana: staffInboxPath('Coach/pc/ana'),
  administrators: staffInboxPath('ParentClub/pc'),
};

const ben = { $key: 'ben', FirstName: 'Ben', LastName: 'Okoro' };
const ana = { $key: 'ana', FirstName: 'Ana', LastName: 'Ruiz' };
const place = { ParentClubKey: 'pc', CoachKey: 'ana' };
const aboutPlace = { SelectedSession: place, Page: 'NotifySessionDetails' };

let family: PayingFamily;
let page: ComponentFixture<Notify>;
let sent: readonly SentRequest[];

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // Ana's record names no device, so a message to her alone causes no push. The one push for a
  // message about a session is therefore the administrators'.
  family.database.records.write('Coach/Type2/pc/ana', { FirstName: 'Ana', LastName: 'Ruiz' });
  sent = mockRequests({ [push]: { status: 200 } });
});

async function open(parameters: object): Promise<void> {
  page = await showPage(Notify, parameters);
}

async function write(text: string): Promise<void> {
  await enter('textarea', text);
  // Taps twice without waiting in between. Since the tests expect one notice for each recipient,
  // the second tap must not send again.
  for (let taps = 0; taps < 2; taps++)
    element().querySelector<HTMLElement>('.button:not(.secondary)')!.click();
  await waitUntilStable(page);
}

const element = () => page.nativeElement as HTMLElement;
const textarea = () => element().querySelector('textarea')!;
/**
 * An inbox that was never written counts as empty.
 */
const notices = (inbox: string) => Object.values(family.read<Record<string, object>>(inbox) ?? {});
const filled = () =>
  Object.entries(inboxes)
    .filter(([, path]) => notices(path).length)
    .map(([who]) => who);

it.each([
  {
    to: 'a coach with a known device',
    parameters: { coachInformation: ben },
    reached: ['own', 'ben'],
    pushes: 1,
  },
  {
    to: 'a coach without a device',
    parameters: { coachInformation: ana },
    reached: ['own', 'ana'],
    pushes: 0,
  },
  {
    to: 'the coach of a session',
    parameters: aboutPlace,
    reached: ['own', 'ana', 'administrators'],
    pushes: 1,
  },
])(
  'a message to $to reaches $reached, with $pushes pushes',
  async ({ parameters, reached, pushes }) => {
    await open(parameters);
    await write('Mia comes\nlater');
    expect(filled()).toEqual(reached);
    // The body of a push is the same for a coach and for the administrators. With no pushes
    // expected, the list is empty.
    expect(sent.map(({ body }) => body)).toEqual(
      Array.from({ length: pushes }, () => ({
        parentClubKey: 'pc',
        memberKey: 'blank',
        messegeHeader: 'string',
        messegeBody: 'Mia comes\nlater',
        sentTo: 'admin',
      })),
    );
    expect([toasts(), family.opened]).toEqual([['Notification sent successfully'], [['back']]]);
  },
);

it('sends everyone the same message, and keeps a copy with its recipients', async () => {
  await open(aboutPlace);
  // An empty text can be sent too.
  await write('');
  // CreatedTime has the form of a Date turned into text. ComposeOn has no leading zeros: 2027-3-5
  // matches, 2027-03-05 doesn't.
  const notice = {
    CreatedTime: expect.stringMatching(
      /^\w{3} \w{3} \d\d \d{4} \d\d:\d\d:\d\d GMT[+-]\d{4} \(.+\)$/,
    ),
    ComposeOn: expect.stringMatching(/^\d{4}-[1-9]\d?-[1-9]\d?$/),
    Message: '',
    Purpose: '',
    SendBy: 'Member',
    Status: 'Unread',
  };
  // Recipients see who wrote the message. The member's own copy names the recipients instead: the
  // coach, and the club by its key.
  const received = {
    ...notice,
    Member: { 0: { Name: 'Sam Hartley', Key: 'sam', ClubKey: 'riverside', SignedUpType: 1 } },
  };
  expect(notices(inboxes.ana)).toEqual([received]);
  expect(notices(inboxes.administrators)).toEqual([received]);
  expect(notices(own)).toEqual([
    { ...notice, Coach: { 0: { Name: 'Ana Ruiz', Key: 'ana' } }, Admin: { 0: { Key: 'pc' } } },
  ]);
});

it('reaches nobody and keeps the text if any part of the write is refused', async () => {
  allowLoggedError('A write failed');
  // Only the administrators' inbox refuses the write, yet the coach's and the member's must stay
  // empty as well, and no push may go out.
  family.database.failingWrites = [inboxes.administrators];
  await open(aboutPlace);
  await write('Mia comes later');
  expect([filled(), sent, family.opened]).toEqual([[], [], []]);
  expect(toasts()).toEqual(["We couldn't send your message. Please try again."]);
  expect(textarea().value).toBe('Mia comes later');
});

// In each case the page ends up without a coach's key: no record is found for "eve", the passed
// coach lacks one, or there is no place to take it from. All three give the same message.
it.each([
  {
    when: 'the club has no such coach',
    parameters: { ...aboutPlace, SelectedSession: { ...place, CoachKey: 'eve' } },
  },
  { when: 'the coach has no key', parameters: { coachInformation: { FirstName: 'Ben' } } },
  { when: 'it was opened without a place', parameters: { Page: 'NotifySessionDetails' } },
])('sends nothing when $when', async ({ parameters }) => {
  await open(parameters);
  await write('Mia comes later');
  expect([filled(), sent, family.opened]).toEqual([[], [], []]);
  expect(toasts()).toEqual(["The coach's details haven't loaded yet. Please try again."]);
});

it('first asks which coach if none is chosen', async () => {
  const fields = {
    FirstName: 'Ben',
    IsActive: true,
    Club: { riverside: { ClubKey: 'riverside' } },
  };
  // Replaces all coaches of the club, so the page offers a single card. This coach is active and
  // belongs to the member's own club.
  family.database.records.write('Coach/Type2/pc', { ben: fields });
  await open({});
  // The choice opens the same page again, now with the coach as its parameter.
  element().querySelector<HTMLElement>('.card')!.click();
  expect(family.opened).toMatchObject([['Notify', { coachInformation: { $key: 'ben' } }]]);
});
