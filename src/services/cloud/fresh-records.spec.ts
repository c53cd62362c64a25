import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { toasts } from '../../testing/screen.ts';
import { DATABASE } from './database.ts';
import { DATABASE_TIMEOUT, FreshRecords, NO_ANSWER } from './fresh-records.ts';

let database: MemoryDatabase;

beforeEach(() => {
  allowLoggedError('The records could not be looked at');
  database = new MemoryDatabase({ Place: { mia: { AmountPayStatus: 'Paid' } } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});
it('gives the records as they stand, and null where there is none', async () => {
  const read = TestBed.inject(FreshRecords).read(['Place/mia', 'Place/leo']);
  expect(await read).toEqual([{ AmountPayStatus: 'Paid' }, null]);
  expect([toasts(), database.openReads]).toEqual([[], []]);
});

it('does not take what the phone remembers for what the club has', async () => {
  vi.useFakeTimers();
  const page = database.value('Place').subscribe();
  await vi.advanceTimersByTimeAsync(1);
  database.online = false;
  const read = TestBed.inject(FreshRecords).readOne('Place/mia');
  await vi.advanceTimersByTimeAsync(1000);
  database.records.merge('Place/mia', { AmountPayStatus: 'Due' });
  database.online = true;
  await vi.advanceTimersByTimeAsync(1);
  expect(await read).toEqual({ AmountPayStatus: 'Due' });
  page.unsubscribe();
});

it.each([
  { fault: 'refuses', after: 1 },
  { fault: 'is silent', after: DATABASE_TIMEOUT + 1 },
])('tells the member when the club $fault', async ({ fault, after }) => {
  vi.useFakeTimers();
  if (fault === 'refuses') database.refusedReads = ['Place'];
  else database.online = false;
  const read = TestBed.inject(FreshRecords).readOne('Place/mia');
  await vi.advanceTimersByTimeAsync(after);
  expect([await read, toasts()]).toEqual([undefined, [NO_ANSWER]]);
});
