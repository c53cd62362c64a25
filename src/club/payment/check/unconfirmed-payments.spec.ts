/*
 * Follows unconfirmed payments from their start until they are paid, removed or abandoned. Each
 * `startApp` builds a new service and database over the same storage, so calling it again acts as
 * a restart or a second browser tab. Fake timers drive expiry and the wait for a confirmation,
 * while records written to the database decide the outcome. The results are read from the service
 * and from the toasts on screen.
 */
import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { toasts } from '../../../testing/screen.ts';
import { notDueReason } from './payable.ts';
import { UnconfirmedPayments } from './unconfirmed-payments.ts';

const place = 'Member/pc/riverside/mia/Session/academy';
/**
 * Both installments belong to one record and differ only in `part`. Payments are matched by path
 * and part together, so a payment for January says nothing about February.
 */
const [january, february] = ['January', 'February'].map((name) => ({
  path: place,
  part: `Installment/${name}`,
  name,
  notPayableReason: notDueReason,
}));

/**
 * Replaced by each `startApp`, so write records only after starting the app.
 */
let database: MemoryDatabase;

/** Starts the app again, or in another browser tab. The storage is the same. */
const startApp = async () => {
  // Without the reset, `inject` would return the existing instance, with its list still in memory.
  TestBed.resetTestingModule();
  database = new MemoryDatabase();
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  const unconfirmed = TestBed.inject(UnconfirmedPayments);
  // The constructor starts reading the storage but can't wait for it. Until that read ends,
  // `startedAt` sees an empty list.
  await vi.advanceTimersByTimeAsync(1);
  return unconfirmed;
};

beforeEach(() => {
  // Months count from zero, so this is 5 January 2027, 17:05 local time. The restart test expects
  // the hour.
  vi.useFakeTimers({ now: new Date(2027, 0, 5, 17, 5) });
});

it('remembers an unconfirmed payment after a restart', async () => {
  await (await startApp()).add([january!]);
  const unconfirmed = await startApp();
  // One match among the payables is enough, so February in front of January doesn't hide the
  // payment.
  expect(unconfirmed.startedAt([february!, january!])?.getHours()).toBe(17);
  expect(unconfirmed.startedAt([february!])).toBeUndefined();
});

it('knows the payments of other browser tabs, and keeps them', async () => {
  const [one, other] = [await startApp(), await startApp()];
  await one.add([january!]);
  // `other` read the storage before this payment began. `readStartedAt` reads it again, while
  // `startedAt` alone would still miss it.
  expect(await other.readStartedAt([january!])).toBeDefined();
  await one.add([february!]);
  // `other` has not read February's payment yet. `remove` must filter the list as stored now,
  // since writing back its own older copy would lose February.
  await other.remove([january!]);
  expect(await one.readStartedAt([january!])).toBeUndefined();
  expect(await one.readStartedAt([february!])).toBeDefined();
});

it.each<{ when: string; end: (unconfirmed: UnconfirmedPayments) => Promise<unknown> }>([
  { when: 'the member has not paid it', end: (unconfirmed) => unconfirmed.remove([january!]) },
  {
    when: 'it was not confirmed within ten minutes',
    // A payment is kept only while the time is before its `until`, so it's gone at exactly ten
    // minutes. The clean-up timer set by `add` fires within this step.
    end: () => vi.advanceTimersByTimeAsync(10 * 60_000),
  },
])('forgets a payment when $when', async ({ end }) => {
  const unconfirmed = await startApp();
  await unconfirmed.add([january!]);
  await end(unconfirmed);
  expect(unconfirmed.startedAt([january!])).toBeUndefined();
  // The line above checks the list in memory, this one the storage.
  expect((await startApp()).startedAt([january!])).toBeUndefined();
});

it('remembers a payment that only the app records until it shows on the statement', async () => {
  const day = 24 * 60 * 60_000;
  // Passing a method extends the lifetime from ten minutes to seven days.
  await (await startApp()).add([january!], 'paytm');
  await vi.advanceTimersByTimeAsync(6 * day);
  const unconfirmed = await startApp();
  expect(unconfirmed.appRecordedMethod([january!])).toBe('paytm');
  // The restarted app re-reads the list every ten minutes while it isn't empty. One of those reads
  // drops the payment once the seven days are over.
  await vi.advanceTimersByTimeAsync(day);
  expect(unconfirmed.startedAt([january!])).toBeUndefined();
});

