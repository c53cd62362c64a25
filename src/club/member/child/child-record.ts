import { asText } from '../../../services/cloud/parse-record.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import type { Person, PersonKeys } from '../person-record.ts';
import { signedUpType } from '../signed-up-type.ts';

/**
 * A child. Their record stands twice beside each other: once for itself, where what the child takes
 * part in lies too, and once in the parent's, from which every page lists the family.
 */
export interface Child extends Person {
  /** The child's name for signing in to the club's kids' app. */
  UserID?: string;
  CanKidsLogin?: boolean;
  KidsLoginFlag?: number;
  /** Special educational needs, and which. */
  IsAnySplNeeds?: boolean;
  SplNeedsDesc?: string;
  /** Whether the parent pays for the child's school meals. */
  IsSchoolMeals?: boolean;
  ChildSchool?: string;
  IsIncludeInLeaderBoard?: boolean;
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

/** What a parent can change later. */
export type ChildForm = NewChildForm &
  Readonly<
    Required<
      Pick<
        Child,
        | 'EmailID'
        | 'IsAnySplNeeds'
        | 'SplNeedsDesc'
        | 'IsSchoolMeals'
        | 'ChildSchool'
        | 'IsIncludeInLeaderBoard'
      >
    >
  >;

/** What the form shows of a child before the parent changes it. */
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

/** The record of a new child, the same in both places. */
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
    ...(parent.kind === 'school member' && { IsSchoolMember: true }),
    ...(parent.kind === 'holiday-camp member' && { IsHolidayCampMember: true }),
    ...(parent.kind !== 'member' && { SignUpUnder: type }),
  };
}

/** Fields that no form shows. An edit brings them into line with what the family's copy held. */
const heldFields = [
  'PhoneNumber',
  'ClubKey',
  'ParentClubKey',
  'ParentKey',
  'Password',
  'PromoEmailAllowed',
  'NotificationEmailAllowed',
  'IsActive',
] as const satisfies readonly (keyof Child)[];

/**
 * What an edit writes into each of the two records. `held` is the family's copy before it. Whether
 * the child is a club member stays as the child's own record has it: a membership may have made one.
 */
export function changedChild(
  held: Child,
  form: ChildForm,
  parent: PersonKeys,
  now: number,
): { readonly own: object; readonly inFamily: object } {
  const { IsAnySplNeeds, SplNeedsDesc, IsSchoolMeals, ChildSchool, IsIncludeInLeaderBoard } = form;
  const { FirstName, LastName, DOB, Gender, EmailID } = form;
  const { EmergencyNumber, EmergencyContactName, MedicalCondition } = form;
  const shared = {
    ...{ FirstName, LastName, DOB, Gender, EmailID },
    ...{ EmergencyNumber, EmergencyContactName, MedicalCondition },
    ...Object.fromEntries(heldFields.map((name) => [name, held[name]])),
    ...(parent.kind === 'member' && { SignedUpType: signedUpType('member') }),
  };
  const hasBothDates = held.CreateDate !== undefined && held.UpdatedDate !== undefined;
  return {
    own: withoutNullish({ ...shared, IsChild: true }),
    inFamily: withoutNullish({
      ...shared,
      IsChild: held.IsChild,
      IsEnable: held.IsEnable,
      UserID: held.UserID ?? '',
      CanKidsLogin: false,
      ...{ IsAnySplNeeds, SplNeedsDesc, IsSchoolMeals, ChildSchool, IsIncludeInLeaderBoard },
      CreateDate: hasBothDates ? held.CreateDate : `${now}`,
      UpdatedDate: `${now}`,
    }),
  };
}
