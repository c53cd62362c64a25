/*
 * Checks that a begun payment outlives a restart of the app, and that a forgotten or expired one
 * stays gone after the next restart. Each restart resets the injector and supplies a new database,
 * so the service can't rely on its old instance.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../../services/cloud/database-door.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { BegunPayments } from './begun-payments.ts';

const place = 'Member/pc/riverside/mia/Session/academy';
/**
 * Both share one path, so only `part` tells them apart.
 */
const [january, february] = ['January', 'February'].map((name) => ({
  path: place,
  part: `Installment/${name}`,
  name,
}));

/** The app after a restart, with what the phone has kept. */
const restarted = async () => {
  TestBed.resetTestingModule();
  const database = { provide: DATABASE, useValue: new MemoryDatabase() };
  TestBed.configureTestingModule({ providers: [database] });
  const begun = TestBed.inject(BegunPayments);
  // Lets pending asynchronous work run under the fake clock, which moves on only when told.
  await vi.advanceTimersByTimeAsync(1);
  return begun;
};

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2027, 0, 5, 17, 5) });
});
it('remembers what a card may have paid, also when the phone has ended the app', async () => {
  (await restarted()).begin([january!]);
  const begun = await restarted();
  // One begun target in the list is enough, even in second place. The hour comes from the 17:05
  // start.
  expect(begun.timeOf([february!, january!])?.getHours()).toBe(17);
  expect(begun.timeOf([february!])).toBeUndefined();
});

it.each<{ when: string; end: (begun: BegunPayments) => void }>([
  { when: 'the member has not paid', end: (begun) => begun.forget([january!]) },
  { when: 'nobody has confirmed it for long', end: () => vi.advanceTimersByTime(10 * 60_000) },
])('forgets a payment when $when', async ({ end }) => {
  const begun = await restarted();
  begun.begin([january!]);
  end(begun);
  expect(begun.timeOf([january!])).toBeUndefined();
  // Repeated after a restart, because clearing only the running instance would pass the check
  // above.
  expect((await restarted()).timeOf([january!])).toBeUndefined();
});
