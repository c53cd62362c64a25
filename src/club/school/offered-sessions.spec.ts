/*
 * Checks when a session can be joined and what is worked out for its display: the free places, the
 * list of members and the names of category and level. Each case changes a few fields of one base
 * session.
 */
import type { WithKey } from '../../services/cloud/database.ts';
import { isOpen, offeredSchoolSession } from './offered-sessions.ts';
import type { SchoolSession } from './school-session-record.ts';

const session = {
  $key: 'tennis',
  IsActive: true,
  EndDate: '2025-03-05',
  GroupSize: '3',
} as WithKey<SchoolSession>;

// Today is 2025-03-05 in each case. `IsActive` only has to be truthy here, whereas a member's
// place counts as taken only if the field is exactly true.
it.each([
  { when: 'it ends today', changes: {}, canJoin: true },
  { when: 'it ended yesterday', changes: { EndDate: '2025-03-04' }, canJoin: false },
  { when: 'it has no end date', changes: { EndDate: undefined }, canJoin: false },
  { when: 'the club has closed it', changes: { IsActive: false }, canJoin: false },
  { when: '`IsActive` is a number', changes: { IsActive: 1 }, canJoin: true },
])('can be joined when $when: $canJoin', ({ changes, canJoin }) => {
  expect(isOpen({ ...session, ...changes } as SchoolSession, '2025-03-05')).toBe(canJoin);
});

// Only Ella's place is taken, so 3 - 1 leaves 2. Kofi's is inactive, which frees it here although
// it was paid, and Mia's has no `IsActive`.
it('counts the places left, and lists the members with their keys', () => {
  const Member = {
    ella: { IsActive: true },
    kofi: { IsActive: false, AmountPayStatus: 'Paid' as const },
    mia: {},
  };
  expect(offeredSchoolSession({ ...session, Member })).toMatchObject({
    placesForBooking: 2,
    Member: [{ Key: 'ella' }, { Key: 'kofi' }, { Key: 'mia' }],
  });
});

// The result isn't cut off at 0: 1 - 2 gives -1. The group size may be text or a number.
it.each([
  { GroupSize: '1', left: -1 },
  { GroupSize: 2, left: 0 },
])('has $left places left when two of $GroupSize are taken', ({ GroupSize, left }) => {
  const Member = { ella: { IsActive: true }, kofi: { IsActive: true } };
  expect(offeredSchoolSession({ ...session, GroupSize, Member }).placesForBooking).toBe(left);
});

const juniors = {
  ActivityCategoryName: 'Juniors',
  IsExistActivitySubCategory: true,
  ActivitySubCategory: { red: { ActivitySubCategoryName: 'Red' } },
};

// The level "Red" is still stored in the second case, but the flag hides it.
it.each([
  { what: 'a category with levels', categories: { juniors }, names: ['Juniors', 'Red'] },
  {
    what: 'a category without levels',
    categories: { juniors: { ...juniors, IsExistActivitySubCategory: false } },
    names: ['Juniors', ''],
  },
  { what: 'no category', categories: undefined, names: ['', ''] },
])('shows the category and the level for $what: $names', ({ categories, names }) => {
  const Activity = { tennis: { ActivityCategory: categories } };
  const offered = offeredSchoolSession({ ...session, Activity });
  expect([offered.sessionActivityCategoryName, offered.SessionActivitySubcategoryName]).toEqual(
    names,
  );
});
