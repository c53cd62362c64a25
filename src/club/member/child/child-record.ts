import { asText } from '../../../services/cloud/parse-record.ts';
import { picked } from '../../../services/cloud/picked.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import { type Person, type PersonKeys, personPath } from '../person-record.ts';
import { signedUpType } from '../signed-up-type.ts';

/**
 * Each child is stored in two copies. The child's own record also holds their places and bookings.
 * The other copy is in the parent's record, and pages use it to list the family.
 */
export interface Child extends Person {
  /** User id for the kids' app. */
  UserID?: string;
  CanKidsLogin?: boolean;
  KidsLoginFlag?: number;
  /** Whether the child has special educational needs. `SplNeedsDesc` describes them. */
  IsAnySplNeeds?: boolean;
  SplNeedsDesc?: string;
  /** Whether the parent pays for the child's school meals. */
  IsSchoolMeals?: boolean;
  ChildSchool?: string;
  IsIncludeInLeaderBoard?: boolean;
}

/** The copy in the parent's record. */
export function familyCopyPath(parent: PersonKeys, childKey: string): string {
  return `${personPath(parent)}/FamilyMember/${childKey}`;
}

/** What a parent fills in when adding a child. */
export type NewChildForm = Readonly<
  Required<
    Pick<
      Child,
      | 'FirstName'
      | 'LastName'
      | 'DOB'
      | 'Gender'
      | 'EmergencyNumber'
      | 'EmergencyContactName'
      | 'MedicalCondition'
    >
  >
>;

/** Personal details. An edit saves them in both copies. */
const sharedFields = [
  'FirstName',
  'LastName',
  'DOB',
  'Gender',
  'EmailID',
  'EmergencyNumber',
  'EmergencyContactName',
  'MedicalCondition',
] as const satisfies readonly (keyof Child)[];

/** Answers that only the edit page asks for. They are only in the copy in the parent's record. */
const familyFields = [
  'IsAnySplNeeds',
  'SplNeedsDesc',
  'IsSchoolMeals',
  'ChildSchool',
  'IsIncludeInLeaderBoard',
] as const satisfies readonly (keyof Child)[];

/** What a parent can change later. */
export type ChildForm = Readonly<
  Required<Pick<Child, (typeof sharedFields)[number] | (typeof familyFields)[number]>>
>;

/** The initial values of the form. */
export function childForm(child: Partial<Child>): ChildForm {
  return {
    FirstName: asText(child.FirstName),
    LastName: asText(child.LastName),
    DOB: asText(child.DOB),
    Gender: asText(child.Gender),
    EmailID: asText(child.EmailID),
    EmergencyNumber: asText(child.EmergencyNumber),
    EmergencyContactName: asText(child.EmergencyContactName),
    MedicalCondition: asText(child.MedicalCondition),
    IsAnySplNeeds: child.IsAnySplNeeds === true,
    SplNeedsDesc: asText(child.SplNeedsDesc),
    IsSchoolMeals: child.IsSchoolMeals === true,
    ChildSchool: asText(child.ChildSchool),
    IsIncludeInLeaderBoard: child.IsIncludeInLeaderBoard === true,
  };
}

/** Both copies of a new child's record are the same. */
export function newChild(
  form: NewChildForm,
  parent: PersonKeys,
  isClubMember: boolean,
  now: number,
): Child {
  const type = signedUpType(parent.kind);
  return {
    ...form,
    PhoneNumber: '',
    EmailID: '',
    IsChild: true,
    ClubKey: parent.clubKey,
    ParentClubKey: parent.parentClubKey,
    ParentKey: parent.memberKey,
    Password: '',
    PromoEmailAllowed: true,
    NotificationEmailAllowed: true,
    IsActive: true,
    IsEnable: parent.kind === 'member' && isClubMember,
    MemberStatus: 1,
    KidsLoginFlag: 0,
    UserID: '',
    CreateDate: `${now}`,
    UpdatedDate: `${now}`,
    SignedUpType: type,
    ...(parent.kind === 'school member' && ({ IsSchoolMember: true } satisfies Partial<Child>)),
    ...(parent.kind === 'holiday-camp member' &&
      ({ IsHolidayCampMember: true } satisfies Partial<Child>)),
    ...(parent.kind !== 'member' && ({ SignUpUnder: type } satisfies Partial<Child>)),
  };
}

/** These are in both copies too, but no form shows them. */
const hiddenFields = [
  'PhoneNumber',
  'Password',
  'PromoEmailAllowed',
  'NotificationEmailAllowed',
  'IsActive',
] as const satisfies readonly (keyof Child)[];

/**
 * What the club knows about a child now. The copies can differ, because the club may have changed
 * only the child's own record.
 */
export function currentDetails(familyCopy: Child, ownRecord: Partial<Child> | null): Child {
  const own = picked(ownRecord ?? {}, [...sharedFields, ...hiddenFields]);
  return { ...familyCopy, ...withoutNullish(own) };
}

/**
 * What an edit writes to each copy. Leaves `IsEnable` in the child's own record alone, because a
 * membership may have made the child a club member.
 */
export function childUpdates(
  child: Child,
  form: ChildForm,
  parent: PersonKeys,
  now: number,
): { readonly own: Partial<Child>; readonly inFamily: Partial<Child> & ChildForm } {
  const hidden = picked(child, [...hiddenFields, 'ClubKey', 'ParentClubKey', 'ParentKey']);
  const shared = {
    ...picked(form, sharedFields),
    ...withoutNullish(hidden),
    ...(parent.kind === 'member' &&
      ({ SignedUpType: signedUpType('member') } satisfies Partial<Child>)),
  };
  const hasBothDates = child.CreateDate !== undefined && child.UpdatedDate !== undefined;
  return {
    own: { ...shared, IsChild: true },
    inFamily: {
      ...shared,
      ...picked(form, familyFields),
      ...withoutNullish(picked(child, ['IsChild', 'IsEnable'])),
      UserID: child.UserID ?? '',
      CanKidsLogin: false,
      CreateDate: hasBothDates ? child.CreateDate : `${now}`,
      UpdatedDate: `${now}`,
    },
  };
}
