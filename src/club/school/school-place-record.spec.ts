/*
 * Checks the paths of the three copies of a child's place. The session's and the coach's paths are
 * the same for both kinds of parent; the kind of parent decides where the child's own copy is.
 */
import type { PersonKeys } from '../member/person-record.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import { schoolPlacePaths } from './school-place-record.ts';

const place = {
  $key: 'session',
  MemberKey: 'mia',
  ParentClubKey: 'pc',
  CoachKey: 'ben',
} as BookedPlace;
/**
 * The parent's key differs from the child's, so a path built with the wrong person's key would
 * fail the test.
 */
const member: PersonKeys = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
};

it.each([
  { parent: 'a member', signedIn: member, childPath: 'Member/pc/riverside/mia' },
  {
    parent: 'a school member',
    signedIn: { ...member, kind: 'school member' as const, clubKey: '' },
    childPath: 'SchoolMember/pc/mia',
  },
])('finds the copies of a place for the child of $parent', ({ signedIn, childPath }) => {
  expect(schoolPlacePaths(place, signedIn)).toEqual({
    session: 'SchoolSession/pc/session/Member/mia',
    coach: 'Coach/Type2/pc/ben/SchoolSession/session/Member/mia',
    member: `${childPath}/SchoolSession/session`,
  });
});
