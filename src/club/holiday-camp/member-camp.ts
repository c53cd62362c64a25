import { type PersonKeys, personPath } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { PaymentFields } from '../payment/amounts/payment-fields.ts';
import type { PlaceCopyPaths } from '../place/place-copies.ts';
import { type CampSession, campsPath, type HolidayCamp } from './camp-record.ts';

/** Payment fields of both copies of a place. */
interface CampDues extends PaymentFields {
  /** The amount in the basket, before discounts. */
  AmountToShow?: Amount;
  /** Payments by the key of their request. */
  Transaction?: Record<string, object>;
}

/** The member's own copy of a place in a camp. It has most of the camp's fields. */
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

/** A booked session. Its date looks like this: "5-Aug-2019". */
export interface MemberCampSession extends Partial<CampSession>, PaymentFields {
  CreatedDate?: number;
  UpdatedDate?: number;
}

/** The camp's copy of a place. */
export interface CampMember extends CampDues {
  Key?: string;
  IsActive?: boolean;
  Session?: Record<string, CampMemberSession>;
}

export interface CampMemberSession extends Pick<PaymentFields, 'AmountPayStatus'> {
  SessionName?: string;
  IsActive?: boolean;
}

export function memberCampsPath(person: PersonKeys, memberKey: string): string {
  return `${personPath(person, memberKey)}/HolidayCamp`;
}

interface CampPlaceKeys {
  readonly ParentClubKey: string;
  readonly campKey: string;
  readonly memberKey: string;
}

/**
 * Places in camps have two copies: one with the camp, one with the member. A child's copy is always
 * stored beside the signed-in member's, even if the child belongs to another club.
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
