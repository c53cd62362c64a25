import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import type { FamilyMember } from '../family.ts';
import type { Person, PersonKeys } from '../person-record.ts';
import { familyCopyPath } from './child-record.ts';

interface WithOwnRecord extends FamilyMember {
  readonly ownRecord?: Person | null;
}

/**
 * Prices depend on the copy of a child in the parent's record. If a membership has made the child a
 * club member only in the child's own record, the family pays too much.
 */
@Injectable({ providedIn: 'root' })
export class ClubMemberCopies {
  private readonly firebase = inject(FirebaseService);
  private readonly corrected = new Set<string>();

  /** Tries only once for each child. A failure is only logged. */
  correct(parent: PersonKeys, family: readonly WithOwnRecord[]): void {
    // School and holiday-camp members never pay the member price.
    if (parent.kind !== 'member') return;
    const merges = family
      .filter(({ record, ownRecord }) => ownRecord?.IsEnable === true && record.IsEnable !== true)
      .map(({ key }) => ({ path: familyCopyPath(parent, key), fields: { IsEnable: true } }))
      .filter(({ path }) => !this.corrected.has(path));
    if (!merges.length) return;
    for (const { path } of merges) this.corrected.add(path);
    this.firebase.updateIfOnline(merges).catch((error: unknown) => {
      console.error("A child's club membership wasn't copied to the parent's record", error);
    });
  }
}
