/**
 * How a person joined the club. Members and non-members are both stored under a venue, and
 * `IsEnable` tells them apart. School and holiday-camp members are stored under the parent club.
 */
export type PersonKind = 'member' | 'school member' | 'holiday-camp member';

export interface PersonKeys {
  readonly kind: PersonKind;
  readonly parentClubKey: string;
  /** Empty for school and holiday-camp members. Database paths ignore empty segments. */
  readonly clubKey: string;
  readonly memberKey: string;
}

export interface Person {
  FirstName: string;
  MiddleName?: string;
  LastName: string;
  DOB?: string;
  Gender?: string;
  PhoneNumber?: string;
  EmailID?: string;
  EmergencyNumber?: string;
  EmergencyContactName?: string;
  MedicalCondition?: string;
  VehicleRegNo1?: string;
  VehicleRegNo2?: string;
  MembershipID?: string;
  Source?: string;
  IsChild?: boolean;
  ClubKey?: string;
  SchoolKey?: string;
  ParentClubKey?: string;
  Password?: string;
  PromoEmailAllowed?: boolean;
  NotificationEmailAllowed?: boolean;
  IsActive?: boolean;
  /** At a venue, true means a club member and false a non-member. Neither disables the account. */
  IsEnable?: boolean;
  IsSchoolMember?: boolean;
  IsHolidayCampMember?: boolean;
  IsTakenConcentForm?: boolean;
  IsAcceptTermAndCondition?: boolean;
  MemberStatus?: number;
  CreateDate?: string;
  UpdatedDate?: string;
  /** 1 club member, 2 school member, 3 holiday-camp member; missing means 1. */
  SignedUpType?: number;
  SignUpUnder?: number;
  /** Only on a child: the key of the parent's record. */
  ParentKey?: string;
  /** Copies of the children's records. */
  FamilyMember?: Record<string, Person>;
  /** False once the person has been asked to add their family. */
  HasFirstTimeLoggodOn?: boolean;
  /** The person's customer id at the club's card account. The platform writes it. */
  StripeMemberID?: { readonly ID?: string };
  TermsAndConditions?: Record<string, TermsAgreement>;
}

export interface TermsAgreement {
  DateOnAgree: number;
  IsAgreed: boolean;
  Title?: string;
  ContentUrl?: string;
  LegalNotificationText?: string;
}

/** The database node with the records of the person and their children. */
export function memberRoot({ kind, parentClubKey, clubKey }: PersonKeys): string {
  switch (kind) {
    case 'member':
      return `Member/${parentClubKey}/${clubKey}`;
    case 'school member':
      return `SchoolMember/${parentClubKey}`;
    case 'holiday-camp member':
      return `HolidayCampMember/${parentClubKey}`;
  }
}

export function personPath(person: PersonKeys, memberKey = person.memberKey): string {
  return `${memberRoot(person)}/${memberKey}`;
}

/** Where a child's own record is. The club can move it to another venue than the parent's. */
export function childKeys(
  parent: PersonKeys,
  memberKey: string,
  { ClubKey }: Pick<Person, 'ClubKey'>,
): PersonKeys {
  const clubKey = (parent.kind === 'member' && ClubKey) || parent.clubKey;
  return { ...parent, memberKey, clubKey };
}

export function deviceTokensPath({ parentClubKey, clubKey, memberKey }: PersonKeys): string {
  return `DeviceToken/Member/${parentClubKey}/${clubKey}/${memberKey}/Token`;
}
