import { personPath, type PersonKeys } from '../member/person-record.ts';

/** A person's place at a holiday camp. */
export interface MemberHolidayCamp {
  IsActive: boolean;
  AmountPayStatus: 'Due' | 'Pending Verification' | 'Paid' | '';
}

export function memberCampsPath(person: PersonKeys, memberKey: string): string {
  return `${personPath(person, memberKey)}/HolidayCamp`;
}
