/*
 * Converts family records into the form that a weekly place stores, and later reads the kind of
 * member and the price status back from it. The kind comes from the signed-in member and applies
 * to the whole family. It is kept as `SignedUpType`, which `kindOf` decodes and `payerOf` builds
 * on.
 */
import type { FamilyMember } from '../../member/family.ts';
import type { PersonKeys, PersonKind } from '../../member/person-record.ts';
import { kindFromSignedUpType, signedUpType } from '../../member/signed-up-type.ts';
import type { Payer } from '../../session/session-fee.ts';

/** A family member, with the fields that a place in a weekly session stores. */
export type WeeklyParticipant = ReturnType<typeof participant>;

/** The signed-in member first, then the children. */
export function participants(
  family: readonly FamilyMember[],
  signedIn: PersonKeys,
): WeeklyParticipant[] {
  // Nothing is sorted here: the order is that of `family`.
  return family.map((person) => participant(person, signedIn));
}

export function kindOf({ SignedUpType }: WeeklyParticipant): PersonKind | undefined {
  return kindFromSignedUpType(SignedUpType);
}

/** Members of a school or a holiday camp always pay as non-members. */
export function payerOf(person: WeeklyParticipant): Payer {
  // An enabled child of a school member gets false, and so does a member whose `IsEnable` is
  // missing.
  return { IsEnable: kindOf(person) === 'member' && person.IsEnable === true };
}

/**
 * `WeeklyParticipant` is derived from this return value, so a change to the fields changes the
 * type everywhere.
 */
function participant(
  { key, record }: FamilyMember,
  { kind, memberKey, parentClubKey }: PersonKeys,
) {
  const isMember = kind === 'member';
  // The key decides, not the record's `IsChild`. It controls whether `ParentKey` is kept and what
  // stands in for a missing consent value.
  const isChild = key !== memberKey;
  return {
    SignedUpType: signedUpType(kind),
    ClubKey: isMember ? record.ClubKey : '',
    ParentClubKey: isMember ? record.ParentClubKey : parentClubKey,
    DOB: record.DOB,
    EmailID: record.EmailID,
    FirstName: record.FirstName,
    LastName: record.LastName,
    Key: key,
    ParentKey: (isChild && record.ParentKey) || '',
    Gender: record.Gender,
    IsActive: record.IsActive,
    IsChild: record.IsChild,
    IsEnable: record.IsEnable,
    IsTakenConcentForm: record.IsTakenConcentForm ?? (isChild ? '' : undefined),
    MedicalCondition: record.MedicalCondition,
    NotificationEmailAllowed: record.NotificationEmailAllowed,
    PhoneNumber: record.PhoneNumber,
    PromoEmailAllowed: record.PromoEmailAllowed,
    CreatedBy: '',
    CreatedDate: 0,
    MiddleName: '',
    UpdatedBy: '',
    UpdatedDate: 0,
  };
}
