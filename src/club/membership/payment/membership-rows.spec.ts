/*
 * Checks how a family's membership records turn into rows to pay for, and rows into purchases. The
 * fixtures give one venue with three types and a `held` builder whose default record is an unpaid
 * yearly family membership, so each case changes just the fields it is about. `shown` cuts the
 * rows of `unpaidRows` down to type, holders and price for comparison, while the later tests pass
 * rows on to `purchaseOf`.
 */
import { today } from '../../../services/calendar/calendar-day.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import type { HeldMembership } from '../membership-record.ts';
import { purchaseOf, renewalRows, unpaidRows } from './membership-rows.ts';
import type { MembershipSetup } from '../membership-setup.ts';
import type { Renewal } from '../renewal.ts';

/**
 * Their order matters: `unpaidRows` walks the members first, so a shared row lists its holders as
 * "sam,mia,leo".
 */
const members = ['sam', 'mia', 'leo'].map(
  (key) =>
    ({ MemberKey: key, DisplayName: key, ParentClubKey: 'pc', ClubKey: 'riverside' }) as object,
) as MemberWithMembership[];

const price = (Price: string) => ({ IsActive: true, Price });
/**
 * These prices differ from the "400.00" on the records, so a row of "420.00" shows that the
 * setup's price wins.
 */
const setup = {
  Setup: {
    family: { Name: 'Family', IsActive: true, PaymentOptions: { Yearly: price('420.00') } },
    junior: { Name: 'Junior', IsActive: true, PaymentOptions: { Yearly: price('90.00') } },
    gold: { Name: 'Gold', IsActive: false, PaymentOptions: { Yearly: price('900.00') } },
  },
} as object as MembershipSetup;

/**
 * Gives every default record a different key. Records without a group key are told apart by it.
 */
let keys = 0;
/**
 * The changes are spread last, so an explicit undefined removes a default, as with `AdminFees`
 * below.
 */
const held = (MemberKey: string, changes: object = {}) =>
  ({
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    MemberKey,
    Key: `k${keys++}`,
    SetupKey: 'family',
    PaymentOptions: 'Yearly',
    IsActive: true,
    IsPaid: false,
    IsRenewed: 'NotRenewed',
    Amount: '400.00',
    AdminFees: '2.50',
    Validity: new Date(2099, 2, 5).getTime(),
    ...changes,
  }) as HeldMembership;

const shown = (memberships: readonly HeldMembership[]) =>
  unpaidRows(members, { held: memberships, setups: { riverside: setup } }, 'Yearly', today()).map(
    ({ type, holders, price }) => [
      type.Name,
      holders.map(({ DisplayName }) => DisplayName).join(),
      price,
    ],
  );

it.each([
  {
    when: 'three members share one membership',
    memberships: members.map(({ MemberKey }) => held(MemberKey, { primaryMembershipKey: 7.5 })),
    rows: [['Family', 'sam,mia,leo', '420.00']],
  },
  {
    when: 'a member has three memberships',
    memberships: [
      held('mia', { primaryMembershipKey: 1 }),
      held('mia', { primaryMembershipKey: 2 }),
      held('mia', { SetupKey: 'junior' }),
    ],
    rows: [
      ['Family', 'mia', '420.00'],
      ['Family', 'mia', '420.00'],
      ['Junior', 'mia', '90.00'],
    ],
  },
  {
    when: 'no membership can be paid yearly',
    memberships: [
      held('sam', { IsPaid: true }),
      held('sam', { IsRenewed: 'RenewedPaid' }),
      held('sam', { SetupKey: 'gold' }),
      held('sam', { PaymentOptions: 'Monthly' }),
      held('sam', { Validity: new Date(2020, 2, 5).getTime() }),
      held('stranger'),
    ],
    rows: [],
  },
])('has $rows.length rows when $when', ({ memberships, rows }) => {
  expect(shown(memberships)).toEqual(rows);
});

it('pays for each membership with its own key and admin fee', () => {
  const both = [held('mia', { Key: 'a' }), held('mia', { Key: 'b', AdminFees: undefined })];
  const rows = unpaidRows(members, { held: both, setups: { riverside: setup } }, 'Yearly', today());
  // The second record has no admin fee, which becomes 0. The records have no group key, so the
  // same member and type still give two purchases.
  expect(rows.map(purchaseOf)).toMatchObject([
    {
      AdminFees: '2.50',
      ActivityCode: '_blank',
      ClubKey: 'riverside',
      activeMembers: [{ Key: 'a' }],
    },
    { AdminFees: 0, Price: '420.00', activeMembers: [{ Key: 'b', Price: '420.00' }] },
  ]);
});

it('renews a shared membership once, at the current price', () => {
  const renewal = (MemberKey: string, changes: object = {}) =>
    ({
      ...held(MemberKey, { IsPaid: true, primaryMembershipKey: 7.5 }),
      Name: 'Family',
      Price: '450.00',
      percentDiscount: '10',
      ...changes,
    }) as Renewal;
  // All three have group key 7.5, but the type is part of the grouping: "family 7.5" holds two
  // records and "gold 7.5" one.
  const rows = renewalRows(
    [renewal('sam'), renewal('mia'), renewal('leo', { SetupKey: 'gold', Price: undefined })],
    members,
  );
  expect(rows.map(({ price, holders }) => [price, holders.length])).toEqual([
    ['450.00', 2],
    [undefined, 1],
  ]);
  // The discount gets here through the one payment option that `renewalRows` builds for the type.
  expect(purchaseOf(rows[0]!)).toMatchObject({
    Name: 'Family',
    Price: '450.00',
    percentDiscount: '10',
    PaymentOptions: 'Yearly',
    activeMembers: [{ MemberKey: 'sam' }, { MemberKey: 'mia', ParentClubKey: 'pc' }],
  });
});
