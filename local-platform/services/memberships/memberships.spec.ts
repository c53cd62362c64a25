/*
 * Tests the membership endpoints over HTTP against a local platform that starts again with a new
 * demo club for each test. Several tests build an order with the app's own code, send it to
 * checkout, pay on the card page and read the result back through `info`. Others write to the
 * platform's database first, to reach a state such as a new price, a removed membership or a child
 * at another venue.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import {
  holdersInGroup,
  withMemberships,
} from '../../../src/club/membership/current-memberships.ts';
import {
  type MembershipHolder,
  membersOf,
} from '../../../src/club/membership/member-with-membership.ts';
import { membershipPurchase } from '../../../src/club/membership/payment/membership-purchase.ts';
import { formEncoded } from '../../../src/services/web/form-encoding.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { type RunningPlatform, startPlatform } from '../../server.ts';
import { cardDetails, writeToken } from '../cards/card-store.ts';

const { parentClub, riverside, parkLane, sam, mia, leo, anastasia } = demoKeys;
const { daniel, helen, lena, jonas, ines } = demoKeys;

let platform: RunningPlatform;
beforeEach(async () => {
  // Port 0 makes the system pick a free port, so requests have to take their address from
  // `platform.origin`.
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

const fetchJson = async (path: string, request?: RequestInit) =>
  (await fetch(platform.origin + path, request)).json();
const ask = (path: string, query: Record<string, string>) =>
  fetchJson(`/nest/membership/${path}?${new URLSearchParams(query)}`);
const send = (path: string, body: object) =>
  fetchJson(path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });

const venue = (clubKey: string) => ({ clubKey, parentClubKey: parentClub });
const info = async (members: readonly string[], clubKey: string = riverside) =>
  (await ask('membershipinfo', { memberKeys: members.join(), ...venue(clubKey) })).data;

/** The order that the app sends for a member's membership. */
async function orderOf(member: string, clubKey: string, amount: string) {
  // The cast lets a record with nothing but its keys stand in for a full person. The membership
  // itself comes from `info` in the next step.
  const people = membersOf({ $key: member, ParentClubKey: parentClub, ClubKey: clubKey } as never);
  const venues = [{ ClubKey: clubKey, info: await info([member], clubKey) }];
  const [holder] = withMemberships(people, venues) as MembershipHolder[];
  // The order needs the type's payment options as well as the membership, so the type is fetched
  // by the setup key of the membership that the member holds.
  const { particularMembership: type } = await send('/node/membership/description', {
    parentCLubKey: parentClub,
    clubKey,
    memberkey: '',
    selectedSetupKey: holder!.membership.SetupKey,
  });
  // The parent club's key is spelled differently here than in the request above, and
  // `venueFromRequest` accepts both. The payment handler ignores `extraCharge`: it takes the admin
  // fee from the stored membership.
  return {
    extraCharge: '2.50',
    amount,
    currency: 'GBP',
    parentclubKey: parentClub,
    clubKey,
    memberShipInfo: [membershipPurchase(holder!, type, holdersInGroup(holder!))],
  };
}

const checkout = (order: object) =>
  fetchJson('/nest/membership/createPaymentSession', {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: formEncoded(order),
  });
/**
 * Submits the card form for a checkout session and returns the text of the resulting page, where a
 * test can look for the amount paid.
 */
const pay = async (id: string) => {
  const page = `${platform.origin}/card-payment/stripe/${id}`;
  const card = new URLSearchParams({ number: '1'.repeat(16) });
  return (await fetch(page, { method: 'POST', body: card })).text();
};

it("returns a family's memberships, and who shares them", async () => {
  const { memberShipDetailsForMember: held, primaryMemberShipDetails } = await info([
    sam,
    anastasia,
    lena,
  ]);
  // A member without memberships still gets an entry, with an empty list.
  expect(held).toMatchObject({
    [sam]: [{ MembershipName: 'Family', subsDetail: { subsOn: false } }],
    [anastasia]: [{ PaymentOptions: 'Monthly', subsDetail: { subsOn: true } }],
    [lena]: [],
  });
  // Mia and Leo weren't in the request. They appear because the group is looked up among all
  // holders at the venue.
  const group = primaryMemberShipDetails[held[sam][0].primaryMembershipKey];
  expect(group.map(({ memberKey }: { memberKey: string }) => memberKey)).toEqual([sam, mia, leo]);
});