const [due, paid] = ['Due', 'Paid'].map((AmountPayStatus) => ({ AmountPayStatus }));
const notArrived = "No card payment has arrived yet. If you've paid, it'll show here shortly.";

// All parts must be paid for "paid", but one closed part is enough for "closed". With January paid
// and February due, no outcome is emitted and the timeout message appears.
it.each<{ when: string; records: Json; message: string; isKnown?: boolean }>([
  {
    when: 'both have been paid',
    records: { IsActive: true, Installment: { January: paid!, February: paid! } },
    message: 'Your payment has arrived.',
    isKnown: true,
  },
  {
    when: 'only the first one has been paid, perhaps on another phone',
    records: { IsActive: true, Installment: { January: paid!, February: due! } },
    message: notArrived,
  },
  {
    when: 'the place has been cancelled on another phone',
    records: { IsActive: false, Installment: { January: due!, February: due! } },
    message:
      "January is no longer booked. February is no longer booked. If you've paid, please contact the club.",
  },
  {
    when: 'the club has withdrawn the second one',
    records: {
      IsActive: true,
      Installment: { January: due!, February: { ...due, IsAvailable: false } },
    },
    message: "February has been cancelled. If you've paid, please contact the club.",
  },
])('after the card page, says "$message" if $when', async ({ records, message, isKnown }) => {
  const unconfirmed = await startApp();
  const payables = [january!, february!];
  await unconfirmed.add(payables);
  database.records.write(place, records);
  unconfirmed.watchForConfirmation(payables);
  // Long enough for the timeout of 4000 ms, and for the 1000 ms that a "closed" outcome is held
  // back.
  await vi.advanceTimersByTimeAsync(4500);
  expect(toasts()).toEqual([message]);
  // Only "paid" forgets the payment. After a closed record or a timeout it may still arrive, so
  // the app must keep asking before another one.
  expect(unconfirmed.startedAt(payables) === undefined).toBe(isKnown === true);
});

it('closes its messages about a payment once it has arrived', async () => {
  const unconfirmed = await startApp();
  database.records.write(place, { IsActive: true, Installment: { January: due! } });
  // `shownIn` changes the wording only. The path and part are still January's, so messages are
  // matched as before.
  const membership = { ...january!, shownIn: 'Family > Membership' };
  unconfirmed.warn([membership]);
  unconfirmed.watchForConfirmation([membership]);
  unconfirmed.warn([february!]);
  await vi.advanceTimersByTimeAsync(4500);
  const other = expect.stringContaining('check your home screen before') as string;
  expect(toasts()).toEqual([
    expect.stringContaining('check Family > Membership before you pay again'),
    other,
    "No card payment has arrived yet. If you've paid, it'll show in Family > Membership shortly.",
  ]);
  // This closes both January messages, the warning and the one from the timeout. February's
  // warning is about another part and stays.
  unconfirmed.showOutcome([membership], { kind: 'paid' });
  expect(toasts()).toEqual([other, 'Your payment has arrived.']);
});

it.each([
  { when: 'a second payment has arrived', isSecondKnown: true },
  { when: 'one of two unconfirmed payments has arrived', isSecondKnown: false },
])('keeps the warning about a payment when $when', async ({ isSecondKnown }) => {
  const unconfirmed = await startApp();
  unconfirmed.warn([january!]);
  // A new payment detaches the earlier warning from its closer, since an arrival no longer tells
  // which of the two went through.
  await unconfirmed.add([january!]);
  // This second warning comes after the detached one, so it gets no close signal either.
  if (!isSecondKnown) unconfirmed.warn([january!]);
  unconfirmed.showOutcome([january!], { kind: 'paid' });
  const arrived = 'Your payment has arrived.';
  expect(toasts()).toEqual([expect.stringContaining('may have gone through'), arrived]);
});
