/*
 * Runs `CampRemoval` against an in-memory family whose database holds the same place twice. Every
 * test goes through `remove`, which stores the place in both copies, fixes the answer to the
 * confirmation and calls the service with the place as the page shows it. The tests then read both
 * copies back with `stored` and compare the toasts and the navigation, so a removal that changes
 * just one copy fails.
 */
import { TestBed } from '@angular/core/testing';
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
  IsActive: true,
  ParentClubKey: 'pc',
  AmountDue: '40.00',
  AmountToShow: '40.00',
  AmountPaid: '0.00',
  AmountPayStatus: 'Due',
  TotalFeesAmount: '40.00',
  Session: { mon: session('Due'), tue: session('Due') },
};
/**
 * The 30 pays for `mon`, and `tue` was added later for 40, which gives the total of 70. `wed` is
 * cancelled but still says "Paid", so a removal must leave it as it is.
 */
const toppedUp: MemberHolidayCamp = {
  ...neverPaid,
  AmountPaid: '30',
  TotalFeesAmount: '70.00',
  Transaction: { request: { TransactionNo: 'request' } },
  Session: { mon: session('Paid'), tue: session('Due'), wed: session('Paid', false) },
};

let family: PayingFamily;

const stored = () => copies.map((copy) => family.read<object>(copy)!);

/**
 * `shown` is what the page passes to the service, while `place` is what the database holds. They
 * only differ where a test needs a page that is out of date.
 */
async function remove(place: MemberHolidayCamp, { shown = place, pages = 1, isSure = true } = {}) {
  for (const copy of copies) family.database.records.write(copy, withoutNullish(place));
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(isSure);
  // Mia's key differs from Sam's, so `familyCampPlace` treats her as Sam's child and takes
  // "riverside" from Sam's keys. That leads to the second path in `copies`.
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
  // `CampRemoval` isn't provided in root, so the test has to list it as a page would.
  TestBed.configureTestingModule({ providers: [...family.providers, CampRemoval] });
  await family.signIn();
});

// A transaction alone doesn't make a place partly paid. In the second case both sessions are due
// (2 - 2 = 0 paid) and `AmountPaid` is zero, so the whole place goes. In the third, `mon` is paid,
// so only `tue` is cancelled and the total falls from 70.00 to the 30.00 already paid.
it.each([
  {
    what: 'the whole place if nothing was paid',
    place: neverPaid,
    left: { ...neverPaid, IsActive: false },
  },
  {
    what: 'the whole place if only an earlier, cancelled place was paid',
    place: { ...neverPaid, Transaction: toppedUp.Transaction },
    left: { ...neverPaid, IsActive: false },
  },
  {
    what: 'only the new sessions from a paid place',
    place: toppedUp,
    left: {
      IsActive: true,
      AmountDue: '0',
      AmountToShow: '0',
      AmountPaid: '30',
      TotalFeesAmount: '30.00',
      AmountPayStatus: 'Paid',
      Session: { mon: session('Paid'), tue: session('Due', false), wed: session('Paid', false) },
    },
  },
  {
    what: 'only the new sessions if just the transaction number shows the payment',
    place: { ...toppedUp, Transaction: undefined, TransactionNo: 'request' },
    left: { IsActive: true, AmountPayStatus: 'Paid' },
  },
  {
    what: 'only the new sessions while a payment is pending',
    place: { ...toppedUp, Session: { ...toppedUp.Session, mon: session('Pending Verification') } },
    left: { IsActive: true, AmountPayStatus: 'Pending Verification' },
  },
])('removes $what', async ({ place, left }) => {
  await remove(place, { pages: 2 });
  // Only compares the fields that `left` names, so the last two cases can check just the status.
  expect(stored()).toMatchObject([left, left]);
  expect(toasts()).toEqual(['Camp removed from the basket']);
  expect(family.opened).toEqual([['back', 2]]);
});

it.each([
  { when: 'the member does not confirm it', options: { isSure: false }, messages: [] },
  {
    when: 'it was paid on another phone',
    options: { shown: neverPaid },
    place: { ...neverPaid, AmountPayStatus: 'Paid' as const },
    messages: ["This has since been paid, so we haven't changed anything."],
  },
])('leaves the place when $when', async ({ options, place = neverPaid, messages }) => {
  await remove(place, options);
  // The second case stops at the comparison with the stored record, before anything is written.
  expect(stored()).toEqual([place, place]);
  expect([toasts(), family.opened]).toEqual([messages, []]);
});

it('keeps the place and shows an error if the write fails', async () => {
  allowLoggedError('A write failed');
  // Only the first copy is set to fail, yet neither may change: the copies are saved together or
  // not at all.
  family.database.failingWrites = [copies[0]!];
  await remove(neverPaid);
  expect(stored()).toEqual([neverPaid, neverPaid]);
  expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  expect(family.opened).toEqual([]);
});
