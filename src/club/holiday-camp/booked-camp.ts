import type { FamilyMember } from '../member/family.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { campParticipants, paysAsMember } from './booking/camp-participant.ts';
import { campSessions } from './camp-sessions.ts';
import type { MemberCampSession, MemberHolidayCamp } from './member-camp.ts';

/** A place at a camp as the home screen or the basket hands it on. */
export interface BookedCamp extends Omit<MemberHolidayCamp, 'Session'> {
  /** The camp's key. */
  readonly $key: string;
  readonly MemberKey: string;
  /** Like `MemberKey`, but only from the home screen. */
  readonly key?: string;
  readonly UserName: string;
  readonly Session?: Readonly<Record<string, MemberCampSession>> | readonly BookedCampSession[];
}

export interface BookedCampSession extends MemberCampSession {
  readonly Key: string;
}

/** What is still to be paid of a place, or all the rest of it. Sessions given up are in neither. */
export function bookedSessions(
  place: Pick<BookedCamp, 'Session'>,
  which: 'due' | 'paid',
): BookedCampSession[] {
  return campSessions(place).filter(
    ({ AmountPayStatus }) => (AmountPayStatus === 'Due') === (which === 'due'),
  );
}

/** Whether somebody of the family pays the member price. As long as nobody knows, a member does. */
export function isChargedAsMember(
  holderKey: string,
  member: PersonKeys,
  family: readonly FamilyMember[],
): boolean {
  const holder = campParticipants(family, member).find(({ Key }) => Key === holderKey);
  return holder ? paysAsMember(holder) : member.kind === 'member';
}
