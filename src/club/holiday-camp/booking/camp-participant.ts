import type { FamilyMember } from '../../member/family.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { kindFromSignedUpType, signedUpType } from '../../member/signed-up-type.ts';

/** A family member, with the fields that the camp's copy of a place stores. */
export interface CampParticipant {
  readonly Key: string;
  /** A child's parent. Empty for the signed-in member. */
  readonly ParentKey: string;
  readonly ParentClubKey: string;
  /** Empty for school and holiday-camp members. */
  readonly ClubKey: string;
  readonly SignedUpType: number;
  readonly FirstName: string;
  readonly LastName: string;
  readonly DOB?: string;
  readonly EmailID?: string;
  readonly Gender?: string;
  readonly PhoneNumber?: string;
  readonly MedicalCondition?: string;
  readonly IsChild?: boolean;
  /** Whether this is a club member, who pays the member price. */
  readonly IsEnable?: boolean;
  readonly NotificationEmailAllowed?: boolean;
  readonly PromoEmailAllowed?: boolean;
  readonly IsTakenConcentForm: boolean | '';
}

/** Everyone in the family who can book a camp: the signed-in member first, then the children. */
export function campParticipants(
  family: readonly FamilyMember[],
  member: PersonKeys,
): CampParticipant[] {
  return family.map(({ key, record }) => ({
    Key: key,
    ParentKey: key === member.memberKey ? '' : (record.ParentKey ?? ''),
    ParentClubKey: (isClubMember(member) && record.ParentClubKey) || member.parentClubKey,
    ClubKey: isClubMember(member) ? record.ClubKey || member.clubKey : '',
    SignedUpType: signedUpType(member.kind),
    FirstName: record.FirstName,
    LastName: record.LastName,
    DOB: record.DOB,
    EmailID: record.EmailID,
    Gender: record.Gender,
    PhoneNumber: record.PhoneNumber,
    MedicalCondition: record.MedicalCondition,
    IsChild: record.IsChild,
    IsEnable: record.IsEnable,
    NotificationEmailAllowed: record.NotificationEmailAllowed,
    PromoEmailAllowed: record.PromoEmailAllowed,
    IsTakenConcentForm: record.IsTakenConcentForm ?? '',
  }));
}

/**
 * People who signed up only for school sessions or camps never pay the member price. `IsEnable`
 * alone doesn't show that, because their records have it too.
 */
export function paysAsMember(person: Pick<CampParticipant, 'SignedUpType' | 'IsEnable'>): boolean {
  return kindFromSignedUpType(person.SignedUpType) === 'member' && person.IsEnable === true;
}

function isClubMember({ kind }: PersonKeys): boolean {
  return kind === 'member';
}
