import type { FamilyMember } from '../../member/family.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { kindFromSignedUpType, signedUpType } from '../../member/signed-up-type.ts';

/** A person of the family as the camp's copy of a place stores them. */
export interface CampParticipant {
  readonly Key: string;
  /** Key of the parent; empty for the signed-in member. */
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
  /** A club member, who pays the member price. */
  readonly IsEnable?: boolean;
  readonly NotificationEmailAllowed?: boolean;
  readonly PromoEmailAllowed?: boolean;
  readonly IsTakenConcentForm: boolean | '';
}

/** Everybody who can have a place in a camp: the signed-in member first, then the children. */
export function campParticipants(
  family: readonly FamilyMember[],
  member: PersonKeys,
): CampParticipant[] {
  return family.map(({ key, record }) => ({
    Key: key,
    ParentKey: key === member.memberKey ? '' : (record.ParentKey ?? ''),
    ParentClubKey: (isOfClub(member) && record.ParentClubKey) || member.parentClubKey,
    ClubKey: isOfClub(member) ? record.ClubKey || member.clubKey : '',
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
 * Who signed up for school sessions or camps only never pays the member price, although their records
 * say `IsEnable` as well.
 */
export function paysAsMember(person: Pick<CampParticipant, 'SignedUpType' | 'IsEnable'>): boolean {
  return kindFromSignedUpType(person.SignedUpType) === 'member' && person.IsEnable === true;
}

function isOfClub({ kind }: PersonKeys): boolean {
  return kind === 'member';
}
