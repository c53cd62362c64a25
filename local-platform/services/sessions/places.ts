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
  return database.read<Session>(sessionPath(keys)) ?? undefined;
}

/** Members without a venue are school or camp members. Only their record shows which. */
export function withMemberKind(database: RecordTree, keys: EnrolmentKeys): EnrolmentKeys {
  if (keys.memberClubKey) return keys;
  const kinds = ['school member', 'holiday-camp member'] as const;
  const memberKind = kinds.find(
    (kind) => database.read(placeOwnerPath({ ...keys, memberKind: kind })) !== null,
  );
  return { ...keys, memberKind };
}

/** Reads the member's copy of a place. */
export function getPlace(database: RecordTree, keys: EnrolmentKeys): MemberSession | undefined {
  const { member } = enrolmentPaths(withMemberKind(database, keys));
  return database.read<MemberSession>(member) ?? undefined;
}

/** `within` is the path of a node inside each copy. */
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
