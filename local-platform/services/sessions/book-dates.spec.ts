/*
 * Starts the platform as a server, books and pays for single dates over HTTP with form-encoded
 * requests, then reads the copies of the place from the platform's database. The tests share one
 * platform, so they keep apart by using different pairs of session and member, and the last test
 * writes back the copies that it changes. `send` builds a request from an `Order`, while `pathsOf`
 * and `placeOf` find the records that a booking should have written.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import {
  enrolmentPaths,
  type MemberSession,
} from '../../../src/club/enrolment/enrolment-record.ts';
import type { PersonKind } from '../../../src/club/member/person-record.ts';
import { formEncoded } from '../../../src/services/web/form-encoding.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import type { DemoSession } from '../../demo-club/sessions/demo-session.ts';
import { demoSessions } from '../../demo-club/sessions/sessions.ts';
import { datesAround } from '../../demo-club/sessions/weekly-place.ts';
import { type RunningPlatform, startPlatform } from '../../server.ts';

const { riverside, sam, mia, leo, ella } = demoKeys;
/**
 * The demo club, its sessions and the upcoming dates all use this one moment, so the date keys
 * that the tests send are those in the server's database.
 */
const today = new Date();
const { breakfast, footballSkills, openCourts, cardio } = demoSessions(today);

let platform: RunningPlatform;
beforeAll(async () => {
  // Port 0 lets the system choose a free port, so the requests take their address from
  // `platform.origin`.
  platform = await startPlatform({ port: 0, club: demoClub(today) });
});
afterAll(() => platform.close());

interface Order {
  readonly session: DemoSession;
  readonly member: string;
  /**
   * Left out for members of `riverside`, and empty for a camp member, who has no venue.
   */
  readonly club?: string;
  /** Indexes in the list of upcoming dates. */
  readonly dates: readonly number[];
  readonly method: string;
  /** What the app shows for each date, and for all together. */
  readonly price?: string;
  readonly total?: string;
}

/**
 * `dates: [0, 1]` sends the keys of the next two dates, each with the same `price`. The defaults
 * of zero serve the orders for which the price doesn't matter or is nothing.
 */
