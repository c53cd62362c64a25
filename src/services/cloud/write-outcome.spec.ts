/*
 * Checks what the member is told about a group of writes, and what the database holds after a
 * success. The cases are acceptance, a refusal, a write that can't be issued, and a phone that is
 * offline for a while. Fake timers let the waiting times pass at once.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { Overlays } from '../overlays/overlays.ts';
import { DATABASE } from './database-door.ts';
import { FirebaseService } from './firebase-service.ts';
import { WriteOutcome } from './write-outcome.ts';

const shown = () => [...document.querySelectorAll('.loader, .toast')].map((one) => one.textContent);
const refusal = 'This could not be saved. Please try again.';

let database: MemoryDatabase;

beforeEach(() => {
  vi.useFakeTimers();
  // A refusal is logged with `console.error`, which would otherwise clutter the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  database = new MemoryDatabase();
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  // Loaders and toasts are looked up in the whole document, so leftovers would show up in the next
  // test.
  document.body.replaceChildren();
});

function enrol(fields: object = { Name: 'Mia' }): Promise<boolean> {
  const firebase = TestBed.inject(FirebaseService);
  return TestBed.inject(WriteOutcome).accepted(() => [
    firebase.update('mia', 'Session/Members', fields),
    firebase.update('tennis', 'Member/mia/Session', { IsActive: true }),
  ]);
}

it('is accepted when the database took every write', async () => {
  expect(await enrol()).toBe(true);
  expect(database.records.read('')).toEqual({
    Session: { Members: { mia: { Name: 'Mia' } } },
    Member: { mia: { Session: { tennis: { IsActive: true } } } },
  });
  // Longer than both waiting times, 4 and 15 seconds, so a timer that was still running would show
  // its notice.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown()).toEqual([]);
  expect(database.openReads).toEqual([]);
});

it('tells the member when one write is refused', async () => {
  database.refusedWrites = ['Member'];
  expect(await enrol()).toBe(false);
  expect(shown()).toEqual([refusal]);
});

it('tells the member when the writes cannot even be issued', async () => {
  // Firebase doesn't allow a dot in a key, so this fails before anything is sent.
  expect(await enrol({ 'a.b': 1 })).toBe(false);
  expect(shown()).toEqual([refusal]);
});

it('lets the member go on reading while the phone is offline, and goes on by itself', async () => {
  database.online = false;
  const outcome = TestBed.inject(Overlays).during('Please wait', () => enrol());
  // One second before the first waiting time ends, so no notice is expected yet.
  await vi.advanceTimersByTimeAsync(3_000);
  expect(shown()).toEqual(['Please wait']);
  // After 63 seconds in all, the notice should stand alone, without the loader.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown()).toEqual([
    'You are offline. This will be sent when you are online again. Please keep the app open.',
  ]);
  // The same call should now finish, and take its notice with it.
  database.online = true;
  expect(await outcome).toBe(true);
  expect(shown()).toEqual([]);
  expect(database.openReads).toEqual([]);
});
