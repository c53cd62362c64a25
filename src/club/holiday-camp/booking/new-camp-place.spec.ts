/*
 * Checks what a booking writes, without a database: `book` passes a choice to `campBookingMerges`
 * and flattens the merges into an object from full path to value. The tests cover a new place, an
 * addition to an existing one and a restart after cancelling. The last two tables check where each
 * kind of member's child is stored and at what price, and which message `missingChoice` gives.
 */
import { valuesByPath } from '../../../services/cloud/merge.ts';
import type { Person, PersonKeys } from '../../member/person-record.ts';
import { placeOwnerKeys } from '../../place/place-copies.ts';
import type { ListedCamp } from '../listed-camp.ts';
import { type CampMember, campPlacePaths } from '../member-camp.ts';
import { missingChoice } from './camp-choice.ts';
import { campParticipants } from './camp-participant.ts';
import { campBookingMerges } from './new-camp-place.ts';

/**
 * The two prices differ, so an amount shows which one was charged: 20.00 for members, 23.00 for
 * others.
 */
const day = (SessionDate: string) => ({
  SessionName: 'Morning',
  SessionDate,
  Day: 'Mon',
  AmountForMember: '20.00',
  AmountForNonMember: '23.00',
  IsActive: true,
});
const camp = {
  $key: 'camp',
  CampName: 'Summer Fun',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  ClubName: 'Riverside',
  ImageUrl: 'camp.png',
  MinSessionBooking: 2,
  Session: { mon: day('2019-8-5'), tue: day('2019-8-6'), wed: day('2019-8-7') },
  Member: {},
  NoOfSessions: 3,
} as Partial<ListedCamp> as ListedCamp;
const sam: PersonKeys = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
};
const record: Person = { FirstName: 'Mia', LastName: 'Hartley', ParentKey: 'sam', IsEnable: true };
const [mia] = campParticipants([{ key: 'mia', record }], sam);
const paths = campPlacePaths('camp', placeOwnerKeys({ MemberKey: 'mia' }, sam));
/**
 * The time is fixed at 1000, which is the value to expect in the date fields of the member's copy.
 */
const book = (sessionKeys: string[], before: CampMember | null, person = mia!) =>
  valuesByPath(campBookingMerges(paths, { camp, person, sessionKeys }, before, 1000));

const amounts = { AmountDue: '40.00', AmountToShow: '40.00', AmountPayStatus: 'Due' };
const atCamp = 'HolidayCamp/pc/camp/Member/mia';
const atMia = 'Member/pc/riverside/mia/HolidayCamp/camp';

it('saves a new place with its sessions in both copies', () => {
  const written = book(['tue', 'mon'], null);
  // Picks the fields of one copy and cuts off its path and the slash, so
  // `HolidayCamp/pc/camp/Member/mia/AmountDue` becomes `AmountDue`.
  const copy = (path: string) =>
    Object.fromEntries(
      Object.entries(written)
        .filter(([field]) => field.startsWith(`${path}/`))
        .map(([field, value]) => [field.slice(path.length + 1), value]),
    );
  const entry = { SessionName: 'Morning', IsActive: true, AmountPayStatus: 'Due' };
  const place = { ...amounts, AmountPaid: '0.00', TotalFeesAmount: '40.00', IsActive: true };
  // `toEqual` ignores undefined properties, so fields that Mia's record lacks, such as `DOB`,
  // needn't be listed. The camp's copy has short session entries, without dates or prices.
  expect(copy(atCamp)).toEqual({
    ...place,
    Key: 'mia',
    ParentKey: 'sam',
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    SignedUpType: 1,
    FirstName: 'Mia',
    MiddleName: '',
    LastName: 'Hartley',
    IsEnable: true,
    IsTakenConcentForm: '',
    CreatedBy: '',
    UpdatedBy: '',
    CreatedDate: 0,
    UpdatedDate: 0,
    IsHolidayCampMember: false,
    Session: { tue: entry, mon: entry },
  });
  // The empty date is a placeholder that each session below replaces. The member's copy stores
  // dates as "6-Aug-2019", not in the camp's own format.
  const session = { ...day(''), AmountPayStatus: 'Due', CreatedDate: 1000, UpdatedDate: 1000 };
  expect(copy(atMia)).toEqual({
    ...place,
    Key: 'camp',
    CampName: 'Summer Fun',
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    ClubName: 'Riverside',
    ImageUrl: 'camp.png',
    IsAllowCashPayment: false,
    AllowChildCare: true,
    CreationDate: 1000,
    UpdatedDate: 1000,
    Session: {
      tue: { ...session, SessionDate: '6-Aug-2019' },
      mon: { ...session, SessionDate: '5-Aug-2019' },
    },
  });
});

