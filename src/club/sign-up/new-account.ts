import type { StoredUser, User, UserInfo } from '../member/account/login-record.ts';
import { kindByMemberType, type MemberType } from '../member/member-types.ts';
import type { Person, PersonKeys, PersonKind } from '../member/person-record.ts';

/** Somebody who signs up: what they chose and typed. */
export interface Newcomer {
  readonly type: MemberType;
  /** The chosen venue's key, or the school's; a holiday-camp member chooses neither. */
  readonly place: string;
  readonly form: NewcomerForm;
}

/** The fields of the person's record that a new person fills in. */
export type NewcomerForm = Readonly<
  Required<
    Pick<
      Person,
      | 'FirstName'
      | 'LastName'
      | 'EmailID'
      | 'Password'
      | 'PhoneNumber'
      | 'Gender'
      | 'EmergencyContactName'
      | 'EmergencyNumber'
      | 'MedicalCondition'
      | 'Source'
      | 'IsAcceptTermAndCondition'
    >
  >
>;

export const emptyForm: NewcomerForm = {
  FirstName: '',
  LastName: '',
  EmailID: '',
  Password: '',
  PhoneNumber: '',
  Gender: '',
  EmergencyContactName: '',
  EmergencyNumber: '',
  MedicalCondition: '',
  Source: '',
  IsAcceptTermAndCondition: false,
};

/** The keys of the records that make an account, known before the first is written. */
export interface AccountKeys {
  readonly member: string;
  readonly login: string;
  readonly userInfo: string;
}

/** Everything that a sign-up writes and keeps. */
export interface NewAccount {
  readonly person: PersonKeys;
  readonly personRecord: Person;
  readonly login: User;
  readonly storedUser: StoredUser;
}

export function newAccount(
  { type, place, form }: Newcomer,
  parentClubKey: string,
  keys: AccountKeys,
  now: number,
): NewAccount {
  const kind = kindByMemberType[type];
  const clubKey = kind === 'member' ? place : '';
  const school = kind === 'school member' ? { SchoolKey: place } : {};
  const marks = marksOf(kind);
  const userInfo: UserInfo = {
    ParentClubKey: parentClubKey,
    ClubKey: clubKey,
    MemberKey: keys.member,
    ...school,
  };
  const user = {
    EmailID: form.EmailID.toLowerCase(),
    Name: loginName(form),
    RoleType: '5',
    Type: '2',
    UserType: '2',
    ...marks,
  };
  return {
    person: { kind, parentClubKey, clubKey, memberKey: keys.member },
    personRecord: {
      ...form,
      MiddleName: '',
      DOB: '',
      IsChild: false,
      ...(clubKey && { ClubKey: clubKey }),
      ...school,
      ParentClubKey: parentClubKey,
      PromoEmailAllowed: true,
      NotificationEmailAllowed: true,
      IsActive: true,
      IsEnable: type !== 'Nonmember',
      IsTakenConcentForm: true,
      MemberStatus: 1,
      CreateDate: String(now),
      UpdatedDate: String(now),
      ...marks,
      ...(kind === 'holiday-camp member' && { SignUpUnder: 3 }),
    },
    login: {
      ...user,
      Password: form.Password,
      MemberStatus: 1,
      UserInfo: { [keys.userInfo]: userInfo },
    },
    storedUser: { $key: keys.login, ...user, UserInfo: [userInfo] },
  };
}

function marksOf(
  kind: PersonKind,
): Pick<User, 'IsSchoolMember' | 'IsHolidayCampMember' | 'SignedUpType'> {
  switch (kind) {
    case 'member':
      return {};
    case 'school member':
      return { IsSchoolMember: true };
    case 'holiday-camp member':
      return { IsHolidayCampMember: true, SignedUpType: 3 };
  }
}

/** First, middle and last name; nobody is asked for a middle name, so two blanks stand together. */
function loginName({ FirstName, LastName }: NewcomerForm): string {
  return `${FirstName}  ${LastName}`;
}
