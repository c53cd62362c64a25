import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { inboxPath } from '../../club/notice/member-notification.ts';
import type { BellMode } from '../../club/notice/unread-notices.ts';
import { DATABASE } from '../../services/cloud/database-door.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { PageVisits } from '../../services/navigation/page-visits.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { Bell } from './bell.ts';

const sam = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
} as const;

let database: MemoryDatabase;
let opened: string[];

async function showBell(mode: BellMode): Promise<ComponentFixture<Bell>> {
  const stack = (name: string) => ({ push: (page: string) => opened.push(`${page} on ${name}`) });
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: SignedInMember, useValue: { person: () => sam } },
      { provide: Navigation, useValue: { ...stack('own stack'), main: stack('main stack') } },
    ],
  });
  const fixture = TestBed.createComponent(Bell);
  fixture.componentRef.setInput('mode', mode);
  await settled(fixture);
  return fixture;
}

/** The database answers a moment after it was asked. */
async function settled(fixture: ComponentFixture<Bell>): Promise<void> {
  await fixture.whenStable();
  await new Promise((resolve) => setTimeout(resolve));
  await fixture.whenStable();
}

const number = (fixture: ComponentFixture<Bell>) =>
  (fixture.nativeElement as HTMLElement).querySelector('.badge')?.textContent;

beforeEach(() => {
  opened = [];
  database = new MemoryDatabase();
  database.records.write(inboxPath(sam), {
    one: { Status: 'Unread' },
    two: { Status: 'Read' },
    three: { Status: 'unread' },
    four: { Status: 'Unread' },
  });
  database.records.write(inboxPath(sam, 'Event'), { one: { Status: 'Unread' } });
});

afterEach(() => {
  vi.restoreAllMocks();
});

it.each<{ mode: BellMode; first?: string; later?: string; revisited?: string; reads: number }>([
  { mode: 'live', first: '2', later: '3', revisited: '3', reads: 1 },
  { mode: 'live-with-zero', first: '2', later: '3', revisited: '3', reads: 1 },
  { mode: 'once-with-zero', first: '2', later: '2', revisited: '2', reads: 0 },
  { mode: 'each-visit', first: '2', later: '2', revisited: '3', reads: 0 },
  { mode: 'each-visit-with-events', first: '3', later: '3', revisited: '4', reads: 0 },
  { mode: 'without-number', reads: 0 },
])('counts "$mode": $first, then $later, then $revisited', async (bell) => {
  const fixture = await showBell(bell.mode);
  expect(number(fixture)).toBe(bell.first);

  database.records.write(`${inboxPath(sam)}/five`, { Status: 'Unread' });
  await settled(fixture);
  expect(number(fixture)).toBe(bell.later);

  TestBed.inject(PageVisits).shownAgain(document.body);
  await settled(fixture);
  expect(number(fixture)).toBe(bell.revisited);
  expect(database.openReads).toHaveLength(bell.reads);

  fixture.destroy();
  expect(database.openReads).toEqual([]);
});

it.each<{ mode: BellMode; shown?: string }>([
  { mode: 'live' },
  { mode: 'each-visit' },
  { mode: 'live-with-zero', shown: '0' },
  { mode: 'once-with-zero', shown: '0' },
])('shows $shown when all is read and the mode is "$mode"', async ({ mode, shown }) => {
  database.records.write(inboxPath(sam), null);
  expect(number(await showBell(mode))).toBe(shown);
});

it('keeps the last number when the inbox is refused at a later visit', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const fixture = await showBell('each-visit');
  database.refusedReads = [inboxPath(sam)];
  TestBed.inject(PageVisits).shownAgain(document.body);
  await settled(fixture);
  expect(number(fixture)).toBe('2');
});

it.each<{ mode: BellMode; inbox: string }>([
  { mode: 'live', inbox: 'NotificationDetails on own stack' },
  { mode: 'each-visit-with-events', inbox: 'NotificationDetails on main stack' },
])('opens $inbox from a bell that counts "$mode"', async ({ mode, inbox }) => {
  const fixture = await showBell(mode);
  (fixture.nativeElement as HTMLElement).querySelector('button')?.click();
  expect(opened).toEqual([inbox]);
});
