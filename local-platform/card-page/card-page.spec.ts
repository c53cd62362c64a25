/*
 * Tests payments from the request that the app writes to the database up to the marks they leave
 * there. Each test starts a platform with a fresh demo club, writes a request with `writeRequest`,
 * opens a card page with `cardPage` and submits a card with `payWith`. The checks then read the
 * copies of the place, the request, the mailbox and the log. The steps must run in this order,
 * since the server finds the request by the key in the order.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { escapeHtml } from '../html.ts';
import { enrolmentPaths } from '../../src/club/enrolment/enrolment-record.ts';
import { sessionMonths } from '../../src/club/session/session-months.ts';
import { today } from '../../src/services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../src/services/calendar/date-text.ts';
import type { Json } from '../database/record-tree.ts';
import { demoClub } from '../demo-club/index.ts';
import { demoKeys } from '../demo-club/keys.ts';
import { numberedKey } from '../demo-club/records.ts';
import type { DemoSession } from '../demo-club/sessions/demo-session.ts';
import { demoSessions } from '../demo-club/sessions/sessions.ts';
import { type RunningPlatform, startPlatform } from '../server.ts';

const { riverside, sam, mia, leo, anastasia } = demoKeys;
/**
 * Describes the same sessions that the platform's demo club holds, so tests can take keys and
 * names from here instead of the database.
 */
const { red, miniFootball, clinic, footballAcademy, badmintonClub } = demoSessions(new Date());
/**
 * Card numbers of one repeated digit. The first succeeds, the second is declined, and the third
 * fails once and succeeds on the next try.
 */
const [pays, isDeclined, paysLater] = ['1', '2', '3'].map((digit) => digit.repeat(16)) as [
  string,
  string,
  string,
];
/**
 * All tests use this one request, so a second `writeRequest` in a test replaces the first.
 */
const key = '-RequestOfTheApp0000';
const requestPath = `PaymentGatewayInfo/Session/${key}`;

let platform: RunningPlatform;
const log = vi.spyOn(console, 'warn');

