import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';
import { MembershipAssignments } from './membership-assignments.ts';

const yearly: TimePayment = { Label: 'Yearly', Value: '420.00', IsSelect: true };
const type: MembershipSetupEntry = {
  ...{ SetupKey: 'family', Name: 'Family', SetupName: 'Family-All sports' },
  ...{ OptionName: 'finish at that month', TimePayments: [yearly] },
  MembershipYear: [{ Option: 'TwelvemonthrollingAtThatMonth', IsActive: true, AdminFees: '5' }],
};

const member = (MemberKey: string, more: object = {}) =>
  ({
    ...{ MemberKey, DisplayName: MemberKey, ParentClubKey: 'pc', ClubKey: 'riverside' },
    EmailID: 'sam@club.example',
    ...more,
  }) as MemberWithMembership;
const sam = member('sam');
const mia = member('mia', { FirstName: 'Mia', IsChild: true, ParentKey: 'sam' });

const own = (key: string) => `Member/pc/riverside/${key}`;
const assigned = 'Membership/MembershipAssigned/pc/riverside';

let family: PayingFamily;
beforeEach(async () => {
  family = new PayingFamily();
  family.database.records.write(own('sam'), { FirstName: 'Sam', IsEnable: true });
  family.database.records.write(own('mia'), { FirstName: 'Mia', ParentKey: 'sam' });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

const assign = (members: readonly MemberWithMembership[], changes: object = {}) =>
  TestBed.inject(MembershipAssignments).assign({ ...type, ...changes }, yearly, members);
const held = (key: string) =>
  Object.values((family.read(`${assigned}/${key}`) ?? {}) as Record<string, Json>)[0] as Record<
    string,
    unknown
  >;

it('gives all of them one membership, and makes them club members', async () => {
  expect(await assign([sam, mia])).toBe(true);
  expect(held('sam')).toMatchObject({
    ...{ Amount: '420.00', AdminFees: '5', PaymentOptions: 'Yearly', IsPaid: false },
    ...{ IsActive: true, IsRenewed: 'NotRenewed', IsChild: false, ParentKey: '' },
  });
  expect(held('mia')).toMatchObject({
    ...{ IsChild: true, ParentKey: 'sam', EmailID: 'sam@club.example' },
    ...{ primaryMembershipKey: held('sam')['primaryMembershipKey'] },
    ...{ CreationDate: held('sam')['CreationDate'], Validity: held('sam')['Validity'] },
  });
  expect(family.read(own('mia'))).toEqual({ FirstName: 'Mia', ParentKey: 'sam', IsEnable: true });
  expect(toasts()).toEqual([]);
});

it.each([
  { when: 'nobody is chosen', members: [] },
  { when: 'the venue does not say when it ends', members: [sam], changes: { OptionName: '' } },
  { when: 'a venue is missing', members: [sam, member('mia', { ClubKey: '' })] },
  { when: 'a child was deleted meanwhile', members: [sam, member('leo')] },
])('writes nothing when $when', async ({ members, changes }) => {
  const before = family.read('');
  expect(await assign(members, changes)).toBe(false);
  expect([family.read(''), toasts()]).toEqual([before, ['Unable to Add Membership']]);
});

it('gives no second one to somebody who has got one meanwhile', async () => {
  expect(await assign([mia])).toBe(true);
  expect(await assign([sam, mia])).toBe(false);
  expect([held('sam'), toasts()]).toEqual([undefined, ['Mia already has a membership']]);
  const [key] = Object.keys(family.read(`${assigned}/mia`) as object);
  family.database.records.write(`${assigned}/mia/${key}/IsActive`, false);
  expect(await assign([sam, mia])).toBe(true);
});

it('claims no success for a refused write', async () => {
  allowLoggedError('A write was refused');
  family.database.refusedWrites = [`${assigned}/mia`];
  expect(await assign([sam, mia])).toBe(false);
  expect([family.read(assigned), family.read(`${own('mia')}/IsEnable`)]).toEqual([null, null]);
  expect(toasts()).toEqual(['Unable to Add Membership']);
});
