/*
 * Follows a family from its household record to a purchase. `membersOf` and `withMemberships` give
 * a list of members, each with the membership that counts for them, `holdersInGroup` finds those
 * who share it, and `membershipPurchase` makes one purchase for all of them. The tests also check
 * that private fields of the household don't get into the result, and which membership counts if
 * two venues have one.
 */
import { holdersInGroup, withMemberships } from '../current-memberships.ts';
import { type MembershipHolder, membersOf } from '../member-with-membership.ts';
import type { MembershipSetupEntry } from '../membership-setup.ts';
import { membershipPayables } from './membership-payables.ts';
import { membershipPurchase } from './membership-purchase.ts';

/**
 * The passwords, `Session` and `HolidayCamp` are here so that the tests can show that they aren't
 * passed on. Only Mia has a middle name, and neither child has an email address of their own.
 */
const household = {
  $key: 'sam',
  FirstName: 'Sam',
  LastName: 'Hartley',
  EmailID: 'sam@club.example',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  Password: 'his',
  Session: { red: {} },
  FamilyMember: {
    mia: { FirstName: 'Mia', MiddleName: 'Jo', LastName: 'Hartley', EmailID: '', Password: 'hers' },
    leo: { FirstName: 'Leo', LastName: 'Hartley', HolidayCamp: {}, IsChild: true },
  },
};

/**
 * The two options have different discounts, so the 10 percent in the purchase can only come from
 * the yearly one, which `membership` names in `PaymentOptions`.
 */
const type: MembershipSetupEntry = {
  SetupKey: 'family',
  Name: 'Family',
  SetupName: 'Family-All sports',
  OptionName: 'finish at that month',
  ActivityCode: '',
  Description: { a: { header: 'About', desc: 'All of you' } },
  TimePayments: [
    { Label: 'Monthly', Value: 38, IsSelect: false, absDiscount: 1, percentDiscount: 0 },
    { Label: 'Yearly', Value: 420, IsSelect: false, absDiscount: 0, percentDiscount: 10 },
  ],
};

/**
 * `primaryMembershipKey` is a number, while the groups in `family` are listed under the text
 * '7.5'. They match because JavaScript turns property names into text.
 */
const membership = (key: string) => ({
  MembershipAssignedKey: key,
  SetupKey: 'family',
  SetupName: 'Family-All sports',
  PaymentOptions: 'Yearly',
  Amount: '420.00',
  AdminFees: '2.50',
  IsPaid: 'false',
  IsRenewed: 'NotRenewed',
  Validity: new Date(2099, 2, 5, 12).getTime(),
  primaryMembershipKey: 7.5,
});

/**
 * `changes` replaces whole entries of `info`. A test that passes its own
 * `memberShipDetailsForMember` has to list every membership it needs, but keeps the group of Sam,
 * Leo and a stranger who isn't in the household.
 */
function family(changes: object = {}) {
  const info = {
    memberShipDetailsForMember: { sam: [membership('a')], leo: [membership('b')], mia: [] },
    primaryMemberShipDetails: {
      '7.5': [
        { memberKey: 'sam', membershipAssignKey: 'a' },
        { memberKey: 'leo', membershipAssignKey: 'b' },
        { memberKey: 'stranger', membershipAssignKey: 'c' },
      ],
    },
    ...changes,
  };
  return withMemberships(membersOf(household as never), [{ ClubKey: 'riverside', info } as never]);
}

it('skips memberships that have ended', () => {
  const ended = { ...membership('old'), Validity: new Date(2020, 2, 5).getTime() };
  const members = family({
    memberShipDetailsForMember: { sam: [ended, membership('a')], leo: [ended] },
  });
  // The order is Sam, Mia, Leo. Sam's valid membership is found behind the ended one, and Leo has
  // nothing else.
  expect(members.map((member) => member.membership?.MembershipAssignedKey)).toEqual([
    'a',
    undefined,
    undefined,
  ]);
});

it("copies the family's records, and gives the children the parent's email address", () => {
  // A deep copy, so that a change to a nested record of the household would show up below too.
  const before = structuredClone(household);
  const members = family();
  // A missing middle name leaves two spaces.
  expect(members.map(({ MemberKey, DisplayName }) => [MemberKey, DisplayName])).toEqual([
    ['sam', 'Sam  Hartley'],
    ['mia', 'Mia Jo Hartley'],
    ['leo', 'Leo  Hartley'],
  ]);
  expect(new Set(members.map(({ EmailID }) => EmailID))).toEqual(new Set(['sam@club.example']));
  expect(members[1]).toMatchObject({ ParentClubKey: 'pc', ClubKey: 'riverside' });
  expect(members[1]?.membership).toBeUndefined();
  expect(members[0]?.membership?.Validity).toBe('05 Mar 2099');
  expect(household).toEqual(before);
  expect(JSON.stringify(members)).not.toContain('Password');
});

