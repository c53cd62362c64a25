import type { FamilyMember } from '../member/family.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { campParticipants, paysAsMember } from './booking/camp-participant.ts';
import { campSessions } from './camp-sessions.ts';
import type { MemberCampSession, MemberHolidayCamp } from './member-camp.ts';

/** A place at a camp, as the home screen or the basket passes it to other pages. */
export interface BookedCamp extends Omit<MemberHolidayCamp, 'Session'> {
  /** The camp's key. */
  readonly $key: string;
  readonly MemberKey: string;
  /** The same as `MemberKey`. Only the home screen sets it. */
  readonly key?: string;
  readonly UserName: string;
  readonly Session?: Readonly<Record<string, MemberCampSession>> | readonly BookedCampSession[];
}

export interface BookedCampSession extends MemberCampSession {
  readonly Key: string;
}

/** "paid" includes sessions whose payment is pending. Cancelled sessions are left out. */
export function bookedSessions(
  place: Pick<BookedCamp, 'Session'>,
  which: 'due' | 'paid',
): BookedCampSession[] {
  return campSessions(place).filter(
    ({ AmountPayStatus }) => (AmountPayStatus === 'Due') === (which === 'due'),
  );
}

/**
 * Whether someone in the family pays the member price. Until the family has loaded, this depends
 * on the signed-in member.
 */
export function isChargedAsMember(
  ownerKey: string,
  member: PersonKeys,
  family: readonly FamilyMember[],
): boolean {
  const owner = campParticipants(family, member).find(({ Key }) => Key === ownerKey);
  return owner ? paysAsMember(owner) : member.kind === 'member';
}
