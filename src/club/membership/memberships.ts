import { inject, Injectable } from '@angular/core';
import { EMPTY, forkJoin, map, type Observable, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { FamilyMember } from '../member/family.ts';
import type { PersonKeys } from '../member/person-record.ts';
import {
  assignedMembershipsPath,
  type HeldMembership,
  type MembershipAssigned,
} from './membership-record.ts';
import { type MembershipSetup, membershipSetupPath } from './membership-setup.ts';

export interface FamilyMemberships {
  /** The active ones, sorted by the members' keys. */
  readonly held: readonly HeldMembership[];
  readonly setup: MembershipSetup;
}

@Injectable({ providedIn: 'root' })
export class Memberships {
  private readonly firebase = inject(FirebaseService);

  /** What a family holds and its venue sells, read once. Who has no venue has no memberships. */
  ofFamily(person: PersonKeys, family: readonly FamilyMember[]): Observable<FamilyMemberships> {
    if (person.kind !== 'member' || !person.clubKey) return EMPTY;
    const memberKeys = family.map(({ key }) => key).sort();
    return forkJoin({
      held: forkJoin(memberKeys.map((memberKey) => this.active(person, memberKey))).pipe(
        map((ofEach) => ofEach.flat()),
      ),
      setup: this.firebase.live<MembershipSetup>(membershipSetupPath(person)).pipe(
        take(1),
        map((setup) => setup ?? {}),
      ),
    });
  }

  private active(person: PersonKeys, MemberKey: string): Observable<HeldMembership[]> {
    return this.firebase
      .getAll<MembershipAssigned>(assignedMembershipsPath(person, MemberKey))
      .pipe(
        take(1),
        map((records) =>
          records
            .filter(({ IsActive }) => IsActive === true)
            .map(({ $key, ...membership }) => ({ ...membership, MemberKey, Key: $key })),
        ),
      );
  }
}
