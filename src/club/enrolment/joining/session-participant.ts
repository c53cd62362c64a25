import type { FamilyMember } from '../../member/family.ts';

/** A family member, with the fields that a place in a session stores. */
export interface SessionParticipant {
  readonly Key: string;
  /** The key of the parent. Empty for the signed-in member. */
  readonly ParentKey: string;
  readonly ParentClubKey?: string;
  readonly ClubKey?: string;
  readonly FirstName: string;
  readonly LastName: string;
  readonly DOB?: string;
  readonly EmailID?: string;
  readonly PhoneNumber?: string;
  readonly Gender?: string;
  readonly MedicalCondition?: string;
  readonly Source?: string;
  readonly EmergencyContactName: string;
  readonly EmergencyNumber: string;
  readonly IsActive?: boolean;
  readonly IsChild?: boolean;
  /** Whether the person is a club member and pays the member price. */
  readonly IsEnable?: boolean;
  readonly SignedUpType: number;
}

/** The signed-in member first, then the children. */
export function sessionParticipants([
  member,
  ...children
]: readonly FamilyMember[]): SessionParticipant[] {
  if (!member) return [];
  return [
    { ...participant(member), ParentKey: '' },
    ...children.map((child) => ({ ...participant(child), Source: child.record.Source ?? '' })),
  ];
}

function participant({ key, record }: FamilyMember): SessionParticipant {
  return {
    Key: key,
    ParentKey: record.ParentKey ?? '',
    ParentClubKey: record.ParentClubKey,
    ClubKey: record.ClubKey,
    FirstName: record.FirstName,
    LastName: record.LastName,
    DOB: record.DOB,
    EmailID: record.EmailID,
    PhoneNumber: record.PhoneNumber,
    Gender: record.Gender,
    MedicalCondition: record.MedicalCondition,
    Source: record.Source,
    EmergencyContactName: record.EmergencyContactName ?? '',
    EmergencyNumber: record.EmergencyNumber ?? '',
    IsActive: record.IsActive,
    IsChild: record.IsChild,
    IsEnable: record.IsEnable,
    SignedUpType: record.SignedUpType ?? 1,
  };
}
