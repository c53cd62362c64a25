import {
  type EnrolmentKeys,
  enrolmentPaths,
  type MemberSession,
} from '../../../src/club/enrolment/enrolment-record.ts';
import { placeOwnerPath } from '../../../src/club/place/place-copies.ts';
import {
  type Session,
  type SessionKeys,
  sessionPath,
} from '../../../src/club/session/session-record.ts';
import type { Json, RecordTree } from '../../database/record-tree.ts';

export function getSession(database: RecordTree, keys: SessionKeys): Session | undefined {
  return (database.read(sessionPath(keys)) ?? undefined) as unknown as Session | undefined;
}

/** Says how the person came to the club, where only their record tells it. */
export function withMemberKind(database: RecordTree, keys: EnrolmentKeys): EnrolmentKeys {
  if (keys.memberClubKey) return keys;
  const kinds = ['school member', 'holiday-camp member'] as const;
  const memberKind = kinds.find(
    (kind) => database.read(placeOwnerPath({ ...keys, memberKind: kind })) !== null,
  );
  return { ...keys, memberKind };
}

/** Somebody's place in a session, as the person's own copy has it. */
export function getPlace(database: RecordTree, keys: EnrolmentKeys): MemberSession | undefined {
  const place = database.read(enrolmentPaths(withMemberKind(database, keys)).member) ?? undefined;
  return place as unknown as MemberSession | undefined;
}

/** Merges the fields into every copy of a place. `within` leads to a node below each copy. */
export function updatePlaceCopies(
  database: RecordTree,
  keys: EnrolmentKeys,
  fields: Readonly<Record<string, Json>>,
  within = '',
): void {
  for (const path of Object.values(enrolmentPaths(withMemberKind(database, keys)))) {
    database.merge(`${path}/${within}`, fields);
  }
}
