import { type PersonKeys, personPath } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { Dues } from '../payment/dues/dues.ts';
import type { PlaceCopyPaths } from '../place/place-copies.ts';
import { type CampSession, campsPath, type HolidayCamp } from './camp-record.ts';

/** What both copies of a place know of its payment. */
interface CampDues extends Dues {
  /** What the basket charges now. */
  AmountToShow?: Amount;
  /** The payments for it, by the keys of their requests. */
  Transaction?: Record<string, object>;
}

/** A person's own copy of their place at a holiday camp, which has most fields of the camp. */
export interface MemberHolidayCamp
  extends Partial<Omit<HolidayCamp, 'Session' | 'Discounts' | 'Member'>>, CampDues {
  /** The camp's key. */
  Key?: string;
  IsActive: boolean;
  Comments?: string;
  CreationDate?: number;
  UpdatedDate?: number;
  Session?: Record<string, MemberCampSession>;
}

/** A session that the person has booked. Its date is written as "5-Aug-2019". */
export interface MemberCampSession extends Partial<CampSession>, Dues {
  CreatedDate?: number;
  UpdatedDate?: number;
}

/** The camp's copy of a place, with the person's own details. */
export interface CampMember extends CampDues {
  Key?: string;
  IsActive?: boolean;
  Session?: Record<string, CampMemberSession>;
}

export interface CampMemberSession extends Pick<Dues, 'AmountPayStatus'> {
  SessionName?: string;
  IsActive?: boolean;
}

export function memberCampsPath(person: PersonKeys, memberKey: string): string {
  return `${personPath(person, memberKey)}/HolidayCamp`;
}

/** Whose place it is, and in which camp. */
interface CampPlaceKeys {
  readonly ParentClubKey: string;
  readonly campKey: string;
  readonly memberKey: string;
}

/**
 * A place in a camp stands twice: under the camp and under the person. A child's lies beside the
 * signed-in member's, whichever club the child belongs to: there everybody looks for it.
 */
export function campPlacePaths(
  { ParentClubKey, campKey, memberKey }: CampPlaceKeys,
  member: PersonKeys,
): PlaceCopyPaths {
  return {
    session: `${campsPath(ParentClubKey)}/${campKey}/Member/${memberKey}`,
    member: `${memberCampsPath(member, memberKey)}/${campKey}`,
  };
}
