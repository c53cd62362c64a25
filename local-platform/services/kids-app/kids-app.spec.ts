/*
 * Tests the kids' app over HTTP: logins through GraphQL, subscriptions through the nest endpoints
 * and payment on the card page. Each test gets its own platform with a new demo club, so no
 * changes carry over. The tests depend on the demo data, where Leo starts without a login, Mia has
 * a login with a subscription, and Sam may subscribe for Leo but Tomas may not.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';
import { kidsAppSetupPath } from './logins.ts';

const { parentClub, sam, leo, mia, tomas } = demoKeys;

let platform: RunningPlatform;
beforeEach(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

/**
 * Sends a POST if there is a body and a GET otherwise, unless a method is given. It returns only
 * the parsed body, so the tests read the status that is in there.
 */
async function send(path: string, body?: object, method = body ? 'POST' : 'GET') {
  const headers = { 'Content-Type': 'application/json' };
  const request = { method, headers, body: body && JSON.stringify(body) };
  return (await fetch(platform.origin + path, request)).json();
}

/**
 * The mutations differ in the name of their one argument, which inputNames supplies. All of them
 * ask for userId, and a result without it, such as that of register, has null there.
 */
const mutate = (name: string, input: object) =>
  send('/graphql', {
    query: `mutation ${name}($given: Input!) { ${name}(${inputNames[name]}: $given) { userId } }`,
    variables: { given: input },
  });
const inputNames: Readonly<Record<string, string>> = {
  generateUserId: 'inputs',
  register: 'userDetails',
  resetPassword: 'resetDetails',
};

const login = (child: string) => send(`/nest/qvkids/loginstatus/${child}`);
/**
 * Option 1 is the monthly fee and option 2 the yearly one, as the test of free subscriptions
 * shows.
 */
const subscribe = (childKey: string, SetupOptions = 1, memberKey: string = sam) =>
  send('/nest/qvkids/paybystripeconnect', { memberKey, SetupOptions, childKey });

it('gives a child a user ID, which then stays the same', async () => {
  expect(await login(leo)).toEqual({});
  const { data } = await mutate('generateUserId', { userKey: leo });
  expect(data.generateUserId.userId).toMatch(/^\d{5}$/);
  // Comparing the whole response shows that a second call returns the same ID and no error.
  expect(await mutate('generateUserId', { userKey: leo })).toEqual({ data });
  expect(await login(leo)).toMatchObject({ UserId: data.generateUserId.userId });
});

it('registers a child, unless the user ID is taken', async () => {
  const { UserId } = await login(mia);
  const register = (UserID: string) =>
    mutate('register', { MemberKey: leo, UserID, Password: 'a secret' });
  const taken = {
    data: null,
    errors: [{ message: 'This user ID is taken. Please choose another.' }],
  };
  expect(await register(UserId)).toEqual(taken);
  expect(await register('oelyrtHa')).toMatchObject({ data: { register: {} } });
  expect(await login(leo)).toMatchObject({ UserId: 'oelyrtHa' });
  // Searches the whole database, so the password would be found under any path.
  expect(JSON.stringify(platform.database.read(''))).not.toContain('a secret');
  expect(await mutate('resetPassword', { UserID: 'oelyrtHa' })).not.toHaveProperty('errors');
  expect(await mutate('resetPassword', { UserID: 'nobody' })).toHaveProperty('errors');
});

it.each([
  { TrialInDays: 0, paid: '£39.00' },
  { TrialInDays: 14, paid: '£0.00' },
])('takes $paid for a subscription with $TrialInDays free days', async ({ TrialInDays, paid }) => {
  // Free days change what is paid now, not the fee: with 14 days, the card page takes £0.00 and
  // the subscription still has an Amount of 39.
  platform.database.merge(kidsAppSetupPath(parentClub), { TrialInDays });
  expect(await subscribe(leo)).toMatchObject({ message: "This child doesn't have a login yet." });
  await mutate('generateUserId', { userKey: leo });
  // Leo has a login by now, so this refusal is about the parent.
  expect(await subscribe(leo, 1, tomas)).toMatchObject({ message: "We can't find this child." });
  const { data } = await subscribe(leo, 2);
  // Opening a payment doesn't subscribe the child yet. That happens once the card page has taken
  // the card.
  expect(await login(leo)).not.toHaveProperty('SubscriptionStatus');
  const page = `${platform.origin}/card-payment/stripe/${data.sessionId}`;
  const card = new URLSearchParams({ number: '1'.repeat(16) });
  expect(await (await fetch(page, { method: 'POST', body: card })).text()).toContain(
    `${paid} paid`,
  );
  expect(await login(leo)).toMatchObject({ SubscriptionStatus: { SetupOptions: 2, Amount: 39 } });
  // Leo has just subscribed and Mia had a subscription from the start, so neither can get a second
  // one.
  for (const child of [leo, mia]) {
    expect(await subscribe(child)).toMatchObject({ status: 400, data: null });
  }
});

it('cancels only the given subscription', async () => {
  const { SubscriptionStatus: current } = await login(mia);
  const cancel = (subscription: string) =>
    send(
      `/nest/qvkids/subscription/${current.QvkidsLoginSetupKey}/${subscription}`,
      undefined,
      'DELETE',
    );
  // The login's key is right here and only the subscription's key is wrong, which must leave the
  // subscription in place.
  expect(await cancel('another')).toMatchObject({ status: 400 });
  expect(await login(mia)).toHaveProperty('SubscriptionStatus');
  expect(await cancel(current.SubscriptionKey)).toMatchObject({ status: 200 });
  expect(await login(mia)).not.toHaveProperty('SubscriptionStatus');
});

it('subscribes at once if that is free, but not without a price', async () => {
  // A fee of 0 is a price, but a text isn't one. The monthly subscription is therefore free and
  // the yearly one isn't on offer.
  platform.database.merge(kidsAppSetupPath(parentClub), {
    MonthlyFeeAmount: 0,
    YearlyFeeAmount: 'on request',
  });
  await mutate('generateUserId', { userKey: leo });
  expect(await subscribe(leo, 2)).toMatchObject({
    message: "The club doesn't offer this subscription.",
  });
  // There is nothing to pay, so the response has no session for the card page.
  expect(await subscribe(leo)).toMatchObject({ status: 200, data: null });
  expect(await login(leo)).toMatchObject({ SubscriptionStatus: { SetupOptions: 1, Amount: 0 } });
});
