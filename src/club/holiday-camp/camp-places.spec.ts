/*
 * Checks `campPlaces` on a fixed day, 2021-04-01, for a family of two who hold the same camp: the
 * signed-in member and a child. The first test looks at the fields that are added to each place.
 * The table then changes one or two fields of a booked place per row and compares the keys of the
 * places that remain, which also shows where the member's own place follows a different rule from
 * the child's.
 */
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { FamilyMemberWithPlaces } from '../place/family-places.ts';
import { campPlaces } from './camp-places.ts';
import type { MemberHolidayCamp } from './member-camp.ts';

/**
 * The double space can't come from the family record, which has the first name "sam". It proves
 * that the own place takes its name from the signed-in person.
 */
const sam: SignedInPerson = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
  name: 'Sam  Hartley',
  email: '',
};

/**
 * Meets each condition for being listed on 2021-04-01, so a row below drops a place only through
 * its own change. The cancelled day1 doesn't hide the place, because day2 is still active.
 */
const booked: MemberHolidayCamp = {
  IsActive: true,
  CampName: 'Easter',
  StartDate: '2021-04-01',
  EndDate: '2021-04-02',
  AmountPayStatus: 'Paid',
  TransactionNo: 'QRN1',
  Session: { day1: { IsActive: false }, day2: { IsActive: true } },
};

/**
 * Sam comes before Mia, and the expectations rely on that order.
 */
function family(ofSam: MemberHolidayCamp, ofMia: MemberHolidayCamp): FamilyMemberWithPlaces[] {
  return Object.entries({ sam: ofSam, mia: ofMia }).map(([key, camp]) => {
    const record = { FirstName: key, LastName: 'Hartley', IsChild: key === 'mia' };
    return { key, record, ownRecord: { ...record, HolidayCamp: { easter: camp } } };
  });
}

it('adds what the camp pages need to each place', () => {
  const [own, child] = campPlaces(family(booked, booked), sam, '2021-04-01');
  expect(own).toMatchObject({
    $key: 'easter',
    key: 'sam',
    MemberKey: 'sam',
    UserName: 'Sam  Hartley',
    ParentMemberKey: '',
    Session: [
      { Key: 'day1', IsActive: false },
      { Key: 'day2', IsActive: true },
    ],
    StartDateDay: 1,
    StartDateMonth: 'Apr',
  });
  expect(child).toMatchObject({
    key: 'mia',
    MemberKey: 'mia',
    UserName: 'mia Hartley',
    ParentMemberKey: 'sam',
    MemberClubKey: 'riverside',
    MemberParentClubKey: 'pc',
  });
});

// An explicit undefined in `change` replaces the booked value in the spread, so it stands for a
// missing field. An end date of 2021-04-01 leaves 0 days, which still counts, while 2021-03-31
// gives -1.
it.each<{ when: string; change: Partial<MemberHolidayCamp>; listed?: string[]; shown?: boolean }>([
  { when: 'it was cancelled', change: { IsActive: false } },
  { when: 'it ends today', change: { EndDate: '2021-04-01' }, listed: ['sam', 'mia'] },
  { when: 'it ended yesterday', change: { EndDate: '2021-03-31' } },
  { when: 'it has no end date', change: { EndDate: undefined } },
  { when: 'it is still in the basket', change: { TransactionNo: undefined } },
  {
    when: 'it has a payment but no transaction number',
    change: { TransactionNo: undefined, Transaction: { one: {} } },
    listed: ['sam', 'mia'],
  },
  { when: 'its payment status is empty', change: { AmountPayStatus: '' }, listed: ['mia'] },
  {
    when: 'it has no payment status',
    change: { AmountPayStatus: undefined },
    listed: ['sam', 'mia'],
  },
  {
    when: 'all its sessions were cancelled',
    change: { Session: { day1: { IsActive: false } } },
    listed: ['sam', 'mia'],
    shown: false,
  },
  {
    when: 'it has no sessions',
    change: { Session: undefined },
    listed: ['sam', 'mia'],
    shown: false,
  },
])('lists a place for $listed when $when', ({ change, listed = [], shown = true }) => {
  const camp = { ...booked, ...change };
  const places = campPlaces(family(camp, camp), sam, '2021-04-01');
  expect(places.map(({ key }) => key)).toEqual(listed);
  // This holds trivially for an empty list, so `shown` only matters in rows that list somebody.
  expect(places.every(({ IsShow }) => IsShow === shown)).toBe(true);
});
