import type { Person } from '../../member/person-record.ts';
import { kindOf, participants, payerOf } from './weekly-participant.ts';

const child = { FirstName: 'Mia', ParentKey: 'sam', ClubKey: 'park', IsEnable: true } as Person;

it.each([
  { kind: 'member', IsEnable: true, paysAsMember: true, place: 'park' },
  { kind: 'member', IsEnable: false, paysAsMember: false, place: 'park' },
  { kind: 'school member', IsEnable: true, paysAsMember: false, place: '' },
  { kind: 'holiday-camp member', IsEnable: true, paysAsMember: false, place: '' },
] as const)(
  'takes the child of a $kind, member: $IsEnable, for one who pays as a member: $paysAsMember',
  ({ kind, IsEnable, paysAsMember, place }) => {
    const family = [
      { key: 'sam', record: { FirstName: 'Sam', ParentKey: 'sam' } as Person },
      { key: 'mia', record: { ...child, IsEnable } },
    ];
    const signedIn = { kind, memberKey: 'sam', parentClubKey: 'pc', clubKey: place };
    const [sam, mia] = participants(family, signedIn);
    expect([sam!.ParentKey, mia!.ParentKey, mia!.ClubKey]).toEqual(['', 'sam', place]);
    expect([kindOf(mia!), payerOf(mia!)]).toEqual([kind, { IsEnable: paysAsMember }]);
  },
);
