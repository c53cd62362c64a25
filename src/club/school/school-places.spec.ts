/*
 * Checks which school places the home screen lists and what is added to them. Both tests pass a
 * fixed day as today, so the results don't depend on the clock.
 */
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { FamilyMemberWithPlaces } from '../place/family-places.ts';
import { schoolPlaces } from './school-places.ts';

const grace: SignedInPerson = {
  kind: 'school member',
  parentClubKey: 'pc',
  clubKey: '',
  memberKey: 'grace',
  name: 'Grace  Osei',
  email: '',
};
/**
 * Ends one day after the tests' today, so it's listed unless a test changes it.
 */
const place = { IsActive: true, EndDate: '2021-03-06', ClubKey: 'riverside' };

/**
 * A family of one child, with the places under `SchoolSession` in the child's own record, by
 * session key.
 */
function family(SchoolSession: Record<string, object>): FamilyMemberWithPlaces[] {
  const record = { FirstName: 'Kofi', LastName: 'Osei', Gender: 'male' };
  return [{ key: 'kofi', record, ownRecord: { ...record, SchoolSession } }];
}

it("adds what the session pages need to a child's place", () => {
  const venues = [{ $key: 'riverside', ClubName: 'Riverside' }];
  // `MemberClubKey` comes from the parent and is empty for a school member. `ClubKey` is the
  // session's venue and supplies `ClubName`.
  expect(schoolPlaces(family({ tennis: place }), grace, venues, '2021-03-05')).toEqual([
    {
      ...place,
      $key: 'tennis',
      key: 'kofi',
      FirstName: 'Kofi',
      LastName: 'Osei',
      Gender: 'male',
      IsChild: undefined,
      MemberKey: 'kofi',
      UserName: 'Kofi Osei',
      ParentMemberKey: 'grace',
      MemberClubKey: '',
      MemberParentClubKey: 'pc',
      IsSchoolMember: true,
      ClubName: 'Riverside',
    },
  ]);
});

it('lists a place until its last day is over', () => {
  const places = {
    past: { ...place, EndDate: '2021-03-04' },
    today: { ...place, EndDate: '2021-03-05' },
    tomorrow: place,
    endless: { ...place, EndDate: undefined },
    removed: { ...place, IsActive: false },
  };
  const listed = schoolPlaces(family(places), grace, [], '2021-03-05');
  // The days left are -1 for `past`, 0 for `today` and 1 for `tomorrow`, and 0 still counts. A
  // place without an end date isn't listed. The empty list of venues doesn't hide any places.
  expect(listed.map(({ $key }) => $key)).toEqual(['today', 'tomorrow']);
});
