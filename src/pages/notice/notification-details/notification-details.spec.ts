/*
 * Checks how the inbox is listed and, above all, when its notifications become read: only while
 * the page can be seen and the app is in the foreground. A test can put the page into a holder
 * that hides it, then undo that and announce the return. After each test the page is destroyed,
 * and no database read may stay open.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { inboxPath } from '../../../club/notification/member-notification.ts';
import { writtenAt, writtenAtInWords } from '../../../club/notification/notification-time.ts';
import { PhoneForeground } from '../../../phone/foreground.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { NotificationDetails } from './notification-details.ts';

const sam = { parentClubKey: 'pc', clubKey: 'riverside', memberKey: 'sam' };
const path = inboxPath(sam);
/**
 * Five and a half minutes read as "5 mins ago", with half a minute to spare for a slow run. The
 * fields come last, so a test can replace any of these values.
 */
const notice = (Message: string, fields: object = {}) => ({
  ...writtenAt(new Date(Date.now() - 5.5 * 60_000)),
  Message,
  Status: 'Unread',
  ...fields,
});

let family: PayingFamily;
let page: ComponentFixture<NotificationDetails>;
/** Whether the app is in the foreground. */
let isHere: boolean;

beforeEach(async () => {
  isHere = true;
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The variable is read at each call, so a test can send the app to the background or bring it
  // back midway.
  vi.spyOn(TestBed.inject(PhoneForeground), 'isActive').mockImplementation(() => isHere);
});

afterEach(() => {
  page.destroy();
  expect(family.database.openReads).toEqual([]);
});

async function open(place = document.body): Promise<void> {
  page = TestBed.createComponent(NotificationDetails);
  // The page must be in its holder before it settles. Otherwise it could mark the notifications
  // before anything hides it.
  place.append(page.nativeElement as Node);
  await waitUntilStable(page);
}

const statuses = () =>
  Object.values(family.read<Record<string, { Status: string }>>(path)!).map(({ Status }) => Status);
const rows = () =>
  [...(page.nativeElement as HTMLElement).querySelectorAll('.card')].map((row) =>
    [...row.querySelectorAll('p, span')].map(({ textContent }) => textContent),
  );

it('shows the newest notification first, and tolerates invalid ones', async () => {
  // Months count from 0, so this is 5 March 2019.
  const longAgo = new Date(2019, 2, 5, 14);
  family.database.records.write(path, {
    a: notice('Welcome', writtenAtInWords(longAgo)),
    b: { Status: 'Read', ComposeOn: 'soon', CreatedTime: Date.now() + 60_000 },
    c: notice('Two lines\nof text', { ComposeOn: '2027-03-05', SessionName: 'Junior Tennis' }),
  });
  await open();
  // The rows come in the reverse order of their keys: c, b, a. The day of c comes from ComposeOn
  // and its age from CreatedTime, which is why they don't agree. b has neither a message nor a
  // readable date, and keeps its row with an empty text and day and no age.
  expect(rows()).toEqual([
    ['Two lines\nof text', '5-Mar', '5 mins ago', 'Junior Tennis'],
    ['', ''],
    ['Welcome', '5-Mar', expect.stringMatching(/^\d+ yrs ago$/)],
  ]);
});

it('says when there are no notifications', async () => {
  await open();
  expect((page.nativeElement as HTMLElement).textContent).toContain('No notifications');
});

/**
 * Either holder hides the page through an element around it: Ionic's class for a covered page, or
 * an inert tab panel.
 */
const covered = '<div class="ion-page ion-page-hidden"><section></section></div>';
const besideTab = '<div role="tabpanel" inert><section></section></div>';

it.each([
  { where: 'while another page covers it', holder: covered },
  { where: 'in a tab that is not selected', holder: besideTab },
  { where: 'in an app in the background', holder: '<section></section>', leaves: true },
])('marks nothing as read $where, but all on return', async ({ holder, leaves }) => {
  family.database.records.write(path, { a: notice('One'), b: notice('Two') });
  document.body.innerHTML = holder;
  isHere = !leaves;
  await open(document.querySelector('section')!);
  expect([rows().length, statuses()]).toEqual([2, ['Unread', 'Unread']]);

  // Everything that hid the page is undone before the return is announced, because the page checks
  // again at that moment. Removing a class or attribute that isn't there does nothing, so the same
  // lines serve all three cases.
  isHere = true;
  const outermost = document.body.firstElementChild as HTMLElement;
  outermost.classList.remove('ion-page-hidden');
  outermost.removeAttribute('inert');
  // An app reports its return through the document, a page through its visits.
  if (leaves) document.dispatchEvent(new Event('visibilitychange'));
  else TestBed.inject(PageVisits).markRevisited(document.body);
  await waitUntilStable(page);
  expect(statuses()).toEqual(['Read', 'Read']);

  // No new visit is needed for a notification that arrives while the page is on the screen.
  family.database.records.write(`${path}/c`, notice('Three'));
  await waitUntilStable(page);
  expect([rows().length, statuses()]).toEqual([3, ['Read', 'Read', 'Read']]);
});

it('tries a refused mark again at the next visit, not in an endless loop', async () => {
  allowLoggedError("Couldn't mark the notifications as read");
  const update = vi.spyOn(family.database, 'merge');
  family.database.failingWrites = [path];
  family.database.records.write(path, { a: notice('One') });
  await open();
  // The SDK undoes the refused write, which arrives as a change of the inbox.
  family.database.records.write(`${path}/a/Status`, 'unread');
  await waitUntilStable(page);
  // The status changed from "Unread" to "unread", so the page saw the inbox change and still
  // counted the notification as unread. It made no second attempt, because this visit had already
  // tried that key.
  expect([update.mock.calls.length, statuses()]).toEqual([1, ['unread']]);

  family.database.failingWrites = [];
  // A new visit forgets the keys that were tried, so the mark is sent again and now succeeds.
  TestBed.inject(PageVisits).markRevisited(document.body);
  await waitUntilStable(page);
  expect(statuses()).toEqual(['Read']);
});
