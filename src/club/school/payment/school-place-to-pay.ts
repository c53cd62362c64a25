import { withDetail } from '../../../services/texts/joined-texts.ts';
import { fullName } from '../../member/full-name.ts';
import { notDueReason, type Payable } from '../../payment/check/payable.ts';
import type { PlaceCopyPaths } from '../../place/place-copies.ts';
import { type MemberSchoolSession, schoolCopyPaths } from '../school-place-record.ts';

/** A place in a school session that is about to be paid. */
export interface SchoolPlaceToPay extends MemberSchoolSession, PlaceKeys {
  /** The session's key. */
  readonly $key: string;
  /** A child's parent. Empty for the signed-in member. */
  readonly ParentMemberKey: string;
  readonly MemberName: string;
}

/** Whose place it is. */
interface PlaceKeys {
  readonly MemberKey: string;
  /** Empty for school members. */
  readonly MemberClubKey: string;
  readonly IsSchoolMember: boolean;
}

/**
 * The member's copy of the place, as the payment page gets it. Only the home screen adds whose
 * place it is.
 */
export type OpenedSchoolPlace = MemberSchoolSession &
  Partial<Omit<SchoolPlaceToPay, keyof MemberSchoolSession>> & { readonly Key?: string };

/** The person whose place is paid. The home screen only passes the name. */
export interface PersonPaidFor {
  readonly FirstName?: string;
  readonly LastName?: string;
  readonly Key?: string;
  readonly ClubKey?: string;
  readonly ParentKey?: string;
  readonly IsSchoolMember?: boolean;
}

/** Undefined if the person or the session isn't known. */
export function schoolPlaceToPay(
  place: OpenedSchoolPlace | undefined,
  person: PersonPaidFor = {},
): SchoolPlaceToPay | undefined {
  const $key = place?.Key || place?.$key;
  const MemberKey = place?.MemberKey || person.Key;
  if (!place || !$key || !MemberKey) return undefined;
  return {
    ...place,
    $key,
    MemberKey,
    MemberClubKey: place.MemberClubKey ?? person.ClubKey ?? '',
    ParentMemberKey: place.ParentMemberKey ?? person.ParentKey ?? '',
    IsSchoolMember: place.IsSchoolMember ?? person.IsSchoolMember ?? false,
    MemberName: place.MemberName ?? fullName(person),
  };
}

type Keys = Pick<SchoolPlaceToPay, 'ParentClubKey' | 'CoachKey' | '$key'> & PlaceKeys;

export function copiesToPay(place: Keys): PlaceCopyPaths {
  return schoolCopyPaths(place, {
    ParentClubKey: place.ParentClubKey,
    memberKey: place.MemberKey,
    memberClubKey: place.MemberClubKey,
    memberKind: place.IsSchoolMember ? 'school member' : 'member',
  });
}

/** `fee` is the price that the member sees. */
export function schoolPayable(place: SchoolPlaceToPay, fee = place.SessionFee): Payable {
  return {
    path: copiesToPay(place).member,
    name: withDetail(place.SessionName, place.MemberName),
    notPayableReason: notDueReason,
    price: { shown: fee, current: ({ SessionFee }: MemberSchoolSession) => SessionFee },
  };
}
