import type { PersonKind } from './person-record.ts';

/** The platform numbers them from 1. */
const kinds: readonly PersonKind[] = ['member', 'school member', 'holiday-camp member'];

/** What `SignedUpType` says in the records of such a person. */
export function signedUpType(kind: PersonKind): number {
  return kinds.indexOf(kind) + 1;
}

/** No value for a number that the app doesn't know. */
export function kindFromSignedUpType(type: number | undefined): PersonKind | undefined {
  return kinds[Number(type) - 1];
}
