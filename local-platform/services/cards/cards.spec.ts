/*
 * Tests tokens, saved cards, subscriptions and single charges over HTTP, and reads the database
 * and mailbox for effects that the answers don't show. Each test has its own platform, so used
 * tokens and earlier declines don't carry over. Inside a test they do, and the order of the
 * attempts matters.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import {
  enrolmentPaths,
  type MemberSession,
} from '../../../src/club/enrolment/enrolment-record.ts';
import { formEncoded } from '../../../src/services/web/form-encoding.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { demoSessions } from '../../demo-club/sessions/sessions.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';
import { cardAccount } from './card-account.ts';
import { chargesPath } from './charge.ts';

const { parentClub, riverside, tennis, sam, mia, priya } = demoKeys;
const { badmintonClub } = demoSessions(new Date());
/**
 * Each number is one digit repeated 16 times, so the first ends in 1111, as the saved card does
 * below. The cast is there because `map` returns a plain array type, which doesn't promise three
 * items.
 */
const [pays, isDeclined, paysLater] = ['1', '2', '3'].map((digit) => digit.repeat(16)) as [
  string,
  string,
  string,
];

let platform: RunningPlatform;
beforeEach(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

async function get(path: string, query: Record<string, string>) {
  return (await fetch(`${platform.origin}/nest${path}?${new URLSearchParams(query)}`)).json();
}

async function post(path: string, body: object) {
  const request = {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  };
  return (await fetch(`${platform.origin}/nest${path}`, request)).json();
}

/**
 * Fields in `card` replace the valid ones typed here, so a test names only what it wants to be
 * wrong. A different `key` stands for an app that doesn't know the account's key.
 */
async function tokenFor(number: string, card: object = {}, key = cardAccount.SharedSecret) {
  const typed = { number, exp_month: 12, exp_year: 2099, cvc: '123', name: 'Sam Hartley' };
  const response = await fetch(`${platform.origin}/card-service/v1/tokens`, {
    method: 'POST',
    headers: {
      'Content-Type': 'application/x-www-form-urlencoded',
      Authorization: `Bearer ${key}`,
    },
    body: formEncoded({ card: { ...typed, ...card } }),
  });
  return response.json();
}

// A row without a `message` expects a token, and the others expect an error that matches it.
it.each([
  { when: 'the card pays', number: pays, card: {}, message: undefined },
  {
    when: 'the card is not a test card',
    number: '4'.repeat(16),
    card: {},
    message: /don't enter a real one/,
  },
  { when: 'the card has expired', number: pays, card: { exp_year: '20' }, message: /expired/ },
  { when: 'the expiry month is invalid', number: pays, card: { exp_month: 13 }, message: /month/ },
])('returns a token or an error message when $when', async ({ number, card, message }) => {
  const { id, error } = await tokenFor(number, card);
  if (message) expect(error.message).toMatch(message);
  else expect(id).toEqual(expect.any(String));
  // The full number must not be stored in any of these cases, including those where the card was
  // refused.
  expect(JSON.stringify(platform.database.read('LocalPlatform'))).not.toContain(number);
});

it("gives tokens only to apps with the account's key", async () => {
  // An empty object matches any error object, so this doesn't depend on the wording.
  expect(await tokenFor(pays, {}, 'guessed')).toMatchObject({ error: {} });
});

it("saves a customer's cards, but not a declined one", async () => {
  const accountId = cardAccount.UserId;
  // Asks again on each call, because the customer's id is null until the `useraccount` request
  // below has been made.
  const customer = async () =>
    (await get('/qvkids/stripememberId', { stripeConnectedAccountId: accountId, parentKey: priya }))
      .data;
  expect(await customer()).toBeNull();
  const member = { parentMemberKey: priya, parentClubKey: parentClub, clubKey: riverside };
  await post('/qvkids/useraccount', { ...member, activityKey: tennis });
  const { ID: custmerId } = await customer();

  const add = (source: string) => post('/stripeconnect/addcard', { custmerId, accountId, source });
  const cards = async () =>
    (await get('/stripeconnect/cards', { accountID: accountId, custmerID: custmerId })).data.data;
  const { id: token } = await tokenFor(pays);
  expect(await add(token)).toMatchObject({ status: 200 });
  // A token works only once, so adding the same one again fails.
  expect(await add(token)).toMatchObject({ status: 400 });
  // A declined test card still gets a token, since only its date and code are checked at that
  // point. The refusal comes when the card is added.
  expect(await add((await tokenFor(isDeclined)).id)).toMatchObject({
    status: 400,
    message: expect.stringContaining('declined'),
  });
  // The arrays must have the same length, so this also proves that neither the repeated token nor
  // the declined card left an entry.
  expect(await cards()).toMatchObject([{ last4: '1111', name: 'Sam Hartley' }]);
});

it('charges the first month of a subscription at once, and never twice', async () => {
  const { ParentClubKey, ClubKey, CoachKey, ActivityKey } = badmintonClub.record;
  const place = enrolmentPaths({
    ...badmintonClub.record,
    sessionKey: badmintonClub.key,
    memberKey: sam,
    memberClubKey: riverside,
  }).member;
  const read = () => platform.database.read<MemberSession>(place)!;
  // Takes the first month that is still due, so the test doesn't depend on the date it runs.
  const [month] = Object.entries(read().MonthlySession!).find(
    ([, { AmountPayStatus }]) => AmountPayStatus === 'Due',
  )!;
  // `amount` stays at 24.00 while `SessionFee` can differ, which lets a test send a fee that no
  // longer fits the price.
  const subscribe = async (source: string, memberKey: string = sam, SessionFee = '24.00') =>
    post('/session/subscribemonthlysession', {
      amount: '24.00',
      source,
      parentclubKey: ParentClubKey,
      clubKey: ClubKey,
      coachKey: CoachKey,
      activityKey: ActivityKey,
      memberKey,
      sessionKey: badmintonClub.key,
      Sessions: [{ MonthKey: month, SessionFee, MemberKey: memberKey }],
    });

  expect(await subscribe((await tokenFor(isDeclined)).id)).toMatchObject({ status: 400 });
  // This card is refused the first time and accepted the second, so this attempt is needed for the
  // successful one below.
  expect(await subscribe((await tokenFor(paysLater)).id)).toMatchObject({ status: 400 });
  // The card is good here, so the refusal can only come from the fee of 20.00.
  expect(await subscribe((await tokenFor(pays)).id, sam, '20.00')).toMatchObject({
    status: 400,
    message: expect.stringContaining('The price has changed.'),
  });
  // None of the three failed attempts may have started the subscription.
  expect(read()).toMatchObject({ IsSubScribed: 0 });
  expect(await subscribe((await tokenFor(paysLater)).id)).toMatchObject({ status: 200 });
  expect(read()).toMatchObject({
    IsSubScribed: 1,
    MonthlySession: { [month]: { AmountPayStatus: 'Paid', AmountPaid: '24.00' } },
  });
  expect(platform.mailbox.messages()[0]).toMatchObject({ to: 'parent@club.example' });
  // The card would pay, but Sam is subscribed by now, so a second charge has to be refused.
  expect(await subscribe((await tokenFor(pays)).id)).toMatchObject({ status: 400 });
  expect(await subscribe((await tokenFor(pays)).id, mia)).toMatchObject({ status: 400 });
});

it('charges a card, unless it is declined or its token has been used', async () => {
  // With a `URLSearchParams` body, `fetch` sets the form content type itself.
  const charge = async (token: string, merchant: string = cardAccount.MerchantID) => {
    const body = new URLSearchParams({ token, amount: '18.20', currency: 'GBP' });
    const address = `${platform.origin}/gateway/stripepayment/charge/${merchant}`;
    return (await fetch(address, { method: 'POST', body })).json();
  };
  const { id: token } = await tokenFor(pays);
  // The merchant is checked before the token is looked up, so this failure doesn't use up the
  // token and the next line can still charge it.
  expect(await charge(token, 'another')).toMatchObject({ response: 'Failure' });
  expect(await charge(token)).toMatchObject({ response: 'Success', data: { status: 'succeeded' } });
  expect(await charge(token)).toMatchObject({ response: 'Failure' });
  expect(await charge((await tokenFor(isDeclined)).id)).toMatchObject({
    response: 'Failure',
    message: expect.stringContaining('declined'),
  });
  // Of the four attempts only one succeeded, so exactly one charge may be recorded.
  expect(Object.values(platform.database.read(chargesPath)!)).toMatchObject([{ amount: '18.20' }]);
});
