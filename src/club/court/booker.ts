import type { Person, PersonKind } from '../member/person-record.ts';

/** What the booking rules want to know of the signed-in person. */
export interface Booker {
  /** Books at members' prices. */
  readonly isMember: boolean;
  /** The club doesn't let this person book. */
  readonly isBlocked: boolean;
  readonly isGold: boolean;
  readonly isCoach: boolean;
}

/** A person's record with what the club's administrators note for the courts. */
export interface BookerRecord extends Pick<Person, 'IsEnable'> {
  AllowCourtBooking?: number | string | boolean;
  IsGoldMember?: number | string | boolean;
  IsCoach?: number | string | boolean;
}

/** Who has no record, or none that has arrived yet, counts as what they signed up as. */
export function bookerOf(kind: PersonKind, record?: BookerRecord | null): Booker {
  const allowed: readonly unknown[] = [undefined, 1, '1', true];
  return {
    isMember: record ? record.IsEnable === true : kind === 'member',
    isBlocked: !allowed.includes(record?.AllowCourtBooking),
    isGold: Number(record?.IsGoldMember) === 1,
    isCoach: Number(record?.IsCoach) === 1,
  };
}

/** Of somebody who isn't a member, where the club lets only members book. The platform's own text. */
export const MEMBERS_ONLY = 'Non members not allowed to book  ';

export const BLOCKED = 'You have been blocked. Please contact your club.';
