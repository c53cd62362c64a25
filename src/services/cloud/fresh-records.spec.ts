/*
 * Checks that records come from the database and not from the cache that an open page has filled,
 * and what the member sees if the read fails. The database in memory can go offline or refuse
 * paths. Fake timers let long waits pass at once.
 */
import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { toasts } from '../../testing/screen.ts';
import { DATABASE } from './database.ts';
import { CLUB_UNREACHABLE, DATABASE_TIMEOUT, FreshRecords } from './fresh-records.ts';

let database: MemoryDatabase;

beforeEach(() => {
  allowLoggedError("The records couldn't be read");
  database = new MemoryDatabase({ Place: { mia: { AmountPayStatus: 'Paid' } } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});
it('returns the current records, and null for those that do not exist', async () => {
  const read = TestBed.inject(FreshRecords).read(['Place/mia', 'Place/leo']);
  expect(await read).toEqual([{ AmountPayStatus: 'Paid' }, null]);
  expect([toasts(), database.openReads]).toEqual([[], []]);
});

// `read` gives up after 15 seconds, so its second offline has to fit into that. `readWhenOnline`
// gets 150 seconds, which shows that the limit doesn't apply to it.
it.each([
  { method: 'read', offlineFor: 1000 },
  { method: 'readWhenOnline', offlineFor: 10 * DATABASE_TIMEOUT },
] as const)('does not return old data from the cache: $method', async ({ method, offlineFor }) => {
  vi.useFakeTimers();
  // This open read leaves 'Paid' in the cache, the old value that must not be returned.
  const page = database.value('Place').subscribe();
  await vi.advanceTimersByTimeAsync(1);
  database.online = false;
  const read = TestBed.inject(FreshRecords)[method](['Place/mia']);
  await vi.advanceTimersByTimeAsync(offlineFor);
  database.records.merge('Place/mia', { AmountPayStatus: 'Due' });
  database.online = true;
  await vi.advanceTimersByTimeAsync(1);
  expect(await read).toEqual([{ AmountPayStatus: 'Due' }]);
  page.unsubscribe();
});

it.each([
  { problem: 'rejects the read', after: 1 },
  { problem: 'does not respond', after: DATABASE_TIMEOUT + 1 },
])('shows an error if the club $problem', async ({ problem, after }) => {
  // Has to come before the read, whose time limit would otherwise run on the real clock.
  vi.useFakeTimers();
  if (problem === 'rejects the read') database.failingReads = ['Place'];
  else database.online = false;
  const read = TestBed.inject(FreshRecords).read(['Place/mia']);
  await vi.advanceTimersByTimeAsync(after);
  expect([await read, toasts()]).toEqual([undefined, [CLUB_UNREACHABLE]]);
});
