/*
 * Runs the assignment of a yearly membership to a parent, Sam, and his child, Mia, against a test
 * database. Before each test, a new `PayingFamily` gets both member records and signs in, so a
 * test can add or replace records before it calls `assign`. The tests then compare the returned
 * boolean, the stored records and the toasts. Together they show that an assignment succeeds for
 * all chosen members or for none.
 */
import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import type { MembershipAssigned } from '../membership-record.ts';
import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';
import { MembershipAssignments } from './membership-assignments.ts';

const yearly: TimePayment = { Label: 'Yearly', Value: '420.00', IsSelect: true };
/**
 * With this option, the membership ends twelve months after its start. The admin fee in a new
 * record comes from the first entry of `MembershipYear`.
 */
const type: MembershipSetupEntry = {
  SetupKey: 'family',
  Name: 'Family',
  SetupName: 'Family-All sports',
  OptionName: 'finish at that month',
  TimePayments: [yearly],
  MembershipYear: [{ Option: 'TwelvemonthrollingAtThatMonth', IsActive: true, AdminFees: '5' }],
};

/**
 * `more` is spread last, so a test can replace a default such as `ClubKey`. The cast allows a
 * member with only the fields that matter here.
 */
const member = (MemberKey: string, more: object = {}) =>
  ({
    MemberKey,
    DisplayName: MemberKey,
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    EmailID: 'sam@club.example',
    ...more,
  }) as MemberWithMembership;
const sam = member('sam');
const mia = member('mia', { FirstName: 'Mia', IsChild: true, ParentKey: 'sam' });

const memberPath = (key: string) => `Member/pc/riverside/${key}`;
const assigned = 'Membership/MembershipAssigned/pc/riverside';

