import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import type { MemberCampSession, MemberHolidayCamp } from '../member-camp.ts';
import { CampRemoval } from './camp-removal.ts';
import { familyCampPlace } from './family-camp-place.ts';

const copies = ['HolidayCamp/pc/camp/Member/mia', 'Member/pc/riverside/mia/HolidayCamp/camp'];
const session = (AmountPayStatus: MemberCampSession['AmountPayStatus'], IsActive = true) => ({
  SessionName: 'Morning',
  AmountPayStatus,
  IsActive,
});
const neverPaid: MemberHolidayCamp = {
  ...{ IsActive: true, ParentClubKey: 'pc', AmountDue: '40.00', AmountToShow: '40.00' },
  ...{ AmountPaid: '0.00', AmountPayStatus: 'Due', TotalFeesAmount: '40.00' },
  Session: { mon: session('Due'), tue: session('Due') },
};
const toppedUp: MemberHolidayCamp = {
  ...neverPaid,
  ...{ AmountPaid: '30', TotalFeesAmount: '70.00' },
  Transaction: { request: { TransactionNo: 'request' } },
  Session: { mon: session('Paid'), tue: session('Due'), wed: session('Paid', false) },
};

let family: PayingFamily;

const stored = () => copies.map((copy) => family.read(copy) as object);

async function remove(place: MemberHolidayCamp, { shown = place, pages = 1, isSure = true } = {}) {
  for (const copy of copies) family.database.records.write(copy, withoutNullish(place) as Json);
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(isSure);
  const mia = { key: 'mia', record: { FirstName: 'Mia', LastName: 'Hartley' } };
  const sam = {
    kind: 'member',
    parentClubKey: 'pc',
    clubKey: 'riverside',
    memberKey: 'sam',
  } as const;
  await TestBed.inject(CampRemoval).remove(
    familyCampPlace({ ...shown, $key: 'camp' }, mia, sam),
    pages,
  );
}

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: [...family.providers, CampRemoval] });
  await family.signIn();
});

it.each([
  {
    what: 'all of a place of which nothing was paid',
    place: neverPaid,
    left: { ...neverPaid, IsActive: false },
  },
  {
    what: 'all of a place that follows one which the club has ended after its payment',
    place: { ...neverPaid, Transaction: toppedUp.Transaction },
    left: { ...neverPaid, IsActive: false },
  },
  {
    what: 'only what was added to a paid place',
    place: toppedUp,
    left: {
      ...{ IsActive: true, AmountDue: '0', AmountToShow: '0', AmountPaid: '30' },
      ...{ TotalFeesAmount: '30.00', AmountPayStatus: 'Paid' },
      Session: { mon: session('Paid'), tue: session('Due', false), wed: session('Paid', false) },
    },
  },
  {
    what: 'only what was added to a place whose payment is named by its number',
    place: { ...toppedUp, Transaction: undefined, TransactionNo: 'request' },
    left: { IsActive: true, AmountPayStatus: 'Paid' },
  },
  {
    what: 'only what was added while the club checks a payment',
    place: { ...toppedUp, Session: { ...toppedUp.Session, mon: session('Pending Verification') } },
    left: { IsActive: true, AmountPayStatus: 'Pending Verification' },
  },
])('removes $what', async ({ place, left }) => {
  await remove(place, { pages: 2 });
  expect(stored()).toMatchObject([left, left]);
  expect(toasts()).toEqual(['Camp removed from the basket']);
  expect(family.opened).toEqual([['back', 2]]);
});

it.each([
  { when: 'the member thinks better of it', options: { isSure: false }, told: [] },
  {
    when: 'it was paid on another phone',
    options: { shown: neverPaid },
    place: { ...neverPaid, AmountPayStatus: 'Paid' as const },
    told: ["This has since been paid, so we haven't changed anything."],
  },
])('leaves the place when $when', async ({ options, place = neverPaid, told }) => {
  await remove(place, options);
  expect(stored()).toEqual([place, place]);
  expect([toasts(), family.opened]).toEqual([told, []]);
});

it('claims nothing when the club refuses', async () => {
  allowLoggedError('A write was refused');
  family.database.refusedWrites = [copies[0]!];
  await remove(neverPaid);
  expect(stored()).toEqual([neverPaid, neverPaid]);
  expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  expect(family.opened).toEqual([]);
});