it('includes everyone who shares the membership, without the rest of their records', () => {
  const [sam] = family() as MembershipHolder[];
  const purchase = membershipPurchase(sam!, type, holdersInGroup(sam!));
  // `Price` is the amount of the membership that Sam holds, and the discounts are those of the
  // yearly option. The empty `ActivityCode` becomes '_blank'. The stranger in the group isn't
  // among the `activeMembers`.
  expect(purchase).toMatchObject({
    ClubKey: 'riverside',
    ParentClubKey: 'pc',
    SetupKey: 'family',
    Validity: '05 Mar 2099',
    AdminFees: '2.50',
    ActivityCode: '_blank',
    Price: '420.00',
    PaymentOptions: 'Yearly',
    absDiscount: 0,
    percentDiscount: 10,
    Name: 'Family',
    TimePayments: type.TimePayments,
    activeMembers: [
      { $key: 'sam', key: 'sam', Key: 'a', Price: '420.00', percentDiscount: 10 },
      { $key: 'leo', key: 'leo', Key: 'b', Price: '420.00', primaryMembershipKey: 7.5 },
    ],
  });
  // The last name is cut short to find the list of the group without matching
  // `primaryMembershipKey`, which is kept.
  for (const name of ['Password', 'Session', 'HolidayCamp', 'FamilyMember', 'primaryMembershipG']) {
    expect(JSON.stringify(purchase.activeMembers)).not.toContain(name);
  }
  // A second call gives the same, so the first one hasn't used up or changed what it was given.
  expect(membershipPurchase(sam!, type, holdersInGroup(sam!))).toEqual(purchase);
});

it('pays for the shared membership, even if a member has a newer one', () => {
  // Leo's own list has only 'new', but the group still names his 'b', and that's the one to pay
  // for.
  const [sam] = family({
    memberShipDetailsForMember: { sam: [membership('a')], leo: [{ ...membership('new') }] },
  }) as MembershipHolder[];
  const { activeMembers } = membershipPurchase(sam!, type, holdersInGroup(sam!));
  expect(activeMembers.map(({ Key }) => Key)).toEqual(['a', 'b']);
});

describe('a membership at two venues', () => {
  const year = (last: number) => ({ Validity: new Date(last, 2, 5).getTime() });
  // Gives each member in `held` one membership, with the member's key as its key, and puts them
  // all in the group '7.5'. The `changes` override single fields, so `{}` leaves it valid until
  // 2099.
  const at = (ClubKey: string, held: Readonly<Record<string, object>>) => ({
    ClubKey,
    info: {
      memberShipDetailsForMember: Object.fromEntries(
        Object.entries(held).map(([key, changes]) => [key, [{ ...membership(key), ...changes }]]),
      ),
      primaryMemberShipDetails: {
        '7.5': Object.keys(held).map((key) => ({ memberKey: key, membershipAssignKey: key })),
      },
    },
  });

  // A membership that has ended doesn't count, wherever it is. Of two valid ones, the one until
  // 2099 wins over the one until 2098.
  it.each([
    {
      when: 'only his own venue has one',
      venues: [at('riverside', {}), at('parkLane', { leo: {} })],
      found: 'parkLane',
    },
    {
      when: 'only the parent’s venue has one',
      venues: [at('riverside', { leo: {} }), at('parkLane', {})],
      found: 'riverside',
    },
    {
      when: 'the one at his own venue lasts longer',
      venues: [at('riverside', { leo: year(2098) }), at('parkLane', { leo: year(2099) })],
      found: 'parkLane',
    },
    {
      when: 'the one at his own venue has ended',
      venues: [at('riverside', { leo: year(2098) }), at('parkLane', { leo: year(2020) })],
      found: 'riverside',
    },
  ])('is the one at $found when $when', ({ venues, found }) => {
    // Leo comes third, after Sam and Mia. His membership has the same key at both venues, so
    // `ClubKey` has to tell which one was found.
    const leo = withMemberships(membersOf(household as never), venues as never)[2];
    expect([leo?.ClubKey, leo?.membership?.MembershipAssignedKey]).toEqual([found, 'leo']);
  });

  it('is paid once if a parent and a child share it', () => {
    const venues = [at('riverside', { sam: {} }), at('parkLane', { leo: {} })];
    const [sam] = withMemberships(membersOf(household as never), venues as never);
    const purchase = membershipPurchase(
      sam as MembershipHolder,
      type,
      holdersInGroup(sam as MembershipHolder),
    );
    // One purchase covers both, but each record is looked up at the venue of its own member.
    expect(membershipPayables([purchase]).map(({ path }) => path)).toEqual([
      'Membership/MembershipAssigned/pc/riverside/sam',
      'Membership/MembershipAssigned/pc/parkLane/leo',
    ]);
  });
});
