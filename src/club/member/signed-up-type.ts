import type { PersonKind } from './person-record.ts';

/** In the platform's order, which starts at 1. */
const kinds: readonly PersonKind[] = ['member', 'school member', 'holiday-camp member'];

/** The value of `SignedUpType` in the records of such a person. */
export function signedUpType(kind: PersonKind): number {
  return kinds.indexOf(kind) + 1;
}

/** Undefined for an unknown number. */
export function kindFromSignedUpType(type: number | undefined): PersonKind | undefined {
  return kinds[Number(type) - 1];
}