it('takes the payment for a membership only once', async () => {
  // Refusing the second payment is an ordinary answer, so the platform mustn't log a warning for
  // it.
  const warn = vi.spyOn(console, 'warn');
  // The total is compared as money and not as text: `177.5` passes here, as `177.50` does in the
  // renewal test.
  const order = await orderOf(daniel, riverside, '177.5');
  const { data } = await checkout(order);
  expect(await pay(data.sessionId)).toContain('£177.50 paid');
  const { memberShipDetailsForMember: held } = await info([daniel]);
  expect(held[daniel]).toMatchObject([{ IsPaid: true }]);
  // The same order fails now because the first payment has set `IsPaid` and the membership can't
  // be renewed yet.
  expect(await checkout(order)).toMatchObject({ message: 'This has already been paid.' });
  expect(warn).not.toHaveBeenCalled();
});

it('renews a membership that ends soon for a year, but not twice', async () => {
  const order = await orderOf(helen, parkLane, '177.50');
  // Kept from before the payment, to show later that the renewal leaves the end of the old
  // membership as it was.
  const { Validity } = (await info([helen], parkLane)).memberShipDetailsForMember[helen][0];
  await pay((await checkout(order)).data.sessionId);
  const { memberShipDetailsForMember, primaryMemberShipDetails } = await info([helen], parkLane);
  // `activeMemberships` puts the one that lasts longest first, so the renewal comes before the
  // membership that it follows.
  const [next, old] = memberShipDetailsForMember[helen];
  // The renewal has a group key of its own, one higher than the old key. With a shared key, the
  // group would have two entries for Helen.
  expect(primaryMemberShipDetails[next.primaryMembershipKey]).toHaveLength(1);
  expect(old).toMatchObject({ IsRenewed: 'RenewedPaid', Validity });
  expect(next).toMatchObject({ IsRenewed: 'NotRenewed', IsPaid: true });
  expect(new Date(next.Validity).getFullYear()).toBe(new Date(Validity).getFullYear() + 1);
  // The order still names the old membership. That one is paid and now has a successor that lasts
  // longer, so `canRenew` is false.
  expect(await checkout(order)).toMatchObject({ status: 400 });
});

it('refuses a payment after a price change, and records a renewal at the new price', async () => {
  const path = `Membership/MembershipSetup/${parentClub}/${parkLane}/Setup/-DemoMembership1Adul`;
  // Has to be built before the price changes, so that it still asks for the old total.
  const order = await orderOf(helen, parkLane, '177.50');
  platform.database.write(`${path}/PaymentOptions/Yearly/Price`, '£200');
  expect(await checkout(order)).toMatchObject({
    message: expect.stringMatching(/price has changed/),
  });

  // The same order passes once its amount fits the new price, since the prices themselves are read
  // from the database.
  const { data } = await checkout({ ...order, amount: '197.5' });
  const page = await (
    await fetch(`${platform.origin}/card-payment/stripe/${data.sessionId}`)
  ).text();
  expect(page).toContain('Admin fee');
  expect(page).not.toContain('Card charge');
  await pay(data.sessionId);
  const { memberShipDetailsForMember: held } = await info([helen], parkLane);
  // The record keeps the full price of £200, although the payment was 197.50 with the discount
  // taken off and the fee added.
  expect(held[helen][0]).toMatchObject({ Amount: '£200', IsRenewed: 'NotRenewed' });
});