beforeEach(async () => {
  // Clears the calls of the test before, as some tests expect no warning at all, and keeps
  // warnings out of the output.
  log.mockReset().mockReturnValue();
  // Port 0 makes the system choose a free port, so addresses have to start with `platform.origin`.
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

/** Writes the payment request, as the app does before it asks for the card page. */
function writeRequest(
  { key: SessionKey, record }: DemoSession,
  MemberKey: string,
  SessionFee: string,
  { item = {}, ...more }: { item?: object; PaymentMode?: string } = {},
): void {
  const { SessionName, ParentClubKey, ClubKey, CoachKey } = record;
  const session = { SessionKey, SessionName, ParentClubKey, ClubKey, CoachKey };
  const payer = { MemberKey, ParentMemberKey: sam, MemberClubKey: riverside };
  // `item` and `more` are spread last so that a test can override the defaults, for example to pay
  // for one month or in cash.
  platform.database.write(requestPath, {
    PaymentMode: 'Online',
    TotalAmount: SessionFee,
    IsPaid: false,
    TransactionNo: '',
    OrderNo: 'QRN1',
    SessionDetails: { '-Item': { ...session, ...payer, SessionFee, IsPaid: false, ...item } },
    ...more,
  });
}

async function post(path: string, fields: Record<string, string>) {
  const body = new URLSearchParams(fields);
  const response = await fetch(platform.origin + path, { method: 'POST', body });
  return { status: response.status, text: await response.text() };
}

/** Starts a payment as the app does. Returns the path of its card page, or the error message. */
async function cardPage(amount: string, more: Record<string, string> = {}): Promise<string> {
  // `more` is for extra fields such as `isPayNow`, which asks for the place to be booked with the
  // payment.
  const order = { amount, currency: 'GBP', paymentGatewayyKey: key, ...more };
  const { text } = await post('/nest/session/createPaymentSession', order);
  const { data, message } = JSON.parse(text);
  // A refused order has no `data`, only a message. Tests can therefore compare the result with the
  // error directly.
  return data ? `/card-payment/stripe/${data.sessionId}` : message;
}

async function payWith(number: string, page: string): Promise<string> {
  return (await post(page, { number })).text;
}

/** The three copies of a place. */
function placesOf({ key: sessionKey, record }: DemoSession, memberKey: string) {
  // The record supplies the club's keys, and the rest is what makes the path specific to one
  // member.
  const keys = { ...record, sessionKey, memberKey, memberClubKey: riverside };
  return Object.values(enrolmentPaths(keys)).map((path) => platform.database.read(path));
}

/**
 * The same fields mark a whole place, an installment or a month as paid, so the table below puts
 * them at the level it expects. The transaction number is the request's key.
 */
const paid = {
  PaidBy: 'Online',
  AmountPayStatus: 'Paid',
  TransactionNo: key,
  TransactionDate: unpaddedDate(today()),
};
const due = { AmountPayStatus: 'Due' };
/**
 * Skips the first installment; paying the second must leave the third due.
 */
const [, second, third] = [1, 2, 3].map((part) => numberedKey('Installment', part)) as string[];
/**
 * Takes the second and third month by position, so it depends on the order that `sessionMonths`
 * returns.
 */
const [, lastMonth, thisMonth] = sessionMonths(badmintonClub.record).map(({ DBProp }) => DBProp);

// Covers payments that succeed, are declined or have become invalid since the card page was
// opened.
describe('a payment by card', () => {
  it.each([
    { what: 'a whole place', of: red, for: mia, amount: '84.00', leaves: paid },
    {
      what: 'an installment',
      of: footballAcademy,
      for: anastasia,
      amount: '60.00',
      item: {
        HasAppliedFullSessionAmount: false,
        Installment: { [second!]: { AmountPaid: '60.00' } },
      },
      leaves: { Installment: { [second!]: paid, [third!]: due } },
    },
    {
      what: 'a month',
      of: badmintonClub,
      for: sam,
      amount: '24.00',
      item: { MonthlySessionKey: lastMonth },
      leaves: { ...due, MonthlySession: { [lastMonth!]: paid, [thisMonth!]: due } },
    },
  ])('marks $what as paid in all copies and in its request', async (payment) => {
    const { of: session, for: member, amount, item, leaves } = payment;
    // Without an `item`, this passes undefined and the defaults of `writeRequest` apply.
    writeRequest(session, member, amount, item && { item });
    expect(await payWith(pays, await cardPage(amount))).toContain(`£${amount} paid`);

    // `toMatchObject` ignores other fields, so each copy only has to contain these marks,
    // including the parts that must still be due.
    for (const place of placesOf(session, member)) expect(place).toMatchObject(leaves);
    // Both the request and the item inside it carry the marks.
    const marks = { IsPaid: true, TransactionNo: key };
    const request = { ...marks, SessionDetails: { '-Item': marks } };
    expect(platform.database.read(requestPath)).toMatchObject(request);
    expect(platform.mailbox.messages()[0]).toMatchObject({
      to: 'parent@club.example',
      text: expect.stringContaining(session.record.SessionName),
    });
    expect(log).not.toHaveBeenCalled();
  });

  it('changes nothing if the card is declined, and can be tried again', async () => {
    writeRequest(red, mia, '84.00');
    const before = platform.database.read('Session');
    const page = await cardPage('84.00');
    expect(await payWith(isDeclined, page)).toContain('declined');
    expect(await payWith('4999 9999 9999 9999', page)).toContain('Only the test cards');
    // `toBe` compares identity, so this fails if anything below Session was written, even with
    // equal values.
    expect(platform.database.read('Session')).toBe(before);
    expect(platform.database.read(requestPath)).toMatchObject({ IsPaid: false });

    // A second page for the same request. The third card needs two tries on it, and after that the
    // first page, still open, must not take the money again.
    const other = await cardPage('84.00');
    expect(await payWith(paysLater, other)).toContain('try again');
    expect(await payWith(paysLater, other)).toContain('£84.00 paid');
    expect(await payWith(pays, page)).toContain('already been paid');
  });

  it('books a place if the parent pays while enrolling, unless the session is full', async () => {
    const payNow = { isPayNow: '1' };
    // Mia has no place here yet, so the payment itself has to create all three copies.
    writeRequest(miniFootball, mia, '60.00');
    await payWith(pays, await cardPage('60.00', payNow));
    for (const place of placesOf(miniFootball, mia)) {
      expect(place).toMatchObject({ ...paid, IsActive: true });
    }
    expect(log).not.toHaveBeenCalled();

    // The parent cancels the place. The payment still counts.
    const keys = { ...miniFootball.record, sessionKey: miniFootball.key, memberKey: mia };
    // Cancels every copy but leaves the payment marks, so a new payment for this place is still
    // refused.
    for (const path of Object.values(enrolmentPaths({ ...keys, memberClubKey: riverside })))
      platform.database.merge(path, { IsActive: false });
    writeRequest(miniFootball, mia, '60.00');
    expect(await cardPage('60.00', payNow)).toContain('has already been paid.');

    // Leo already has a place in this session, and the clinic below has none left. Both are
    // refused before a card page exists.
    writeRequest(red, leo, '84.00');
    expect(await cardPage('84.00', payNow)).toBe('Junior Tennis, Red is already booked.');
    writeRequest(clinic, mia, '66.00');
    expect(await cardPage('66.00', payNow)).toBe('Serve Clinic is full.');
  });

  it.each<{ what: string; change: Record<string, Json>; message: string }>([
    {
      what: 'paid',
      change: { AmountPayStatus: 'Pending Verification', PaidBy: 'BACS' },
      message: 'has already been paid.',
    },
    { what: 'cancelled', change: { IsActive: false }, message: "isn't booked." },
  ])('takes no money for a place that has since been $what', async (place) => {
    writeRequest(red, mia, '84.00');
    const page = await cardPage('84.00');
    const keys = { ...red.record, sessionKey: red.key, memberKey: mia, memberClubKey: riverside };
    // Changes the member's copy after the page was opened, so the refusal shows that the server
    // looks at the place again when the card is submitted.
    platform.database.merge(enrolmentPaths(keys).member, place.change);
    const error = `Junior Tennis, Red for Mia Hartley ${place.message}`;
    // The page shows the message as HTML, where the apostrophe in "isn't" is escaped. The order's
    // answer on the next line is plain JSON.
    expect(await payWith(pays, page)).toContain(escapeHtml(error));
    expect(await cardPage('84.00')).toBe(error);
    // The refused payment must not overwrite the change.
    expect(platform.database.read(enrolmentPaths(keys).member)).toMatchObject(place.change);
  });

  it.each<{
    what: string;
    of: DemoSession;
    item: Json;
    within: string;
    change: Json;
    error: string;
  }>([
    {
      what: 'month that the family has cancelled',
      of: badmintonClub,
      item: { MonthlySessionKey: lastMonth! },
      within: `MonthlySession/${lastMonth}`,
      change: { IsActive: false },
      error: "Badminton Club for Sam Hartley isn't booked.",
    },
    {
      what: 'installment that the club has withdrawn',
      of: footballAcademy,
      item: {
        HasAppliedFullSessionAmount: false,
        Installment: { [second!]: { AmountPaid: '60.00' } },
      },
      within: `Installment/${second}`,
      change: { IsAvailable: false },
      error: 'has been cancelled.',
    },
  ])('takes no money for a $what', async ({ of, item, within, change, error }) => {
    // Picks the member and price that belong to the session: a month of badminton for Sam costs
    // £24.00, an installment for Anastasia £60.00.
    const [member, amount] = of === badmintonClub ? [sam, '24.00'] : [anastasia, '60.00'];
    writeRequest(of, member, amount, { item: item as object });
    const page = await cardPage(amount);
    const keys = { ...of.record, sessionKey: of.key, memberKey: member, memberClubKey: riverside };
    // `within` limits the change to the month or installment being paid for; the place around it
    // stays as it was.
    platform.database.merge(`${enrolmentPaths(keys).member}/${within}`, change as object);
    expect(await payWith(pays, page)).toContain(escapeHtml(error));
    expect(platform.database.read(requestPath)).toMatchObject({ IsPaid: false });
  });

  it('takes no money if the price has changed, and logs the amounts', async () => {
    const changed = 'The price has changed.';
    writeRequest(red, mia, '84.00');
    const page = await cardPage('84.00');
    const keys = { ...red.record, sessionKey: red.key, memberKey: mia, memberClubKey: riverside };
    // The request still says £84.00, so the page opened at the old price has to fail.
    platform.database.merge(enrolmentPaths(keys).member, { AmountDue: '50.00' });
    expect(await payWith(pays, page)).toContain(changed);
    expect(await cardPage('83.00')).toContain(changed);
    // From the second attempt, which also sends a wrong amount. Card, request, items and places
    // are listed separately, so the log shows which one differs: here 83.00 and 50.00 against
    // 84.00 twice.
    expect(log.mock.lastCall).toEqual([
      `Amount mismatch in payment ${key}: card 83.00, request 84.00, items 84.00, places 50.00`,
    ]);
    expect(platform.database.read(requestPath)).toMatchObject({ IsPaid: false });
  });

  it("on the acquirer's page ends at the address that the app watches for", async () => {
    writeRequest(red, mia, '84.00');
    // `fetch` follows redirects, so `url` is the address of the card page itself.
    const { url, ok } = await fetch(`${platform.origin}/gateway/api/makePaymentUrl?key=${key}`);
    expect(ok).toBe(true);
    expect(await (await fetch(url)).text()).toContain('href="/gateway/info.jsp"');
    const response = await fetch(url, {
      method: 'POST',
      body: new URLSearchParams({ number: pays }),
    });
    // The address after the redirects that follow the payment, which must match exactly.
    expect(response.url).toBe(`${platform.origin}/gateway/response.jsp`);
    expect(platform.database.read(requestPath)).toMatchObject({ IsPaid: true, TransactionNo: key });
    // The app requests the receipt itself.
    expect(platform.mailbox.messages()).toEqual([]);
  });
});

it('marks a place paid in cash as pending until the club has the money', async () => {
  const endpoint = '/nest/session/termPayNowNoncardPayment';
  // The place costs £60.00, so a request for £59.00 is refused even without a card. The next
  // request replaces it with the right amount.
  writeRequest(miniFootball, mia, '59.00', { PaymentMode: 'Cash' });
  expect((await post(endpoint, { paymentGatewayyKey: key })).text).toContain('price has changed');
  writeRequest(miniFootball, mia, '60.00', { PaymentMode: 'Cash' });
  expect((await post(endpoint, { paymentGatewayyKey: key })).status).toBe(200);
  const waits = { PaidBy: 'Cash', AmountPayStatus: 'Pending Verification', TransactionNo: key };
  for (const place of placesOf(miniFootball, mia)) expect(place).toMatchObject(waits);
  // The place is pending, but the request stays unpaid, unlike after a card payment.
  expect(platform.database.read(requestPath)).toMatchObject({ IsPaid: false });
  // Sending the same request twice is refused, because the place already has a payment waiting.
  expect((await post(endpoint, { paymentGatewayyKey: key })).status).toBe(400);
});
