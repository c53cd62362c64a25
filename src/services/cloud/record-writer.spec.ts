/*
 * Checks what the database holds and what the member sees after a write succeeds, fails or meets a
 * lost connection. The in-memory database can reject paths, go offline or lose its responses, and
 * fake timers let the offline delays pass at once. The first tests cover `save`, which waits for a
 * connection, and the last group covers `saveIfOnline`, which gives up instead.
 */
import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { Overlays } from '../overlays/overlays.ts';
import { DATABASE } from './database.ts';
import { CLUB_UNREACHABLE, DATABASE_TIMEOUT } from './fresh-records.ts';
import { RecordWriter } from './record-writer.ts';

/**
 * Reads loaders and toasts from the whole document, so one list shows both what appeared and what
 * was hidden again.
 */
const shown = () => [...document.querySelectorAll('.loader, .toast')].map((one) => one.textContent);
const error = "We couldn't save this. Please try again.";

let database: MemoryDatabase;

beforeEach(() => {
  vi.useFakeTimers();
  allowLoggedError('A write failed');
  database = new MemoryDatabase();
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});

/**
 * Writes to two separate branches, so a test can reject one and check that the other wasn't
 * written either.
 */
function enrol(fields: object = { Name: 'Mia' }): Promise<boolean> {
  return TestBed.inject(RecordWriter).save([
    { path: 'Session/Members/mia', fields },
    { path: 'Member/mia/Session/tennis', fields: { IsActive: true } },
  ]);
}

it('returns true if the database has accepted everything', async () => {
  expect(await enrol()).toBe(true);
  expect(database.records.read('')).toEqual({
    Session: { Members: { mia: { Name: 'Mia' } } },
    Member: { mia: { Session: { tennis: { IsActive: true } } } },
  });
  // A minute is longer than both offline delays, 4 and 15 seconds. A timer that survived the write
  // would show its toast now.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown()).toEqual([]);
  expect(database.openReads).toEqual([]);
});

it.each([
  { when: 'the database rejects a part', refused: ['Member'], fields: { Name: 'Mia' } },
  { when: 'a field name is invalid', refused: [], fields: { 'a.b': 1 } },
])('writes nothing and shows an error if $when', async ({ refused, fields }) => {
  database.failingWrites = refused;
  expect(await enrol(fields)).toBe(false);
  expect(shown()).toEqual([error]);
  // Only the Member part is rejected in the first case, but the Session part must be missing too.
  expect(database.records.read('')).toBeNull();
});

it('hides the error of a failed attempt after a success', async () => {
  database.failingWrites = ['Member'];
  await enrol();
  database.failingWrites = [];
  expect(await enrol()).toBe(true);
  expect(shown()).toEqual([]);
});

it('lets the member keep reading while the phone is offline, and finishes by itself', async () => {
  database.online = false;
  const outcome = TestBed.inject(Overlays).withLoader('Please wait', () => enrol());
  // Still below the delay of 4 seconds, so the loader is all the member sees.
  await vi.advanceTimersByTimeAsync(3_000);
  expect(shown()).toEqual(['Please wait']);
  // Now 63 seconds have passed. The offline toast has taken the place of the loader, which would
  // block the page.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown()).toEqual([
    "You're offline. We'll send this when you're back online. Please keep the app open.",
  ]);
  // The waiting write is sent without a second call, and its end hides the toast.
  database.online = true;
  expect(await outcome).toBe(true);
  expect(shown()).toEqual([]);
  expect(database.openReads).toEqual([]);
});

describe('saveIfOnline', () => {
  // When the outcome is unknown, the first merge is read back. Its null `Comment` is never stored,
  // so a missing field has to count as equal to null there.
  const pay = () =>
    TestBed.inject(RecordWriter).saveIfOnline([
      { path: 'Payment/one', fields: { By: 'Cash', Items: { mia: 12 }, Comment: null } },
      { path: 'Place/mia', fields: { IsPaid: true } },
    ]);

  it('does not send the write later if the phone was offline', async () => {
    allowLoggedError("The records couldn't be read");
    database.online = false;
    const outcome = pay();
    // One millisecond past the timeout, so the attempt has ended before the phone is online again.
    await vi.advanceTimersByTimeAsync(DATABASE_TIMEOUT + 1);
    expect([await outcome, shown()]).toEqual([false, [CLUB_UNREACHABLE]]);
    database.online = true;
    // Gives a queued write a minute to arrive. There must be none, because the member has already
    // been told that it failed.
    await vi.advanceTimersByTimeAsync(60_000);
    expect([database.records.read(''), database.openReads]).toEqual([null, []]);
  });

  it('returns true if only the response was lost', async () => {
    // The records are stored, but the writer can learn that only by reading them back.
    database.losesResponses = true;
    const outcome = pay();
    await vi.advanceTimersByTimeAsync(1);
    expect([await outcome, shown()]).toEqual([true, []]);
  });

  it.each([
    { when: 'the database rejects the write', fail: () => (database.failingWrites = ['Place']) },
    { when: 'the write was lost on its way', fail: () => (database.online = false) },
  ])('shows an error if $when', async ({ fail }) => {
    fail();
    const outcome = pay();
    await vi.advanceTimersByTimeAsync(1);
    // In the second case, the connection returns before the timeout. The record can then be read
    // back, and its absence turns an unknown outcome into a failed write.
    database.online = true;
    await vi.advanceTimersByTimeAsync(1);
    expect([await outcome, shown()]).toEqual([false, [error]]);
    expect(database.records.read('')).toBeNull();
  });
});