it("doesn't renew a membership that another one replaces", async () => {
  const order = await orderOf(helen, parkLane, '177.50');
  const path = `Membership/MembershipAssigned/${parentClub}/${parkLane}/${helen}`;
  const [held] = Object.values(platform.database.read<Record<string, { Validity: number }>>(path)!);
  // Ends 365 days after the held one (a day has 86,400,000 milliseconds) and is unpaid, so the
  // test shows that a later membership blocks the renewal even before anyone has paid for it.
  const newer = { ...held!, IsPaid: false, Validity: held!.Validity + 365 * 86_400_000 };
  platform.database.write(`${path}/newer`, newer);
  expect(await checkout(order)).toMatchObject({ status: 400 });
});

it('starts a monthly membership in the chosen month, and accepts only one card for it', async () => {
  const { data: months } = await ask('monthlymembershipmonths', venue(riverside));
  expect(months).toHaveLength(6);
  const assign = (memberKeys: string[], startMonth?: object) =>
    send('/nest/membership/assignmonthlymembership', {
      ...venue(riverside),
      memberKeys,
      startMonth,
      email: 'expired@club.example',
      membershipSetupKey: '-DemoMembership3Juni',
      paymentOptionKey: 'Monthly',
    });
  // This month isn't among the six on offer, so no start is found and nothing is assigned.
  expect(await assign([jonas], { monthWithYear: 'Mar-1999' })).toMatchObject({ status: 400 });
  // Mia shares the family membership, which counts as her own even though somebody else may pay
  // for it.
  expect(await assign([mia], months[0])).toMatchObject({
    message: 'Mia Hartley already has a membership.',
  });
  // An offered month can be sent back whole, with extra fields, because only its `monthWithYear`
  // is read.
  expect(await assign([jonas], { ...months[2], isSelect: true })).toMatchObject({ status: 200 });
  const [assigned] = (await info([jonas])).memberShipDetailsForMember[jonas];
  // The email is the one in the request, while the parent comes from the child's record, as the
  // request doesn't name her.
  expect(assigned).toMatchObject({
    IsPaid: false,
    EmailID: 'expired@club.example',
    ParentKey: lena,
  });

  const key = assigned.MembershipAssignedKey;
  const amounts = { membershipAssignedKey: key, memberKey: jonas, ...venue(riverside) };
  // The first payment includes the fee: 8.50 for the month and 2.50 make 11.
  expect((await ask('paymentamountinformation', amounts)).data).toMatchObject({
    amountToBePaidDirectly: 11,
    adminFees: 2.5,
  });
  // The amount of 0 has no effect, because `subscribeMonthly` reads the price from the membership.
  // Each call writes a new card token, so the second attempt isn't refused for want of a card.
  const subscribe = () =>
    send('/nest/membership/subscribemonthlymembership', {
      parentclubKey: parentClub,
      clubKey: riverside,
      amount: 0,
      source: writeToken(platform.database, cardDetails('1111', 'Lena Fischer')),
      memberKeys: [jonas],
      membershipAssignedKeys: [key],
    });
  expect(await subscribe()).toMatchObject({ status: 200 });
  expect((await info([jonas])).memberShipDetailsForMember[jonas]).toMatchObject([
    { IsPaid: true, subsDetail: { subsOn: true } },
  ]);
  // The first call has set the flag at `subscriptionPath`, and that is what stops a second card.
  expect(await subscribe()).toMatchObject({ status: 400 });
});

// Covers both ways into checkout, a first payment and a renewal. The paid membership ends in 7
// days so that the check for paid memberships can let it through to the one for monthly payments.
it.each([
  { when: 'unpaid', changes: {} },
  { when: 'paid and ends soon', changes: { IsPaid: true, Validity: Date.now() + 7 * 86_400_000 } },
])("doesn't sell a year for one month's price if a monthly membership is $when", async (row) => {
  const path = `Membership/MembershipAssigned/${parentClub}/${riverside}/${ines}`;
  const [key] = Object.keys(platform.database.read<object>(path)!);
  platform.database.merge(`${path}/${key}`, row.changes);
  const order = await orderOf(ines, riverside, '19.00');
  expect(await checkout(order)).toMatchObject({ status: 400 });
});

