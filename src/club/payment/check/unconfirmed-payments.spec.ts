import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../../services/cloud/database.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { UnconfirmedPayments } from './unconfirmed-payments.ts';

const place = 'Member/pc/riverside/mia/Session/academy';
const [january, february] = ['January', 'February'].map((name) => ({
  path: place,
  part: `Installment/${name}`,
  name,
}));

/** Restarts the app. The phone's storage survives this. */
const restartApp = async () => {
  TestBed.resetTestingModule();
  const database = { provide: DATABASE, useValue: new MemoryDatabase() };
  TestBed.configureTestingModule({ providers: [database] });
  const unconfirmed = TestBed.inject(UnconfirmedPayments);
  await vi.advanceTimersByTimeAsync(1);
  return unconfirmed;
};

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2027, 0, 5, 17, 5) });
});
it('remembers an unconfirmed payment after a restart', async () => {
  (await restartApp()).add([january!]);
  const unconfirmed = await restartApp();
  expect(unconfirmed.startedAt([february!, january!])?.getHours()).toBe(17);
  expect(unconfirmed.startedAt([february!])).toBeUndefined();
});

it.each<{ when: string; end: (unconfirmed: UnconfirmedPayments) => void }>([
  { when: 'the member has not paid it', end: (unconfirmed) => unconfirmed.remove([january!]) },
  {
    when: 'it was not confirmed within ten minutes',
    end: () => vi.advanceTimersByTime(10 * 60_000),
  },
])('forgets a payment when $when', async ({ end }) => {
  const unconfirmed = await restartApp();
  unconfirmed.add([january!]);
  end(unconfirmed);
  expect(unconfirmed.startedAt([january!])).toBeUndefined();
  expect((await restartApp()).startedAt([january!])).toBeUndefined();
});
