import { filledFields } from '../../services/cloud/filled-fields.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { type SchoolPlaceKeys, schoolPlacePath } from '../school/school-place-record.ts';
import { enrolmentPath, type EnrolmentCopy, type EnrolmentKeys } from './enrolment-record.ts';

/** Somebody's place in a session of a venue, or in one of a school. */
export type PlaceKeys = EnrolmentKeys | SchoolPlaceKeys;

/** Fields for the copies of an enrolment, by copy. */
export type EnrolmentChange = Readonly<Partial<Record<EnrolmentCopy, object>>>;

/**
 * Changes the copies that are named. Fields without a value are left out. `within` leads to a node
 * below each copy, such as `MonthlySession/Mar-2025`.
 */
export function mergesForCopies(keys: PlaceKeys, change: EnrolmentChange, within = ''): Merge[] {
  const copies = Object.entries(change) as [EnrolmentCopy, object][];
  return copies.map(([copy, fields]) => ({
    path: `${copyPath(copy, keys)}/${within}`,
    fields: filledFields(fields),
  }));
}

/** Changes all copies alike. */
export function mergesForAllCopies(keys: PlaceKeys, fields: object, within = ''): Merge[] {
  return mergesForCopies(keys, { session: fields, coach: fields, member: fields }, within);
}

function copyPath(copy: EnrolmentCopy, keys: PlaceKeys): string {
  return 'schoolSessionKey' in keys ? schoolPlacePath(copy, keys) : enrolmentPath(copy, keys);
}
