/*
 * Tests the list of schools against an in-memory database with two schools and two sessions. Both
 * sessions belong to Oakfield, and one of them ended long ago. Each test starts with a fresh
 * database, makes its reads slow or failing if it needs to, and only then opens the page. Rows are
 * compared as plain text, so one string covers the school, its address and its status.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { showPage } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { School } from './school.ts';

/**
 * Counted from today, so that the session is open on whatever day the tests run.
 */
const tomorrow = addDays(today(), 1);
const session = { SchoolKey: 'oakfield', IsActive: true, EndDate: tomorrow, GroupSize: 8 };

let database: MemoryDatabase;
let page: ComponentFixture<School>;
let opened: unknown[][];

async function openPage(): Promise<void> {
  opened = [];
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  await signInSam();
  page = await showPage(School);
}

const rows = () => [...page.nativeElement.querySelectorAll('li button')] as HTMLButtonElement[];
/**
 * Turns each run of tags and white space into one space. Otherwise the texts of neighbouring
 * elements could run together.
 */
const texts = () => rows().map((row) => row.innerHTML.replace(/(<[^>]*>|\s)+/g, ' ').trim());

beforeEach(() => {
  database = new MemoryDatabase({
    School: {
      Type2: {
        pc: {
          elm: { SchoolName: 'Elm Road', City: 'Reading', PostCode: 'RV1' },
          oakfield: { SchoolName: 'Oakfield', City: 'Reading', PostCode: 'RV3' },
        },
      },
    },
    SchoolSession: { pc: { tennis: session, over: { ...session, EndDate: '2020-01-01' } } },
  });
});

it('lists the schools with their open sessions, and opens a school', async () => {
  await openPage();
  // Oakfield comes first because it has an open session. The session that ended in 2020 isn't
  // counted, which leaves 1.
  expect(texts()).toEqual([
    'Oakfield Reading RV3 Bookable 1 session',
    'Elm Road Reading RV1 Coming Soon',
  ]);
  rows()[0]?.click();
  expect(opened).toMatchObject([
    [
      'SchoolsessionsPage',
      { SchoolDetails: { $key: 'oakfield', Sessions: [{ $key: 'tennis', GroupSize: 8 }] } },
    ],
  ]);
});

it('updates the counts without moving a row, and keeps the schools if their list is empty for a moment', async () => {
  await openPage();
  // Elm Road now has two sessions against Oakfield's one, so it no longer has a reason to come
  // second. It stays there because the order was fixed when the sessions loaded.
  database.records.merge('SchoolSession/pc', {
    tennis2: { ...session, SchoolKey: 'elm' },
    tennis3: { ...session, SchoolKey: 'elm' },
  });
  // Deletes the whole list of schools. The page goes on showing the last list that wasn't empty.
  database.records.write('School', null);
  await waitUntilStable(page);
  expect(texts()).toEqual([
    'Oakfield Reading RV3 Bookable 1 session',
    'Elm Road Reading RV1 Bookable 2 sessions',
  ]);
});

it('shows the schools once their sessions have loaded', async () => {
  // Only the sessions are held back. The schools alone must not show yet, as their order depends
  // on the sessions.
  database.slowReads = ['SchoolSession'];
  await openPage();
  expect(texts()).toEqual([]);
  database.slowReads = [];
  await waitUntilStable(page);
  expect(texts()[0]).toBe('Oakfield Reading RV3 Bookable 1 session');
});

it("doesn't call schools empty or open them if their sessions can't be read", async () => {
  allowLoggedError('A read failed');
  database.failingReads = ['SchoolSession'];
  await openPage();
  // Without sessions to sort by, Oakfield loses its first place. The rows also carry no status,
  // since "Coming Soon" would claim that there are no sessions.
  expect(texts()).toEqual(['Elm Road Reading RV1', 'Oakfield Reading RV3']);
  expect(rows().map(({ disabled }) => disabled)).toEqual([true, true]);
  expect(page.nativeElement.textContent).toContain("We can't reach the club");
});

it('no longer counts a session that has ended while the page was open', async () => {
  await openPage();
  // The session ends one day from now, so two days later it is over, although its record hasn't
  // changed.
  await comeBackAfter(2);
  expect(texts()[0]).toBe('Oakfield Reading RV3 Coming Soon');
});
