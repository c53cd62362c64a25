/*
 * Finds the people whom the signed-in member can enrol, as a live list of enrollees. The member is
 * read when `live` is called, so its observable stays with that member's family.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { Family } from '../../member/family.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { enrollees, type Enrollee } from './enrollee.ts';

/** The signed-in member and the children, who can take places in sessions. */
@Injectable({ providedIn: 'root' })
export class FamilyEnrollees {
  private readonly family = inject(Family);
  private readonly member = inject(SignedInMember);

  live(): Observable<Enrollee[]> {
    const member = this.member.person();
    return member ? this.family.atVenue(member).pipe(map(enrollees)) : of([]);
  }
}