async function send(
  endpoint: string,
  { session, member, club = riverside, dates, method, price = '0.00', total = '0' }: Order,
) {
  const { ParentClubKey, ClubKey, CoachKey } = session.record;
  const { toCome } = datesAround(session, today);
  const response = await fetch(`${platform.origin}/nest/session/weekly/v1/${endpoint}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: formEncoded({
      sessionkey: session.key,
      amount: total,
      parentclubKey: ParentClubKey,
      clubKey: ClubKey,
      cochKey: CoachKey,
      memberKey: member,
      memberClubKey: club,
      WeeklySessions: dates.map((date) => ({ SessionKey: toCome[date]!.Key, Amount: price })),
      EmailObj: { PAYMENT_METHOD: method },
    }),
  });
  return (await response.json()) as {
    readonly status: number;
    readonly message: string;
    readonly data?: { readonly sessionId: string };
  };
}

const pay = (order: Order) => send('paybynoncard', order);

/**
 * A `kind` goes together with an empty venue key, the same combination that `withMemberKind`
 * produces on the server.
 */
function pathsOf({ key: sessionKey, record }: DemoSession, memberKey: string, kind?: PersonKind) {
  const memberClubKey = kind ? '' : riverside;
  return enrolmentPaths({ ...record, sessionKey, memberKey, memberClubKey, memberKind: kind });
}

/**
 * A copy that doesn't exist is read as null, so a session without a booking gives three nulls.
 */
function placeOf(session: DemoSession, memberKey: string, kind?: PersonKind) {
  return Object.values(pathsOf(session, memberKey, kind)).map((path) =>
    platform.database.read<MemberSession>(path),
  );
}

it.each([
  { who: 'a member', member: leo, club: riverside, kind: undefined, price: '4.00', total: '7.00' },
  {
    who: "a camp member's child",
    member: ella,
    club: '',
    kind: 'holiday-camp member' as const,
    price: '4.75',
    total: '8.50',
  },
])('books and pays for dates for $who', async ({ member, club, kind, price, total }) => {
  const order = { session: footballSkills, member, club, method: 'Cash', price, total };
  // 6.00 isn't the server's own total, so the order is refused. The same dates with the right
  // total succeed next.
  expect(await pay({ ...order, dates: [0, 1], total: '6.00' })).toMatchObject({
    status: 400,
    message: expect.stringContaining('The price has changed.'),
  });
  expect(await pay({ ...order, dates: [0, 1] })).toMatchObject({ status: 200 });
  for (const copy of placeOf(footballSkills, member, kind)) {
    expect(copy).toMatchObject({
      AmountPayStatus: 'Pending Verification',
      AmountDue: '0',
      AmountPaid: total,
      TotalFeesAmount: total,
    });
    // Each date keeps its price before the discount, while the place as a whole has the reduced
    // total.
    expect(Object.values(copy!.WeeklySession!)).toMatchObject([
      { IsActive: true, PaidBy: 'Cash', AmountPaid: price },
      { IsActive: true, PaidBy: 'Cash', AmountPaid: price },
    ]);
  }
  const message = "There's nothing to pay for these dates.";
  // This order also has the wrong total for a single date. The expected message shows that the
  // dates are checked before the price.
  expect(await pay({ ...order, dates: [1] })).toMatchObject({ status: 400, message });
});

it.each([
  {
    reason: 'the date is full',
    session: breakfast,
    method: 'Cash',
    message: 'Session is already full',
  },
  {
    reason: 'the date is not free',
    session: cardio,
    method: 'Online',
    message: 'Please choose another way to pay.',
  },
])("doesn't book a date if $reason", async ({ session, method, message }) => {
  const order = { session, member: mia, dates: [0], method };
  expect(await pay(order)).toMatchObject({ status: 400, message });
  // A refused order must leave no trace in any of the copies.
  expect(placeOf(session, mia)).toEqual([null, null, null]);
});

it('books free dates without a payment method', async () => {
  // The order sends the default amounts of zero, which match the price of a free session. `Online`
  // is accepted here although `cardio` refuses it above, because there is nothing to pay.
  const order = { session: openCourts, member: mia, dates: [0], method: 'Online' };
  expect(await pay(order)).toMatchObject({ status: 200 });
  expect(placeOf(openCourts, mia)[2]).toMatchObject({ AmountPayStatus: 'Paid' });
});

// In both cases the date changes after the card payment was created but before the card is
// submitted, so the dates have to be checked again at that second step.
it.each([
  {
    what: 'the club has cancelled',
    change: (date: string) => ({
      Attendance: { '-new': { WeeklySessionKey: date, AttendanceStatus: 'Canceled' } },
    }),
    error: 'Session already cancelled.',
  },
  {
    what: 'the member has removed on another phone',
    // The key is a path inside the copy, so only this one flag of the date changes and its other
    // fields stay.
    change: (date: string) => ({ [`WeeklySession/${date}/IsActive`]: false }),
    error: 'booked any more.',
  },
])('takes no card payment for a date that $what', async ({ change, error }) => {
  const [, due] = datesAround(cardio, today).toCome;
  const copies = placeOf(cardio, sam);
  // Sam has already booked this date, so it costs the amount due in his place. With only one date,
  // the total is the same as the price.
  const price = `${copies[0]!.WeeklySession![due!.Key]!.AmountDue}`;
  const order = { session: cardio, member: sam, dates: [1], method: 'Online', price, total: price };
  const { data } = await send('stripecreatepaymentweekly', order);

  const paths = Object.values(pathsOf(cardio, sam));
  for (const path of paths) platform.database.merge(path, change(due!.Key));
  const page = await fetch(`${platform.origin}/card-payment/stripe/${data!.sessionId}`, {
    method: 'POST',
    body: new URLSearchParams({ number: '1'.repeat(16) }),
  });
  expect(await page.text()).toContain(error);
  // The next case uses the same session and member and needs the date to be due again.
  for (const [index, path] of paths.entries()) platform.database.write(path, copies[index]!);
});
