import type { StoredUser, User, UserInfo } from '../member/account/login-record.ts';
import { kindByMemberType, type MemberType } from '../member/member-types.ts';
import type { Person, PersonKeys, PersonKind } from '../member/person-record.ts';

/** What a new member has chosen and typed. */
export interface Newcomer {
  readonly type: MemberType;
  /** Key of the chosen venue or school. Empty for a holiday-camp member. */
  readonly place: string;
  readonly form: NewcomerForm;
}

/** The fields of their record that a new member fills in. */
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

/** The keys of an account's records. They are created before anything is written. */
export interface AccountKeys {
  readonly member: string;
  readonly login: string;
  readonly userInfo: string;
}

/** `personRecord` and `login` go to the database. `storedUser` stays on the phone. */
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
  const flags = kindFlags(kind);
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
    ...flags,
  };
  return {
    person: { kind, parentClubKey, clubKey, memberKey: keys.member },
    personRecord: {
      ...form,
      MiddleName: '',
      DOB: '',
      IsChild: false,
      ...(clubKey && ({ ClubKey: clubKey } satisfies Partial<Person>)),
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
      ...flags,
      ...(kind === 'holiday-camp member' && ({ SignUpUnder: 3 } satisfies Partial<Person>)),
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

function kindFlags(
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

/** First, middle and last name. The middle name is always empty, so there are two spaces. */
function loginName({ FirstName, LastName }: NewcomerForm): string {
  return `${FirstName}  ${LastName}`;
}
