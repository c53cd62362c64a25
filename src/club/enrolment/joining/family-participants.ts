/*
 * Finds the people who can take part in a session, as a live list of session participants. The
 * member is read once per `live` call; with nobody signed in, the list is empty and completes.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { Family } from '../../member/family.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { type SessionParticipant, sessionParticipants } from './session-participant.ts';

/** The signed-in member and the children, who can take places in sessions. */
@Injectable({ providedIn: 'root' })
export class FamilyParticipants {
  private readonly family = inject(Family);
  private readonly member = inject(SignedInMember);

  live(): Observable<SessionParticipant[]> {
    const member = this.member.person();
    return member ? this.family.atVenue(member).pipe(map(sessionParticipants)) : of([]);
  }
}
