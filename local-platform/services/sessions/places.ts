import {
  enrolmentPaths,
  type EnrolmentKeys,
  type MemberSession,
} from '../../../src/club/enrolment/enrolment-record.ts';
import { holderPath } from '../../../src/club/place/place-copies.ts';
import {
  sessionPath,
  type Session,
  type SessionKeys,
} from '../../../src/club/session/session-record.ts';
import type { Json, RecordTree } from '../../database/record-tree.ts';

export function sessionAt(database: RecordTree, keys: SessionKeys): Session | undefined {
  return (database.read(sessionPath(keys)) ?? undefined) as unknown as Session | undefined;
}

/** Says how the person came to the club, where only their record tells it. */
export function holderIn(database: RecordTree, keys: EnrolmentKeys): EnrolmentKeys {
  if (keys.memberClubKey) return keys;
  const kinds = ['school member', 'holiday-camp member'] as const;
  const memberKind = kinds.find(
    (kind) => database.read(holderPath({ ...keys, memberKind: kind })) !== null,
  );
  return { ...keys, memberKind };
}

/** Somebody's place in a session, as the person's own copy has it. */
export function placeAt(database: RecordTree, keys: EnrolmentKeys): MemberSession | undefined {
  const place = database.read(enrolmentPaths(holderIn(database, keys)).member) ?? undefined;
  return place as unknown as MemberSession | undefined;
}

/** Merges the fields into every copy of a place. `within` leads to a node below each copy. */
export function changePlace(
  database: RecordTree,
  keys: EnrolmentKeys,
  fields: Readonly<Record<string, Json>>,
  within = '',
): void {
  for (const path of Object.values(enrolmentPaths(holderIn(database, keys)))) {
    database.merge(`${path}/${within}`, fields);
  }
}
