import type { Merge } from '../../services/cloud/merge.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import { type PersonKind, personPath } from '../member/person-record.ts';

/**
 * Somebody's place stands up to three times: under what they take part in, under its coach and under
 * the person. The first two are equal when the place is taken.
 */
export const placeCopies = ['session', 'coach', 'member'] as const;
export type PlaceCopy = (typeof placeCopies)[number];

/** Where the copies of one place lie. A holiday camp's coaches have none. */
export type PlaceCopyPaths = Readonly<
  Record<Exclude<PlaceCopy, 'coach'>, string> & { coach?: string }
>;

/** Who has a place. */
export interface PlaceOwnerKeys {
  readonly ParentClubKey: string;
  readonly memberKey: string;
  /** The club that the person belongs to, which may not be the one that offers the place. */
  readonly memberClubKey: string;
  /** How the person came to the club, if not as a member of a venue. */
  readonly memberKind?: PersonKind;
}

/** The person's own record. */
export function placeOwnerPath(keys: PlaceOwnerKeys): string {
  const { ParentClubKey, memberClubKey, memberKey, memberKind = 'member' } = keys;
  return personPath({
    kind: memberKind,
    parentClubKey: ParentClubKey,
    clubKey: memberClubKey,
    memberKey,
  });
}

/** Where a node lies below each copy, such as `WeeklySession/<date>`. */
export function pathsWithin(paths: PlaceCopyPaths, within: string): PlaceCopyPaths {
  const { session, coach, member } = paths;
  return {
    session: `${session}/${within}`,
    ...(coach && { coach: `${coach}/${within}` }),
    member: `${member}/${within}`,
  };
}

/** Fields for the copies of a place, by copy. */
type PlaceChange = Readonly<Partial<Record<PlaceCopy, object>>>;

/**
 * Changes the copies that are named. Fields without a value are left out. `within` leads to a node
 * below each copy, such as `MonthlySession/Mar-2025`.
 */
export function mergesForCopies(paths: PlaceCopyPaths, change: PlaceChange, within = ''): Merge[] {
  const nodes = pathsWithin(paths, within);
  const copies = Object.entries(change) as [PlaceCopy, object][];
  return copies.flatMap(([copy, fields]) => {
    const path = nodes[copy];
    return path ? { path, fields: withoutNullish(fields) } : [];
  });
}

/** Changes all copies alike. */
export function mergesForAllCopies(paths: PlaceCopyPaths, fields: object, within = ''): Merge[] {
  return mergesForCopies(paths, { session: fields, coach: fields, member: fields }, within);
}
