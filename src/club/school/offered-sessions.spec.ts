import type { WithKey } from '../../services/cloud/database.ts';
import { isOpen, offeredSchoolSession } from './offered-sessions.ts';
import type { SchoolSession } from './school-session-record.ts';

const session = {
  $key: 'tennis',
  IsActive: true,
  EndDate: '2025-03-05',
  GroupSize: '3',
} as WithKey<SchoolSession>;

it.each([
  { when: 'it ends today', changes: {}, open: true },
  { when: 'it ended yesterday', changes: { EndDate: '2025-03-04' }, open: false },
  { when: 'nobody knows its end', changes: { EndDate: undefined }, open: false },
  { when: 'the club has closed it', changes: { IsActive: false }, open: false },
  { when: 'it is active in another way', changes: { IsActive: 1 }, open: true },
])('can be joined when $when: $open', ({ changes, open }) => {
  expect(isOpen({ ...session, ...changes } as SchoolSession, '2025-03-05')).toBe(open);
});

it('has the places that those who take part have left, and says who they are', () => {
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

it.each([
  { GroupSize: '1', left: -1 },
  { GroupSize: 2, left: 0 },
])('has $left left of $GroupSize beside two', ({ GroupSize, left }) => {
  const Member = { ella: { IsActive: true }, kofi: { IsActive: true } };
  expect(offeredSchoolSession({ ...session, GroupSize, Member }).placesForBooking).toBe(left);
});

const juniors = {
  ActivityCategoryName: 'Juniors',
  IsExistActivitySubCategory: true,
  ActivitySubCategory: { red: { ActivitySubCategoryName: 'Red' } },
};

it.each([
  { of: 'a category with levels', categories: { juniors }, names: ['Juniors', 'Red'] },
  {
    of: 'a category without levels',
    categories: { juniors: { ...juniors, IsExistActivitySubCategory: false } },
    names: ['Juniors', ''],
  },
  { of: 'no category', categories: undefined, names: ['', ''] },
])('names $names of $of', ({ categories, names }) => {
  const Activity = { tennis: { ActivityCategory: categories } };
  const offered = offeredSchoolSession({ ...session, Activity });
  expect([offered.sessionActivityCategoryName, offered.SessionActivitySubcategoryName]).toEqual(
    names,
  );
});
