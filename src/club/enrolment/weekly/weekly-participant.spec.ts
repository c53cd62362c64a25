/*
 * Turns a parent and a child into participants for several kinds of signed-in member, then checks
 * the child's keys, kind and price status. The kind is stored as a signed-up type and read back,
 * so the test covers that round trip too.
 */
import type { Person } from '../../member/person-record.ts';
import { kindOf, participants, payerOf } from './weekly-participant.ts';

const child = { FirstName: 'Mia', ParentKey: 'sam', ClubKey: 'park', IsEnable: true } as Person;

it.each([
  { kind: 'member', IsEnable: true, paysAsMember: true, clubKey: 'park' },
  { kind: 'member', IsEnable: false, paysAsMember: false, clubKey: 'park' },
  { kind: 'school member', IsEnable: true, paysAsMember: false, clubKey: '' },
  { kind: 'holiday-camp member', IsEnable: true, paysAsMember: false, clubKey: '' },
] as const)(
  'charges the child of a $kind the member price: $paysAsMember, IsEnable: $IsEnable',
  ({ kind, IsEnable, paysAsMember, clubKey }) => {
    const family = [
      { key: 'sam', record: { FirstName: 'Sam', ParentKey: 'sam' } as Person },
      { key: 'mia', record: { ...child, IsEnable } },
    ];
    const signedIn = { kind, memberKey: 'sam', parentClubKey: 'pc', clubKey };
    const [sam, mia] = participants(family, signedIn);
    // Sam's record names himself as parent, but the signed-in member's `ParentKey` has to come out
    // empty.
    expect([sam!.ParentKey, mia!.ParentKey, mia!.ClubKey]).toEqual(['', 'sam', clubKey]);
    expect([kindOf(mia!), payerOf(mia!)]).toEqual([kind, { IsEnable: paysAsMember }]);
  },
);
