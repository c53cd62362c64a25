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

/** What a person's own copy of a place repeats of the session. */
const repeated = [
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
type Repeated = Pick<SchoolSession, (typeof repeated)[number]>;

/** What is written for a new place, and what its payment begins with. */
export interface NewSchoolPlace {
  /** The session's and the coach's copy. */
  readonly place: SchoolSessionMember;
  readonly member: MemberSchoolSession & { readonly Key: string };
}

/**
 * A place that the signed-in member books for somebody of the family, still to be paid. No value
 * when the session's or the person's record lacks something that a place must have.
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
    ...(Object.fromEntries(repeated.map((name) => [name, session[name]])) as Repeated),
    AllowChildCare: session.AllowChildCare ?? true,
    Key: session.$key,
    ...booking,
  };
  // Without one of these keys a copy would land on the node above its own.
  const keys = [member.Key, member.ParentClubKey, member.CoachKey, place.Key, place.ParentClubKey];
  const hasKeys = keys.every(Boolean) && (place.IsSchoolMember || !!place.ClubKey);
  return hasKeys && [place, member].every(hasAllValues) ? { place, member } : undefined;
}

/** Where the copies of a new place lie. */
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
    // A child's record says neither.
    Source: record.Source ?? (isChild ? '' : undefined),
    IsTakenConcentForm: record.IsTakenConcentForm ?? (isChild ? false : undefined),
    IsActive: record.IsActive,
    IsChild: record.IsChild,
    IsEnable: record.IsEnable,
    IsSchoolMember,
  };
}
