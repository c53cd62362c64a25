import type { Person, PersonKind } from '../member/person-record.ts';

/** What the booking rules need to know about the signed-in person. */
export interface Booker {
  /** Books at members' prices. */
  readonly isMember: boolean;
  /** The club doesn't let this person book. */
  readonly isBlocked: boolean;
  readonly isGold: boolean;
  readonly isCoach: boolean;
  /** Others can't be chosen as the person who books. */
  readonly isActiveAdult: boolean;
}

/** A person's record, with the fields that administrators set for court booking. */
export interface BookerRecord extends Pick<Person, 'IsEnable' | 'IsActive' | 'IsChild'> {
  AllowCourtBooking?: number | string | boolean;
  IsGoldMember?: number | string | boolean;
  IsCoach?: number | string | boolean;
}

/** Uses how the person signed up if their record is missing or hasn't loaded yet. */
export function bookerOf(kind: PersonKind, record?: BookerRecord | null): Booker {
  const allowed: readonly unknown[] = [undefined, 1, '1', true];
  return {
    isMember: record ? record.IsEnable === true : kind === 'member',
    isBlocked: !allowed.includes(record?.AllowCourtBooking),
    isGold: Number(record?.IsGoldMember) === 1,
    isCoach: Number(record?.IsCoach) === 1,
    isActiveAdult: record ? isActiveAdult(record) : kind === 'member',
  };
}

export function isActiveAdult({ IsActive, IsChild }: Pick<Person, 'IsActive' | 'IsChild'>) {
  return IsActive === true && IsChild === false;
}

/** Shown to non-members if the club lets only members book. */
export const MEMBERS_ONLY = "Non-members aren't allowed to book";

export const ADULTS_ONLY = 'Only adult club members can book here. Please contact the club.';

/**
 * Why the club's rule for non-members stops this person, or undefined. They learn it before they
 * hold a slot.
 */
export function membersOnlyReason(
  booker: Booker | undefined,
  setup: { readonly IsAllowNonMember?: boolean } | undefined,
): string | undefined {
  return booker?.isMember || setup?.IsAllowNonMember === true ? undefined : MEMBERS_ONLY;
}

/**
 * Like `membersOnlyReason`, for bookings that also need an adult of the club, because the next page
 * lists who takes part. Until their record has loaded, people count as adults.
 */
export function notAllowedReason(
  booker: Booker | undefined,
  setup: { readonly IsAllowNonMember?: boolean } | undefined,
): string | undefined {
  return (
    membersOnlyReason(booker, setup) ?? (booker?.isActiveAdult === false ? ADULTS_ONLY : undefined)
  );
}

export const BLOCKED = 'You have been blocked. Please contact your club.';
