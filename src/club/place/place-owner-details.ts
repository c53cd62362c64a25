import { fullName } from '../member/full-name.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { PlaceOwner } from './family-places.ts';
import type { PlaceLocation } from './places-at-own-venue.ts';

/** Whose place it is, for the pages about school sessions and holiday camps. */
export interface PlaceOwnerDetails {
  readonly UserName: string;
  /** A child's parent. Empty for the signed-in member. */
  readonly ParentMemberKey: string;
  /** Where the person's copy of the place is stored. Mostly the signed-in member's club. */
  readonly MemberClubKey: string;
  readonly MemberParentClubKey: string;
  readonly IsSchoolMember: boolean;
}

export function placeOwnerDetails(
  member: SignedInPerson,
  owner: PlaceOwner & PlaceLocation,
): PlaceOwnerDetails {
  const isOwn = owner.key === member.memberKey;
  return {
    UserName: isOwn ? member.name : fullName(owner),
    ParentMemberKey: isOwn ? '' : member.memberKey,
    MemberClubKey: owner.MemberClubKey ?? member.clubKey,
    MemberParentClubKey: member.parentClubKey,
    IsSchoolMember: member.kind === 'school member',
  };
}
