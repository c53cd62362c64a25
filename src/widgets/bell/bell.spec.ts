/*
 * Checks the number on the bell against an in-memory inbox, for each way of counting. Before each
 * test, the inbox is filled afresh; `showBell` then renders the widget with that database, a fixed
 * member and a navigation that only notes page names. Tests change the records or mark a revisit,
 * call `waitForNumber` and read the badge again. The wait has to come between a change and its
 * check, or the old number may still be on the screen.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { inboxPath } from '../../club/notification/member-notification.ts';
import type { UnreadCountMode } from '../../club/notification/unread-notifications.ts';
import { DATABASE } from '../../services/cloud/database.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { PageVisits } from '../../services/navigation/page-visits.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { Bell } from './bell.ts';

const sam = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
} as const;

interface BellInputs {
  readonly counted: UnreadCountMode;
  readonly withEvents?: boolean;
  readonly showsZero?: boolean;
}

/**
 * Both are replaced before each test. `showBell` hands over the database that is current at that
 * moment, so a test has to change this object and not assign a new one after rendering.
 */
let database: MemoryDatabase;
let opened: string[];

async function showBell(inputs: BellInputs): Promise<ComponentFixture<Bell>> {
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: SignedInMember, useValue: { person: () => sam } },
      { provide: Navigation, useValue: { push: (page: string) => opened.push(page) } },
    ],
  });
  const fixture = TestBed.createComponent(Bell);
  // Inputs are set before the first wait, so the bell never renders without its required ones.
  for (const [input, value] of Object.entries(inputs)) {
    fixture.componentRef.setInput(input, value);
  }
  await waitForNumber(fixture);
  return fixture;
}

/** Also waits for the database, which responds asynchronously. */
async function waitForNumber(fixture: ComponentFixture<Bell>): Promise<void> {
  await fixture.whenStable();
  // A timer task runs after the pending promise callbacks, which gives the database's response
  // time to arrive. The second `whenStable` then lets the new number render.
  await new Promise((resolve) => setTimeout(resolve));
  await fixture.whenStable();
}

/**
 * Undefined means that there is no badge at all, which differs from a badge that shows "0".
 */
const number = (fixture: ComponentFixture<Bell>) =>
  (fixture.nativeElement as HTMLElement).querySelector('.badge')?.textContent;

beforeEach(() => {
  opened = [];
  database = new MemoryDatabase();
  // Two of these four count as unread, "one" and "four": the status has to match "Unread" exactly,
  // so the lowercase "unread" is left out. The event inbox below adds one more, but only for a
  // bell with `withEvents`, which then starts at 3.
  database.records.write(inboxPath(sam), {
    one: { Status: 'Unread' },
    two: { Status: 'Read' },
    three: { Status: 'unread' },
    four: { Status: 'Unread' },
  });
  database.records.write(inboxPath(sam, 'Event'), { one: { Status: 'Unread' } });
});

// `later` is the number after a fifth, unread notification arrives, and `revisited` the one after
// the page is shown again. "live" goes from 2 to 3 at once, "each-visit" only on the revisit, and
// "once" stays at 2. `reads` counts the database reads still open at the end: "once" keeps one
// too, while "each-visit" holds none between visits.
it.each<{ bell: BellInputs; first?: string; later?: string; revisited?: string; reads: number }>([
  { bell: { counted: 'live' }, first: '2', later: '3', revisited: '3', reads: 1 },
  { bell: { counted: 'once' }, first: '2', later: '2', revisited: '2', reads: 1 },
  { bell: { counted: 'each-visit' }, first: '2', later: '2', revisited: '3', reads: 0 },
  {
    bell: { counted: 'each-visit', withEvents: true },
    first: '3',
    later: '3',
    revisited: '4',
    reads: 0,
  },
  { bell: { counted: 'never' }, reads: 0 },
])(
  'shows $first, then $later, and $revisited after a revisit, with $bell',
  async ({ bell, ...expected }) => {
    const fixture = await showBell(bell);
    expect(number(fixture)).toBe(expected.first);

    database.records.write(`${inboxPath(sam)}/five`, { Status: 'Unread' });
    await waitForNumber(fixture);
    expect(number(fixture)).toBe(expected.later);

    TestBed.inject(PageVisits).markRevisited(document.body);
    await waitForNumber(fixture);
    expect(number(fixture)).toBe(expected.revisited);
    expect(database.openReads).toHaveLength(expected.reads);

    // Destroying the bell has to close its open reads, or they would go on after the page is gone.
    // The count above must be taken before this.
    fixture.destroy();
    expect(database.openReads).toEqual([]);
  },
);

it.each<{ bell: BellInputs; shown?: string }>([
  { bell: { counted: 'live' } },
  { bell: { counted: 'live', showsZero: true }, shown: '0' },
  { bell: { counted: 'once', showsZero: true }, shown: '0' },
])('shows $shown for an empty inbox with $bell', async ({ bell, shown }) => {
  // Empties the inbox before the bell renders, so that zero is the first number it gets and not a
  // drop from 2.
  database.records.write(inboxPath(sam), null);
  expect(number(await showBell(bell))).toBe(shown);
});

it('lowers the number when a notification is read, even if it counts only once', async () => {
  const fixture = await showBell({ counted: 'once' });
  // The counterpart of the table above, where a new notification doesn't raise the "once" number:
  // reading one of the two counted notifications does lower it, from 2 to 1.
  database.records.write(`${inboxPath(sam)}/one/Status`, 'Read');
  await waitForNumber(fixture);
  expect(number(fixture)).toBe('1');
});

it('keeps the last number if a later read fails', async () => {
  allowLoggedError('A read failed');
  const fixture = await showBell({ counted: 'each-visit' });
  // Set only after the first read has succeeded, so that there is a number, 2, to keep when the
  // revisit reads again and fails.
  database.failingReads = [inboxPath(sam)];
  TestBed.inject(PageVisits).markRevisited(document.body);
  await waitForNumber(fixture);
  expect(number(fixture)).toBe('2');
});

it('opens the inbox', async () => {
  const fixture = await showBell({ counted: 'live' });
  (fixture.nativeElement as HTMLElement).querySelector('button')?.click();
  expect(opened).toEqual(['NotificationDetails']);
});
