import type { Dues } from '../payment/dues.ts';
import { personPath, type PersonKeys } from '../member/person-record.ts';

/** A person's place at a holiday camp. */
export interface MemberHolidayCamp extends Dues {
  IsActive: boolean;
  CampName?: string;
  /** "YYYY-MM-DD", like `EndDate`. */
  StartDate?: string;
  EndDate?: string;
  VenueName?: string;
  VenueAddress?: string;
  VenuePostCode?: string;
  /** The requests to pay for it. */
  Transaction?: Record<string, object>;
  Session?: Record<string, CampSession>;
}

/** One day or half-day of the camp that the person has booked. */
export interface CampSession {
  IsActive?: boolean;
}

export function memberCampsPath(person: PersonKeys, memberKey: string): string {
  return `${personPath(person, memberKey)}/HolidayCamp`;
}
