/*
 * Tests the wallet over HTTP: paying for a session, being short of money, buying a package by card
 * and converting loyalty points. Each test starts a platform with a new demo club, reads the
 * balance first and compares the later balance with it. Where a test needs to see or prepare
 * stored records, it goes straight to `platform.database`.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import {
  enrolmentPaths,
  type MemberSession,
} from '../../../src/club/enrolment/enrolment-record.ts';
import { conversionToCash } from '../../../src/club/loyalty/points-to-cash.ts';
import { type CashWallet, cashWalletPath } from '../../../src/club/wallet/cash-wallet.ts';
import { formEncoded } from '../../../src/services/web/form-encoding.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { demoSessions } from '../../demo-club/sessions/sessions.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';

const { parentClub, riverside, sam, noor } = demoKeys;
/**
 * Built separately from the platform's club, to get at the session's keys. They have to match the
 * keys that `demoClub` stores.
 */
const { cardio } = demoSessions(new Date());

let platform: RunningPlatform;
beforeEach(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

/**
 * Without a form, `request` is undefined and `fetch` sends a GET. The result is the parsed body,
 * so the `status` that the tests check is a field in the JSON and not the HTTP status.
 */
async function nest(path: string, form?: object) {
  const request = form && {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: formEncoded(form),
  };
  return (await fetch(`${platform.origin}/nest${path}`, request)).json();
}

const balance = async (member: string) => (await nest(`/wallet/${member}`)).data.updatedBalance;

const { ParentClubKey, ClubKey, CoachKey } = cardio.record;
const place = enrolmentPaths({
  ...cardio.record,
  sessionKey: cardio.key,
  memberKey: sam,
  memberClubKey: riverside,
}).member;
/**
 * A function, so that each call reads the dates again and sees what a payment has changed.
 */
const dates = () =>
  Object.entries(platform.database.read<MemberSession>(place)!.WeeklySession ?? {});

/** Pays for the first unpaid date of a weekly session. */
function payFor(amount: string) {
  // Needs at least one date that is still `Due`; otherwise, taking apart the missing result
  // throws.
  const [date] = dates().find(([, { AmountPayStatus }]) => AmountPayStatus === 'Due')!;
  return nest('/session/weekly/v1/paybynoncard', {
    sessionkey: cardio.key,
    amount,
    parentclubKey: ParentClubKey,
    clubKey: ClubKey,
    cochKey: CoachKey,
    memberKey: sam,
    memberClubKey: riverside,
    WeeklySessions: [{ SessionKey: date, Amount: amount }],
    EmailObj: { PAYMENT_METHOD: 'Wallet', CUSTOMER_EMAIL: 'parent@club.example' },
  });
}

it('pays from the wallet and reduces the balance', async () => {
  const before = await balance(sam);
  expect(await payFor('8.50')).toMatchObject({ status: 200, type: 'SUCCESS' });
  expect(await balance(sam)).toBe(before - 8.5);
  // The new payment comes first here, so this endpoint lists the latest transaction first, while
  // `walletHistory` starts with the earliest. Type 1 is money paid out.
  expect((await nest(`/wallet/transactions/${sam}`)).data[0]).toMatchObject({
    transactionType: 1,
    source: 'Cardio Tennis',
    amount: 8.5,
    availableBalance: before - 8.5,
  });
  const paid = dates().filter(([, { PaidBy }]) => PaidBy === 'Wallet');
  // The expected array has one element, so this also fails if more than one date was paid.
  expect(paid).toMatchObject([[expect.any(String), { AmountPayStatus: 'Paid' }]]);
});

it("refuses a payment if there isn't enough in the wallet", async () => {
  const before = await balance(sam);
  const message = "There isn't enough in your wallet.";
  // One penny more than the balance, the smallest amount that must be refused.
  const AmountDue = `${before + 0.01}`;
  // The dates get the same price as the payment, so that the refusal comes from the wallet and not
  // from a wrong amount.
  for (const [date] of dates())
    platform.database.merge(`${place}/WeeklySession/${date}`, { AmountDue });
  expect(await payFor(AmountDue)).toMatchObject({ status: 400, message });
  expect(await balance(sam)).toBe(before);
  expect(dates().filter(([, { PaidBy }]) => PaidBy === 'Wallet')).toEqual([]);
  expect(await balance(noor)).toBe(0);
});

it('adds money to the wallet when a package is paid by card', async () => {
  const before = await balance(sam);
  const packages = Object.entries(
    platform.database.read<CashWallet>(cashWalletPath(parentClub))!.Packages!,
  );
  const buy = (name: string) =>
    nest('/wallet/paymentsession', {
      packageId: packages.find(([, { DisplayName }]) => DisplayName === name)![0],
      currency: 'GBP',
      memberKey: sam,
      parentclubKey: parentClub,
      clubKey: riverside,
    });
  // The same member can buy "Regular" at the same venue below, so it is the package that is
  // refused here.
  expect(await buy('Opening week')).toMatchObject({ status: 400 });

  const page = `${platform.origin}/card-payment/stripe/${(await buy('Regular')).data.id}`;
  const card = new URLSearchParams({ number: '1'.repeat(16) });
  expect(await (await fetch(page, { method: 'POST', body: card })).text()).toContain('£50.00 paid');
  // The card pays 50.00, but the wallet gains 52.50, the package's `TotalAmount`.
  expect(await balance(sam)).toBe(before + 52.5);
});

it('converts all points into money, but only once', async () => {
  const [money, points] = [await balance(sam), (await nest(`/loyalty/${sam}`)).data.updatedBalance];
  // With a factor of 100, 250 points become 2.50.
  const request = conversionToCash(
    points,
    { LoyaltyPointName: 'Points', PointConversionFactor: 100 },
    { kind: 'member', parentClubKey: parentClub, clubKey: riverside, memberKey: sam },
    'GBP',
  );
  const convert = () => nest('/loyalty/convertpointtocash', request);
  expect(await convert()).toMatchObject({ status: 200 });
  expect(await balance(sam)).toBe(money + points / 100);
  expect((await nest(`/loyalty/${sam}`)).data.updatedBalance).toBe(0);
  expect((await nest(`/loyalty/transactions/${sam}`)).data[0]).toMatchObject({ typeCode: 110 });
  // The same request again. The first one left 0 points, so nothing covers it.
  expect(await convert()).toMatchObject({ status: 400 });
});
