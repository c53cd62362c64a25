import { asRecords } from '../../services/cloud/parse-record.ts';
import type { ParentClub, RegistrationType } from '../parent-club/parent-club.ts';
import type { PersonKind } from './person-record.ts';

/** What a person can join the club as. */
export type MemberType = RegistrationType['Value'];

/** The kind decides where the records of a type are stored. */
export const kindByMemberType: Readonly<Record<MemberType, PersonKind>> = {
  Club: 'member',
  Nonmember: 'member',
  School: 'school member',
  'Holiday Camp': 'holiday-camp member',
};

export function isMemberType(type: string): type is MemberType {
  return Object.hasOwn(kindByMemberType, type);
}

/** Options for a select field. */
export function offeredTypes(club: ParentClub | null): { value: MemberType; label: string }[] {
  return Object.values(asRecords<RegistrationType>(club?.RegistrationTypes))
    .filter(({ IsShow }) => IsShow === true)
    .map(({ Value, Label }) => ({ value: Value, label: Label }));
}
