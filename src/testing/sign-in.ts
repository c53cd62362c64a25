/*
 * Holds a sample member's record and signs that member in through `SignedInMember`. `signInSam`
 * passes on only the login and doesn't write `samsRecord` anywhere.
 */
import { TestBed } from '@angular/core/testing';
import type { StoredUser } from '../club/member/account/login-record.ts';
import type { Person } from '../club/member/person-record.ts';
import { SignedInMember } from '../club/member/signed-in-member.ts';

/** Sam Hartley's complete record. */
export const samsRecord = {
  FirstName: 'Sam',
  LastName: 'Hartley',
  DOB: '1985-10',
  EmailID: 'sam@club.example',
  PhoneNumber: '07700900101',
  Gender: 'male',
  MedicalCondition: 'none',
  Source: 'Friends',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  IsActive: true,
  IsChild: false,
  IsEnable: true,
} satisfies Person;

/** Signs in Sam Hartley, a member of the club "pc" at its venue "riverside". */
export function signInSam(changes: Partial<StoredUser> = {}): Promise<void> {
  // Injecting creates the test module, so providers have to be configured before this call.
  // `changes` comes last and replaces whole fields: a new `UserInfo` drops the default entry
  // instead of merging with it.
  return TestBed.inject(SignedInMember).remember({
    $key: 'login',
    Name: 'Sam Hartley',
    EmailID: 'sam@club.example',
    RoleType: '5',
    Type: '2',
    UserType: '2',
    UserInfo: [{ ParentClubKey: 'pc', ClubKey: 'riverside', MemberKey: 'sam' }],
    ...changes,
  });
}
