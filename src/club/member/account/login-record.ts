/** A login of the club's members: one record for each e-mail address. */
export interface User {
  /** In lower case, which is how it is looked up. */
  EmailID: string;
  Name: string;
  Password: string;
  RoleType: string;
  Type: string;
  /** 2 for members. */
  UserType: number | string;
  /** 1 or missing: may sign in. */
  MemberStatus?: number | string;
  IsSchoolMember?: boolean;
  IsHolidayCampMember?: boolean;
  SignedUpType?: number;
  UserInfo?: Record<string, UserInfo>;
}

/** Where a login's person record lies. School and holiday-camp members have an empty club key. */
export interface UserInfo {
  ParentClubKey: string;
  ClubKey: string;
  MemberKey: string;
  SchoolKey?: string;
}

export function loginsPath(parentClubKey: string): string {
  return `User/Member/${parentClubKey}`;
}

/** The login as the phone keeps it: the entries of `UserInfo` in a list, each with its own key. */
export interface StoredUser extends Omit<User, 'Password' | 'UserInfo'> {
  $key: string;
  UserInfo: (UserInfo & { Key?: string })[];
  /** Whether the person is a club member; known after a sign-in, not after a sign-up. */
  IsEnable?: boolean | null;
}