it.each([
  { at: 'her own venue', clubKey: parkLane, memberKeys: [jonas] },
  { at: "the parent's venue, if they share it", clubKey: riverside, memberKeys: [lena, jonas] },
])('gives a child that the club has moved a monthly membership at $at', async (row) => {
  const { database } = platform;
  const [old, moved] = [riverside, parkLane].map((key) => `Member/${parentClub}/${key}/${jonas}`);
  const copy = `Member/${parentClub}/${riverside}/${lena}/FamilyMember/${jonas}`;
  // `IsEnable` is false in both the moved record and the parent's copy, so that the test can tell
  // whether the assignment switches each of them on.
  database.write(moved!, { ...database.read<object>(old!), ClubKey: parkLane, IsEnable: false });
  // Writing null removes the old record, which leaves the child with just the one at the new
  // venue.
  database.write(old!, null);
  database.merge(copy, { ClubKey: parkLane, IsEnable: false });
  const order = {
    ...venue(row.clubKey),
    memberKeys: row.memberKeys,
    membershipSetupKey: '-DemoMembership2Fami',
  };
  const assign = () => send('/nest/membership/assignmonthlymembership', order);
  expect(await assign()).toMatchObject({ status: 200 });
  // The membership is stored at the venue in the request, which in the second case isn't the
  // child's own.
  expect((await info([jonas], row.clubKey)).memberShipDetailsForMember[jonas]).toHaveLength(1);
  expect([moved, copy].map((path) => database.read(`${path}/IsEnable`))).toEqual([true, true]);
  // The check for an ongoing membership covers all venues of the parent club, so a repeated order
  // is refused in both cases.
  expect(await assign()).toMatchObject({ message: expect.stringContaining('already has a') });
});

it("returns a type's discounts and its card account", async () => {
  const discounts = (setupKey: string, paymentOptiuonType: string) =>
    ask('discount', { paymentOptiuonType, setupKey, ...venue(riverside) });
  // The value is an amount of money and not the percentage: 10 percent of 420 is 42. The club
  // discount is left out because it's worth nothing here.
  expect((await discounts('-DemoMembership2Fami', 'Yearly')).data).toEqual([
    { name: '10% off', value: 42 },
  ]);
  expect((await discounts('-DemoMembership1Adul', 'Monthly')).data).toEqual([]);
  const { data } = await ask('paymentgateway', { activityCode: '_blank', ...venue(riverside) });
  expect(data).toMatchObject([
    { PaymentGatewayName: 'StripeConnect', ActivityKey: expect.any(String) },
  ]);
  expect((await info([ines])).memberShipDetailsForMember[ines]).toMatchObject([{ IsPaid: false }]);
});

it('neither charges nor subscribes a membership that the club has removed, and says why', async () => {
  const message = expect.stringContaining('no longer active');
  const pathOf = (member: string) =>
    `Membership/MembershipAssigned/${parentClub}/${riverside}/${member}`;
  // Built while Daniel still has his membership, because `orderOf` looks it up.
  const order = await orderOf(daniel, riverside, '177.5');
  const [key] = Object.keys(platform.database.read<object>(pathOf(ines))!);
  const keys = { memberKey: ines, membershipAssignedKey: key! };
  // Two kinds of removal: Daniel's records disappear, while the one for Ines stays but is
  // inactive. `activeMemberships` returns neither, so the same message answers both.
  platform.database.write(pathOf(daniel), null);
  platform.database.merge(`${pathOf(ines)}/${key}`, { IsActive: false });

  expect(await checkout(order)).toMatchObject({ status: 400, message });
  const amounts = await ask('paymentamountinformation', { ...keys, ...venue(riverside) });
  expect(amounts).toMatchObject({ status: 400, message });
  const subscription = await send('/nest/membership/subscribemonthlymembership', {
    ...venue(riverside),
    source: writeToken(platform.database, cardDetails('1111', 'Ines Duarte')),
    memberKeys: [ines],
    membershipAssignedKeys: [key],
  });
  expect(subscription).toMatchObject({ status: 400, message });
});
