import type { PersonKeys } from '../member/person-record.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import { schoolPlacePaths } from './school-place-record.ts';

const place = {
  $key: 'session',
  MemberKey: 'mia',
  ParentClubKey: 'pc',
  CoachKey: 'ben',
} as BookedPlace;
const member: PersonKeys = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
};

it.each([
  { whose: 'a member', holder: member, own: 'Member/pc/riverside/mia' },
  {
    whose: 'a school member',
    holder: { ...member, kind: 'school member' as const, clubKey: '' },
    own: 'SchoolMember/pc/mia',
  },
])("finds the copies of $whose's child", ({ holder, own }) => {
  expect(schoolPlacePaths(place, holder)).toEqual({
    session: 'SchoolSession/pc/session/Member/mia',
    coach: 'Coach/Type2/pc/ben/SchoolSession/session/Member/mia',
    member: `${own}/SchoolSession/session`,
  });
});