// The new session costs 20.00. The amount due is the old due plus 20.00, and the total also
// includes what was paid: 0 + 50.00 + 20.00 = 70.00 for the paid place. A numeric amount and a
// missing payment must add up as well.
it.each([
  { what: 'an unpaid place', AmountDue: '30.00', AmountPaid: '0.00', due: '50.00', total: '50.00' },
  { what: 'a paid place', AmountDue: '0', AmountPaid: '50.00', due: '20.00', total: '70.00' },
  {
    what: 'a place whose amount is a number',
    AmountDue: 30,
    AmountPaid: undefined,
    due: '50.00',
    total: '50.00',
  },
])('adds only the new session to $what', ({ due, total, ...before }) => {
  const written = book(['wed'], { IsActive: true, ...before, Session: { mon: {} } });
  expect(Object.keys(written).filter((field) => field.includes('/mon'))).toEqual([]);
  for (const copy of [atCamp, atMia]) {
    expect(written).toMatchObject({
      [`${copy}/AmountDue`]: due,
      [`${copy}/AmountToShow`]: due,
      [`${copy}/AmountPayStatus`]: 'Due',
      [`${copy}/TotalFeesAmount`]: total,
      [`${copy}/Session/wed/AmountPayStatus`]: 'Due',
    });
    expect(written).not.toHaveProperty([`${copy}/AmountPaid`]);
    // Writing `Session` as a whole would replace Monday's entry, so each new session has to be
    // written at its own path.
    expect(written).not.toHaveProperty([`${copy}/Session`]);
  }
});

it('starts again after the place was cancelled', () => {
  // The old 30.00 isn't carried over, as an inactive place counts as none. `Session` is now
  // written as a whole, with Wednesday alone.
  const written = book(['wed'], { IsActive: false, AmountDue: '30.00', Session: { mon: {} } });
  expect(written[`${atCamp}/AmountDue`]).toBe('20.00');
  expect(Object.keys(written[`${atCamp}/Session`] as object)).toEqual(['wed']);
});

// The child's record names the club `parklane`, but the path follows the parent's keys. Mia has
// `IsEnable` in all three cases, yet only the club member's child gets the member price.
it.each([
  {
    who: 'a member',
    parent: sam,
    path: 'Member/pc/riverside/mia',
    stored: { SignedUpType: 1, ClubKey: 'parklane' },
    price: '20.00',
  },
  {
    who: 'a school member',
    parent: { ...sam, kind: 'school member' as const, clubKey: '' },
    path: 'SchoolMember/pc/mia',
    stored: { SignedUpType: 2, ClubKey: '' },
    price: '23.00',
  },
  {
    who: 'a holiday-camp member',
    parent: { ...sam, kind: 'holiday-camp member' as const, clubKey: '' },
    path: 'HolidayCampMember/pc/mia',
    stored: { SignedUpType: 3, ClubKey: '' },
    price: '23.00',
  },
])("stores the place of $who's child beside the parent", ({ parent, path, stored, price }) => {
  const [person] = campParticipants(
    [{ key: 'mia', record: { ...record, ClubKey: 'parklane' } }],
    parent,
  );
  expect(person).toMatchObject({ ...stored, ParentClubKey: 'pc', ParentKey: 'sam' });
  expect(campPlacePaths('camp', placeOwnerKeys({ MemberKey: 'mia' }, parent))).toEqual({
    session: atCamp,
    member: `${path}/HolidayCamp/camp`,
  });
  expect(book(['mon'], null, person)[`${atCamp}/AmountDue`]).toBe(price);
});

// The camp asks for at least two sessions, and those already booked count: Monday chosen with
// Tuesday booked is enough. An undefined `missing` means that nothing stops the booking.
it.each([
  { person: undefined, sessionKeys: ['mon'], missing: 'Please select a member' },
  { person: mia, sessionKeys: [], missing: 'Please select a session' },
  { person: mia, sessionKeys: ['mon'], missing: 'Please select at least 2 days/sessions.' },
  { person: mia, sessionKeys: ['mon'], booked: ['tue'], missing: undefined },
  { person: mia, sessionKeys: ['mon', 'wed'], missing: undefined },
  {
    camp: { ...camp, Session: { mon: { ...day('2019-8-5'), AmountForMember: 'on request' } } },
    person: mia,
    sessionKeys: ['mon'],
    booked: ['mon'],
    missing: "The club hasn't set a price for this yet. Please contact the club.",
  },
])('asks for a missing choice: $missing', ({ missing, booked = [], ...choice }) => {
  const Session = Object.fromEntries(booked.map((key) => [key, { IsActive: true }]));
  expect(missingChoice({ camp, ...choice }, { IsActive: true, Session })).toBe(missing);
});
