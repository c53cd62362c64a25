/**
 * How a person came to the club. A member and a non-member both lie under a venue and differ in
 * `IsEnable`; school and holiday-camp members lie directly under the parent club.
 */
export type PersonKind = 'member' | 'school member' | 'holiday-camp member';

export interface PersonKeys {
  readonly kind: PersonKind;
  readonly parentClubKey: string;
  /** Empty for school and holiday-camp members; an empty segment drops out of a path. */
  readonly clubKey: string;
  readonly memberKey: string;
}

/** A person, adult or child. */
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
  /** On a person under a venue: a club member, not a non-member. It hides nothing there. */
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
  /** Key of the parent's record, on a child. */
  ParentKey?: string;
  /** Copies of the children's records. */
  FamilyMember?: Record<string, Person>;
  /** False once the person has been asked to add the family. */
  HasFirstTimeLoggodOn?: boolean;
  /** The person's customer at the club's card account, which the platform notes. */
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

/** The node that holds the records of a person and of the person's children. */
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

/** Where the push tokens of the person's phones lie. */
export function deviceTokensPath({ parentClubKey, clubKey, memberKey }: PersonKeys): string {
  return `DeviceToken/Member/${parentClubKey}/${clubKey}/${memberKey}/Token`;
}
