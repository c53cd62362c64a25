import type { Amount } from '../money/money.ts';
import type { PaymentFields } from '../payment/amounts/payment-fields.ts';
import { type PlaceCopyPaths, type PlaceOwnerKeys, placeOwnerPath } from '../place/place-copies.ts';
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

/** Places in camps have two copies: one with the camp, one with the member. */
export function campPlacePaths(campKey: string, owner: PlaceOwnerKeys): PlaceCopyPaths {
  return {
    session: `${campsPath(owner.ParentClubKey)}/${campKey}/Member/${owner.memberKey}`,
    member: `${placeOwnerPath(owner)}/HolidayCamp/${campKey}`,
  };
}
