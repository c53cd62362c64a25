import { hasAllValues } from '../../services/cloud/without-nullish.ts';
import type { FamilyMember } from '../member/family.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { moneyText } from '../money/money.ts';
import type { PlaceCopyPaths } from '../place/place-copies.ts';
import {
  type MemberSchoolSession,
  schoolCopyPaths,
  type SchoolSessionMember,
} from './school-place-record.ts';
import type { OfferedSchoolSession, SchoolSession } from './school-session-record.ts';

/** Session fields that are copied to the member's own copy of a place. */
const copiedFields = [
  'ActivityCategoryKey',
  'ActivityKey',
  'ActivitySubCategoryKey',
  'AutoEnrolment',
  'BookingButtonText',
  'ClubKey',
  'CoachKey',
  'CoachName',
  'Comments',
  'Days',
  'Duration',
  'EndDate',
  'FinancialYearKey',
  'GroupSize',
  'IsActive',
  'IsExistActivityCategory',
  'IsExistActivitySubCategory',
  'NumberOfWeeks',
  'ParentClubKey',
  'PayByDate',
  'PaymentType',
  'ReserveButtonText',
  'SchoolKey',
  'SchoolName',
  'SessionFee',
  'SessionName',
  'SessionType',
  'StartDate',
  'StartTime',
  'TermKey',
] as const satisfies readonly (keyof SchoolSession)[];
type CopiedFields = Pick<SchoolSession, (typeof copiedFields)[number]>;

/** The copies of a new place. The payment page gets them too. */
export interface NewSchoolPlace {
  /** The copy for the session and for the coach. */
  readonly place: SchoolSessionMember;
  readonly member: MemberSchoolSession & { readonly Key: string };
}

/**
 * Creates an unpaid place, which the signed-in member books for a family member. Returns undefined
 * if the record of the session or the person lacks a required field.
 */
export function newSchoolPlace(
  session: OfferedSchoolSession,
  person: FamilyMember,
  bookedBy: PersonKeys,
  now: number,
): NewSchoolPlace | undefined {
  const booking = {
    AmountDue: moneyText(session.SessionFee),
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    CreatedBy: bookedBy.memberKey,
    CreatedDate: now,
    UpdatedBy: bookedBy.memberKey,
    UpdatedDate: now,
  } as const;
  const place = { ...personFields(person, bookedBy), ...booking };
  const member = {
    ...(Object.fromEntries(copiedFields.map((name) => [name, session[name]])) as CopiedFields),
    AllowChildCare: session.AllowChildCare ?? true,
    Key: session.$key,
    ...booking,
  };
  // If one of these keys were missing, a copy would be written to the wrong node.
  const keys = [member.Key, member.ParentClubKey, member.CoachKey, place.Key, place.ParentClubKey];
  const hasKeys = keys.every(Boolean) && (place.IsSchoolMember || !!place.ClubKey);
  return hasKeys && [place, member].every(hasAllValues) ? { place, member } : undefined;
}

export function newPlacePaths({ place, member }: NewSchoolPlace): Required<PlaceCopyPaths> {
  return schoolCopyPaths(
    { ...member, $key: member.Key },
    {
      ParentClubKey: place.ParentClubKey,
      memberKey: place.Key,
      memberClubKey: place.ClubKey,
      memberKind: place.IsSchoolMember ? 'school member' : 'member',
    },
  );
}

function personFields({ key, record }: FamilyMember, { kind, memberKey }: PersonKeys) {
  const isChild = key !== memberKey;
  const IsSchoolMember = kind === 'school member';
  return {
    Key: key,
    ParentKey: isChild ? (record.ParentKey ?? '') : '',
    ParentClubKey: record.ParentClubKey ?? '',
    ClubKey: record.ClubKey ?? '',
    FirstName: record.FirstName,
    MiddleName: record.MiddleName ?? '',
    LastName: record.LastName,
    DOB: record.DOB,
    Gender: record.Gender,
    EmailID: record.EmailID,
    PhoneNumber: record.PhoneNumber,
    EmergencyContactName: record.EmergencyContactName ?? '',
    EmergencyNumber: record.EmergencyNumber ?? '',
    MedicalCondition: record.MedicalCondition,
    NotificationEmailAllowed: record.NotificationEmailAllowed,
    PromoEmailAllowed: record.PromoEmailAllowed,
    // A child's record has neither of these fields.
    Source: record.Source ?? (isChild ? '' : undefined),
    IsTakenConcentForm: record.IsTakenConcentForm ?? (isChild ? false : undefined),
    IsActive: record.IsActive,
    IsChild: record.IsChild,
    IsEnable: record.IsEnable,
    IsSchoolMember,
  };
}
