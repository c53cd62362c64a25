import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import type { MembershipAssigned } from '../membership-record.ts';
import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';
import { MembershipAssignments } from './membership-assignments.ts';

const yearly: TimePayment = { Label: 'Yearly', Value: '420.00', IsSelect: true };
const type: MembershipSetupEntry = {
  SetupKey: 'family',
  Name: 'Family',
  SetupName: 'Family-All sports',
  OptionName: 'finish at that month',
  TimePayments: [yearly],
  MembershipYear: [{ Option: 'TwelvemonthrollingAtThatMonth', IsActive: true, AdminFees: '5' }],
};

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
beforeEach(async () => {
  family = new PayingFamily();
  family.database.records.write(memberPath('sam'), { FirstName: 'Sam', IsEnable: true });
  family.database.records.write(memberPath('mia'), { FirstName: 'Mia', ParentKey: 'sam' });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

const assign = (members: readonly MemberWithMembership[], changes: object = {}) =>
  TestBed.inject(MembershipAssignments).assign({ ...type, ...changes }, yearly, members);
const membershipOf = (key: string) =>
  Object.values(family.read<Record<string, MembershipAssigned>>(`${assigned}/${key}`) ?? {})[0];

it('assigns a shared membership and makes everyone a club member', async () => {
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
  expect(membershipOf('mia')).toMatchObject({
    IsChild: true,
    ParentKey: 'sam',
    EmailID: 'sam@club.example',
    primaryMembershipKey: membershipOf('sam')?.primaryMembershipKey,
    CreationDate: membershipOf('sam')?.CreationDate,
    Validity: membershipOf('sam')?.Validity,
  });
  expect(family.read(memberPath('mia'))).toEqual({
    FirstName: 'Mia',
    ParentKey: 'sam',
    IsEnable: true,
  });
  expect(toasts()).toEqual([]);
});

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
  expect([membershipOf('sam'), toasts()]).toEqual([undefined, ['Mia already has a membership']]);
  const [key] = Object.keys(family.read(`${assigned}/mia`)!);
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
  family.database.records.write('Membership/MembershipSetup/pc/riverside', {
    Setup: { adult: { Name: 'Adult', IsActive: true } },
    MembershipRenewal: { a: { NoOfDays: 30, Popup: true } },
  });
  expect(await assign([sam, mia])).toBe(true);
  const daysLeft = (Number(membershipOf('sam')?.Validity) - Date.now()) / DAY;
  expect(Math.floor(daysLeft)).toBeGreaterThanOrEqual(365 + 7);
});

it('assigns nothing and shows an error if the database refuses the write', async () => {
  allowLoggedError('A write failed');
  family.database.failingWrites = [`${assigned}/mia`];
  expect(await assign([sam, mia])).toBe(false);
  expect([family.read(assigned), family.read(`${memberPath('mia')}/IsEnable`)]).toEqual([
    null,
    null,
  ]);
  expect(toasts()).toEqual(['Unable to Add Membership']);
});