let family: PayingFamily;
// Sam is already a club member, so his own record needs no change. Mia's record has no `IsEnable`,
// so an assignment has to add it.
beforeEach(async () => {
  family = new PayingFamily();
  family.database.records.write(memberPath('sam'), { FirstName: 'Sam', IsEnable: true });
  family.database.records.write(memberPath('mia'), { FirstName: 'Mia', ParentKey: 'sam' });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

const riverside = { parentClubKey: 'pc', clubKey: 'riverside' };
const assign = (
  members: readonly MemberWithMembership[],
  changes: object = {},
  venue = riverside,
) => {
  const offer = { type: { ...type, ...changes }, option: yearly, venue };
  return TestBed.inject(MembershipAssignments).assign(offer, members);
};
/**
 * The key of a new record is generated during the assignment, so a test can't know it. This takes
 * the first record instead, and gives undefined if the member has none.
 */
const membershipOf = (key: string) =>
  Object.values(family.read<Record<string, MembershipAssigned>>(`${assigned}/${key}`) ?? {})[0];

it('assigns a shared membership', async () => {
  expect(await assign([sam, mia])).toBe(true);
  expect(membershipOf('sam')).toMatchObject({
    Amount: '420.00',
    AdminFees: '5',
    PaymentOptions: 'Yearly',
    IsPaid: false,
    IsActive: true,
    IsRenewed: 'NotRenewed',
    IsChild: false,
    ParentKey: '',
  });
  // The key, creation date and validity are worked out once per call, then copied into each
  // member's record. The key has a random part, so equal keys show that both records came from the
  // same call.
  expect(membershipOf('mia')).toMatchObject({
    IsChild: true,
    ParentKey: 'sam',
    EmailID: 'sam@club.example',
    primaryMembershipKey: membershipOf('sam')?.primaryMembershipKey,
    CreationDate: membershipOf('sam')?.CreationDate,
    Validity: membershipOf('sam')?.Validity,
  });
  expect(toasts()).toEqual([]);
});

const copyOfMia = `${memberPath('sam')}/FamilyMember/mia`;
// The two records are judged separately: whichever doesn't have `IsEnable: true` gets it. In the
// third row only the copy is written, in the fourth only her own record, and in the first two both
// are.
it.each([
  { when: 'she was a non-member', own: { IsEnable: false }, copy: { IsEnable: false } },
  { when: 'neither record says what she was', own: {}, copy: {} },
  { when: 'only her own record is right', own: { IsEnable: true }, copy: { IsEnable: false } },
  { when: 'only the copy is right', own: {}, copy: { IsEnable: true } },
])("makes a child a club member in her own record and the parent's when $when", async (row) => {
  // Replaces the record from `beforeEach`, including its `ParentKey`, so that the comparison below
  // can be exact.
  family.database.records.write(memberPath('mia'), { FirstName: 'Mia', ...row.own });
  family.database.records.write(copyOfMia, { FirstName: 'Mia', ...row.copy });
  expect(await assign([mia])).toBe(true);
  const clubMember = { FirstName: 'Mia', IsEnable: true };
  expect([family.read(memberPath('mia')), family.read(copyOfMia)]).toEqual([
    clubMember,
    clubMember,
  ]);
});

describe('a child whose own venue is another one than the parent’s', () => {
  const parkLane = { parentClubKey: 'pc', clubKey: 'parkLane' };
  // Leo's own record is found through his `ClubKey`, at parkLane, but the copy of it stays below
  // Sam's record at riverside.
  const leo = member('leo', { FirstName: 'Leo', IsChild: true, ClubKey: 'parkLane' });
  const membershipsAt = (venue: string) =>
    Object.keys(family.read(`Membership/MembershipAssigned/pc/${venue}`) ?? {});
  beforeEach(() => {
    const copy = { FirstName: 'Leo', ClubKey: 'parkLane', IsEnable: false };
    family.database.records.write('Member/pc/parkLane/leo', copy);
    // The `ClubKey` in this copy is what adds parkLane to the venues that are searched for the
    // family's existing memberships.
    family.database.records.write(`${memberPath('sam')}/FamilyMember/leo`, copy);
  });

  it.each([
    {
      what: 'their own',
      members: [leo],
      venue: parkLane,
      at: { riverside: [], parkLane: ['leo'] },
    },
    {
      what: "one of the parent's venue",
      members: [sam, leo],
      venue: riverside,
      at: { riverside: ['leo', 'sam'], parkLane: [] },
    },
  ])('gets $what where it is sold, and only one', async ({ members, venue, at }) => {
    expect(await assign(members, {}, venue)).toBe(true);
    expect({
      riverside: membershipsAt('riverside').sort(),
      parkLane: membershipsAt('parkLane'),
    }).toEqual(at);
    expect(family.read('Member/pc/parkLane/leo/IsEnable')).toBe(true);
    expect(family.read(`${memberPath('sam')}/FamilyMember/leo/IsEnable`)).toBe(true);
    // Existing memberships are looked up at all the family's venues, not just at the one that
    // sells. A second one is therefore refused at both, wherever the first was sold.
    for (const other of [riverside, parkLane]) expect(await assign([leo], {}, other)).toBe(false);
    expect(toasts()).toContain('Leo already has a membership');
  });
});

// Each row stops at a different check: the empty list, the end date that can't be worked out, the
// missing key, and the member record that doesn't exist.
it.each([
  { when: 'nobody is chosen', members: [] },
  { when: 'the end date is unknown', members: [sam], changes: { OptionName: '' } },
  { when: 'a member has no venue', members: [sam, member('mia', { ClubKey: '' })] },
  { when: 'a child has since been deleted', members: [sam, member('leo')] },
])('writes nothing when $when', async ({ members, changes }) => {
  const before = family.read('');
  expect(await assign(members, changes)).toBe(false);
  expect([family.read(''), toasts()]).toEqual([before, ['Unable to Add Membership']]);
});

it("doesn't assign a second membership to someone who has one", async () => {
  expect(await assign([mia])).toBe(true);
  expect(await assign([sam, mia])).toBe(false);
  // Sam had no membership, but he doesn't get one either: one member with an ongoing membership
  // blocks the whole group.
  expect([membershipOf('sam'), toasts()]).toEqual([undefined, ['Mia already has a membership']]);
  const [key] = Object.keys(family.read(`${assigned}/mia`)!);
  // Once inactive, the old membership no longer blocks a new one. It was never paid, so it doesn't
  // postpone the start of the new one either.
  family.database.records.write(`${assigned}/mia/${key}/IsActive`, false);
  expect(await assign([sam, mia])).toBe(true);
});

it('starts a new membership when the old one ends', async () => {
  const DAY = 86_400_000;
  const Validity = Date.now() + 7 * DAY;
  const old = {
    IsActive: true,
    IsPaid: true,
    SetupKey: 'adult',
    PaymentOptions: 'Yearly',
    Validity,
  };
  family.database.records.write(`${assigned}/mia/old`, old);
  // The old membership has 7 days left, which is within the 30 days of this renewal entry, so it
  // doesn't block the new one.
  family.database.records.write('Membership/MembershipSetup/pc/riverside', {
    Setup: { adult: { Name: 'Adult', IsActive: true } },
    MembershipRenewal: { a: { NoOfDays: 30, Popup: true } },
  });
  expect(await assign([sam, mia])).toBe(true);
  // The new membership starts the day after the old one ends, 8 days from now, and lasts at least
  // 365 days. That is 373 days less the time the test has taken, which rounds down to 372, or 365
  // + 7.
  const daysLeft = (Number(membershipOf('sam')?.Validity) - Date.now()) / DAY;
  expect(Math.floor(daysLeft)).toBeGreaterThanOrEqual(365 + 7);
});

it('assigns nothing and shows an error if the database refuses the write', async () => {
  allowLoggedError('A write failed');
  // Only Mia's path fails, yet Sam's record must be missing too: the records are saved together or
  // not at all.
  family.database.failingWrites = [`${assigned}/mia`];
  expect(await assign([sam, mia])).toBe(false);
  expect([family.read(assigned), family.read(`${memberPath('mia')}/IsEnable`)]).toEqual([
    null,
    null,
  ]);
  expect(toasts()).toEqual(['Unable to Add Membership']);
});
