/*
 * Runs a monthly cancellation, an email to the club and a bank transfer over HTTP against one
 * running platform, then compares the JSON answers with the records and messages that the platform
 * holds. The database and mailbox last for all tests, which don't disturb each other because they
 * work on different sessions or only on the mailbox. Within a test the order of calls matters,
 * since each step relies on the state that the one before has left.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { enrolmentPaths } from '../../../src/club/enrolment/enrolment-record.ts';
import { sessionPath } from '../../../src/club/session/session-record.ts';
import { formEncoded } from '../../../src/services/web/form-encoding.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import type { DemoSession } from '../../demo-club/sessions/demo-session.ts';
import { demoSessions } from '../../demo-club/sessions/sessions.ts';
import { type RunningPlatform, startPlatform } from '../../server.ts';

const { parentClub, riverside, sam, anastasia } = demoKeys;
const { squad, cardio } = demoSessions(new Date());

let platform: RunningPlatform;

beforeAll(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterAll(() => platform.close());

/**
 * Returns the parsed body, so the `status` in the tests is the field in the JSON and not the HTTP
 * status. Paths are relative to `/nest/session/`, which is why the email test calls `fetch`
 * itself.
 */
async function nest(path: string, options?: RequestInit) {
  return (await fetch(`${platform.origin}/nest/session/${path}`, options)).json();
}

/**
 * The session's record supplies the keys of the club, venue and coach. The members in these tests
 * belong to `riverside`.
 */
function keysOf({ key: sessionKey, record }: DemoSession, memberKey: string) {
  return { ...record, sessionKey, memberKey, memberClubKey: riverside };
}

function placesOf(session: DemoSession, memberKey: string) {
  const paths = Object.values(enrolmentPaths(keysOf(session, memberKey)));
  return paths.map((path) => platform.database.read(path));
}

it('cancels a monthly place and its subscription in all copies, but only once', async () => {
  const params = { parentClubKey: parentClub, sessionKey: squad.key, memberKey: anastasia };
  // A function, because the subscription is read both before and after the cancellation.
  const subscription = () => nest(`getmembermonthlyses?${new URLSearchParams(params)}`);
  expect((await subscription()).data).toMatchObject({ IsSubScribed: 1, IsActive: true });

  const { ParentClubKey, ClubKey, CoachKey } = squad.record;
  const place = { SessionKey: squad.key, ParentClubKey, ClubKey, CoachKey };
  const leave = (MemberKey: string) =>
    nest('removememberfrommonthly', {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ ...place, MemberKey, MemberClubKey: riverside }),
    });
  // Sam has no active place in this session, so there is nothing to cancel.
  expect((await leave(sam)).status).toBe(400);
  expect((await leave(anastasia)).status).toBe(200);
  for (const copy of placesOf(squad, anastasia)) {
    expect(copy).toMatchObject({ IsActive: false, IsSubScribed: 2, IsCancelled: true });
  }
  // The cancelled subscription is still returned, with the new state, instead of null.
  expect((await subscription()).data).toMatchObject({ IsSubScribed: 2, IsActive: false });
  expect((await leave(anastasia)).status).toBe(400);
});

it('removes HTML from emails to the club', async () => {
  // The message has a tag and an encoded apostrophe. The tag must go and the apostrophe must be
  // decoded, while the line breaks and spaces around them stay.
  const mail = {
    ToEmail: 'tennis@qrn.example',
    Subject: 'Member unenrolled from Session',
    Message: "Hello, \n\n<p style='color:red'>Mia O&#39;Hara unenrolled</p> \n Red(Tue) - 17:05",
  };
  const path = `${platform.origin}/nest/messeging/notificationemail`;
  // With `URLSearchParams` as the body, `fetch` sets the form content type itself and adds a
  // charset to it.
  await fetch(path, { method: 'POST', body: new URLSearchParams(mail) });
  expect(platform.mailbox.messages()[0]).toMatchObject({
    to: 'tennis@qrn.example',
    text: "Hello, \n\nMia O'Hara unenrolled \n Red(Tue) - 17:05",
  });
});

