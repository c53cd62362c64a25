import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { recordsWithoutPlaces, recordWithoutPlaces } from '../place/records-without-places.ts';
import {
  type Coach,
  type CoachContact,
  coachesPath,
  type CoachSummary,
  withPicture,
} from './coach-record.ts';

/** These fields contain everyone whom a coach teaches. */
const placeFields = { first: 'SchoolSession', last: 'Session' };

@Injectable({ providedIn: 'root' })
export class Coaches {
  private readonly firebase = inject(FirebaseService);

  /** Active coaches with at least one venue. Those without a picture get the default one. */
  team(parentClubKey: string): Observable<WithKey<Coach>[]> {
    return recordsWithoutPlaces<Coach>(this.firebase, coachesPath(parentClubKey), placeFields).pipe(
      map((coaches) =>
        coaches
          .filter(({ IsActive, Club }) => IsActive === true && Object.keys(Club ?? {}).length > 0)
          .map((coach) => withPicture(parseRecord(coach, { Title: asText, Gender: asText }))),
      ),
    );
  }

  /** Null if there is no coach with this key. */
  one(parentClubKey: string, coachKey: string): Observable<Coach | null> {
    const path = `${coachesPath(parentClubKey)}/${coachKey}`;
    return recordWithoutPlaces(this.firebase, path, placeFields);
  }

  /** Undefined if there is no coach with this key. */
  contact(parentClubKey: string, coachKey: string): Observable<CoachContact | undefined> {
    return this.fields(parentClubKey, coachKey, ['FirstName', 'LastName', 'EmailID']).pipe(
      map(({ FirstName, LastName, EmailID }) =>
        FirstName === undefined ? undefined : { FirstName, LastName: LastName ?? '', EmailID },
      ),
    );
  }

  /** Undefined if there is no active coach with this key. */
  summary(parentClubKey: string, coachKey: string): Observable<WithKey<CoachSummary> | undefined> {
    return this.fields(parentClubKey, coachKey, ['FirstName', 'ProfileImageUrl', 'IsActive']).pipe(
      map(({ FirstName = '', ProfileImageUrl, IsActive }) =>
        IsActive === true ? { $key: coachKey, FirstName, ProfileImageUrl } : undefined,
      ),
    );
  }

  /** Reads only these fields. The whole record also contains everyone whom the coach teaches. */
  private fields<Field extends keyof Coach>(
    parentClubKey: string,
    coachKey: string,
    names: readonly Field[],
  ): Observable<Partial<Pick<Coach, Field>>> {
    const coachPath = `${coachesPath(parentClubKey)}/${coachKey}`;
    return combineLatest(
      names.map((name) => this.firebase.live<Coach[Field]>(`${coachPath}/${name}`)),
    ).pipe(
      map((values) => {
        const known = names.map((name, index) => [name, values[index] ?? undefined]);
        return Object.fromEntries(known) as Partial<Pick<Coach, Field>>;
      }),
    );
  }
}
