/** A member's login. There is one record for each email address. */
export interface User {
  /** In lower case, because logins are found by this field. */
  EmailID: string;
  Name: string;
  Password: string;
  RoleType: string;
  Type: string;
  /** 2 for members. */
  UserType: number | string;
  /** The member can sign in if this is 1 or missing. */
  MemberStatus?: number | string;
  IsSchoolMember?: boolean;
  IsHolidayCampMember?: boolean;
  SignedUpType?: number;
  UserInfo?: Record<string, UserInfo>;
}

/** The keys of a login's person record. `ClubKey` is empty for school and holiday-camp members. */
export interface UserInfo {
  ParentClubKey: string;
  ClubKey: string;
  MemberKey: string;
  SchoolKey?: string;
}

export function loginsPath(parentClubKey: string): string {
  return `User/Member/${parentClubKey}`;
}

/** The login as the phone stores it. `UserInfo` is a list here, and each entry has its own key. */
export interface StoredUser extends Omit<User, 'Password' | 'UserInfo'> {
  $key: string;
  UserInfo: (UserInfo & { Key?: string })[];
  /** Whether the person is a club member. Set by a sign-in, but not by a sign-up. */
  IsEnable?: boolean | null;
}
