/*
 * Streams a coach's notes about one member at a venue. The database selects by member, then the
 * phone drops notes whose `IsActive` isn't exactly true and reverses the rest.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type CoachNote, notesPath } from './coach-note.ts';

@Injectable({ providedIn: 'root' })
export class CoachNotes {
  private readonly firebase = inject(FirebaseService);

  /** Active notes, the newest first. */
  about(
    memberKey: string,
    parentClubKey: string,
    clubKey: string,
  ): Observable<WithKey<CoachNote>[]> {
    // The query is already spent on `MemberKey`, so `IsActive` is checked after loading.
    const query = { orderByChild: 'MemberKey', equalTo: memberKey };
    return this.firebase
      .getAllWithQuery<CoachNote>(notesPath(parentClubKey, clubKey), query)
      .pipe(map((notes) => notes.filter(({ IsActive }) => IsActive === true).reverse()));
  }
}