it('takes a bank transfer for unpaid dates, less the discount for several dates', async () => {
  const { ParentClubKey, ClubKey, CoachKey } = cardio.record;
  const [, , member] = placesOf(cardio, sam) as { WeeklySession: Record<string, Row> }[];
  // Two dates are due. At 8.50 each, less the discount of 1.00, they make the 16.00 that `pay`
  // sends.
  const due = Object.entries(member!.WeeklySession).filter(([, date]) => isDue(date));
  const place = { ParentClubKey, ClubKey, CoachKey, SessionKey: cardio.key };
  const discounts = (NoOfSessions: string) =>
    nest(`weekly/discounts?${new URLSearchParams({ ...place, NoOfSessions })}`);
  // A single date gets no discount, so the list has only the final sum.
  expect(await discounts('1')).toEqual([{ FinalDisc: '0.00' }]);
  const [discount, total] = await discounts('2');
  // The first entry is the discount for each date and the last is the sum: 2 × 0.50 = 1.00.
  expect([discount, total]).toMatchObject([{ DiscountAmt: '0.50' }, { FinalDisc: '1.00' }]);

  // The same order is sent three times, and only the state of the database decides the answer:
  // first a date is cancelled, then both can be paid, then nothing is left to pay.
  const pay = () =>
    nest('weekly/v1/paybynoncard', {
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: formEncoded({
        sessionkey: cardio.key,
        amount: '16.00',
        parentclubKey: ParentClubKey,
        clubKey: ClubKey,
        cochKey: CoachKey,
        memberKey: sam,
        memberClubKey: riverside,
        discount: [discount],
        WeeklySessions: due.map(([SessionKey]) => ({ SessionKey, Amount: '8.50' })),
        EmailObj: { PAYMENT_METHOD: 'BACS', CUSTOMER_EMAIL: 'parent@club.example' },
      }),
    });
  expect(await pay()).toMatchObject({ status: 400, message: 'Session already cancelled.' });
  // The club lets the cancelled date take place after all.
  const keys = keysOf(cardio, sam);
  // `validateDates` looks for a cancellation in the member's copy of the place and in the
  // session's dates, so both have to be changed before the payment can succeed.
  platform.database.write(`${enrolmentPaths(keys).member}/Attendance`, null);
  for (const [date] of due) {
    platform.database.merge(`${sessionPath(keys)}/Sessions/${date}`, { IsPresent: true });
  }
  expect(await pay()).toMatchObject({ status: 200, type: 'SUCCESS' });
  for (const copy of placesOf(cardio, sam) as { WeeklySession: Record<string, Row> }[]) {
    // Both dates must have the same transaction number, because one transfer pays for them
    // together.
    const [{ TransactionNo }, ...others] = due.map(([key]) => copy.WeeklySession[key]!) as [Row];
    expect(others).toMatchObject([{ TransactionNo, AmountPayStatus: 'Pending Verification' }]);
    // The payment is recorded under that number but isn't marked as paid, which fits the pending
    // status of the dates.
    expect(platform.database.read(`PaymentGatewayInfo/Session/${TransactionNo}`)).toMatchObject({
      PaymentMode: 'BACS',
      TotalAmount: '16.00',
      IsPaid: false,
    });
  }
  // Pending dates count as settled, so sending the order again can't create a second payment.
  expect(await pay()).toMatchObject({
    status: 400,
    message: "There's nothing to pay for these dates.",
  });
});

/**
 * Only the fields of a booked date that this test reads.
 */
type Row = { readonly AmountPayStatus: string; readonly TransactionNo: string };

function isDue({ AmountPayStatus }: Row): boolean {
  return AmountPayStatus === 'Due';
}
