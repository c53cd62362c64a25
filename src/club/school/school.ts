import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, of } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { PlaceReads } from '../place/place-reads.ts';
import { recordsWithoutPlaces } from '../place/records-without-places.ts';
import { schoolSessionPath, schoolSessionsPath } from './school-place-record.ts';
import type { SchoolSession } from './school-session-record.ts';

/** A school where the parent club runs sessions. */
export interface School {
  SchoolName: string;
  City?: string;
  PostCode?: string;
}

@Injectable({ providedIn: 'root' })
export class Schools {
  private readonly firebase = inject(FirebaseService);
  private readonly places = inject(PlaceReads);

  live(parentClubKey: string): Observable<WithKey<School>[]> {
    return this.firebase.getAll(`School/Type2/${parentClubKey}`);
  }

  /** The sessions at all schools, including those that have ended. Their places are left out. */
  sessions(parentClubKey: string): Observable<WithKey<SchoolSession>[]> {
    return recordsWithoutPlaces(this.firebase, schoolSessionsPath(parentClubKey), {
      first: 'Member',
      last: 'Member',
    });
  }

  /** One session with its places. Null if the club has removed it. */
  session(keys: Pick<WithKey<SchoolSession>, 'ParentClubKey' | '$key'>) {
    return this.places.record<SchoolSession>(schoolSessionPath(keys), [
      'IsActive',
      'AmountPayStatus',
    ]);
  }

  /** Leaves out those that the club has removed. */
  withPlaces(sessions: readonly WithKey<SchoolSession>[]): Observable<WithKey<SchoolSession>[]> {
    if (!sessions.length) return of([]);
    return combineLatest(sessions.map((session) => this.session(session))).pipe(
      map((records) =>
        records.flatMap((record, index) =>
          record ? { ...record, $key: sessions[index]!.$key } : [],
        ),
      ),
    );
  }
}
