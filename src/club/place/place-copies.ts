import type { Merge } from '../../services/cloud/merge.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import { type PersonKeys, type PersonKind, personPath } from '../member/person-record.ts';
import type { PlaceLocation } from './places-at-own-venue.ts';

/**
 * Each place is stored in up to three copies: with the session, with its coach and with the member.
 * When a place is booked, the first two are identical.
 */
export const placeCopies = ['session', 'coach', 'member'] as const;
export type PlaceCopy = (typeof placeCopies)[number];

/** Places in holiday camps have no coach's copy. */
export type PlaceCopyPaths = Readonly<
  Record<Exclude<PlaceCopy, 'coach'>, string> & { coach?: string }
>;

export interface PlaceOwnerKeys {
  readonly ParentClubKey: string;
  readonly memberKey: string;
  /** Where the person's copy is stored. The session can be at another venue. */
  readonly memberClubKey: string;
  /** "member" if missing. */
  readonly memberKind?: PersonKind;
}

/**
 * Whose place it is, and where their copy is stored. Most children's records are beside the
 * signed-in member's. The kind is always the same as that of `member`.
 */
export function placeOwnerKeys(
  { MemberKey, MemberClubKey }: { readonly MemberKey: string } & PlaceLocation,
  member: PersonKeys,
): PlaceOwnerKeys {
  return {
    ParentClubKey: member.parentClubKey,
    memberKey: MemberKey,
    memberClubKey: MemberClubKey ?? member.clubKey,
    memberKind: member.kind,
  };
}

/** Path of the person's own record, in which the member's copy is stored. */
export function placeOwnerPath(keys: PlaceOwnerKeys): string {
  const { ParentClubKey, memberClubKey, memberKey, memberKind = 'member' } = keys;
  return personPath({
    kind: memberKind,
    parentClubKey: ParentClubKey,
    clubKey: memberClubKey,
    memberKey,
  });
}

/** Paths of a child node in each copy, such as `WeeklySession/<date>`. */
export function pathsWithin(paths: PlaceCopyPaths, within: string): PlaceCopyPaths {
  const { session, coach, member } = paths;
  return {
    session: `${session}/${within}`,
    ...(coach && ({ coach: `${coach}/${within}` } satisfies Partial<PlaceCopyPaths>)),
    member: `${member}/${within}`,
  };
}

/** The fields to write to each copy. */
type PlaceChange = Readonly<Partial<Record<PlaceCopy, object>>>;

/**
 * Updates only the copies in `change`, and leaves out fields without a value. `within` is the path
 * of a child node in each copy, such as `MonthlySession/Mar-2025`.
 */
export function mergesForCopies(paths: PlaceCopyPaths, change: PlaceChange, within = ''): Merge[] {
  const nodes = pathsWithin(paths, within);
  const copies = Object.entries(change) as [PlaceCopy, object][];
  return copies.flatMap(([copy, fields]) => {
    const path = nodes[copy];
    return path ? { path, fields: withoutNullish(fields) } : [];
  });
}

/** Writes the same fields to all copies. */
export function mergesForAllCopies(paths: PlaceCopyPaths, fields: object, within = ''): Merge[] {
  return mergesForCopies(paths, { session: fields, coach: fields, member: fields }, within);
}
