import { TestBed } from '@angular/core/testing';
import type { StoredUser } from '../club/member/login-record.ts';
import { SignedInMember } from '../club/member/signed-in-member.ts';

/** Signs in Sam Hartley of the club at Riverside, or whom the changes make of him. */
export function signInSam(changes: Partial<StoredUser> = {}): Promise<void> {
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
