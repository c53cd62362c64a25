import { combineLatest, defer, map, type Observable, switchMap } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import type { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asList } from '../../services/cloud/parse-record.ts';

/** The fields of a record between which its places lie, in the order of their names. */
interface PlaceFields {
  readonly first: string;
  readonly last: string;
}

/**
 * The records at a path without the places that people hold in them: thousands in a big club,
 * megabytes for a phone to wait for. Only one that the club adds meanwhile is read whole.
 */
export function recordsWithoutPlaces<T extends object>(
  firebase: FirebaseService,
  path: string,
  places: PlaceFields,
): Observable<WithKey<T>[]> {
  const around = (key: string): Observable<Record<string, T>> =>
    recordWithoutPlaces<T>(firebase, `${path}/${key}`, places).pipe(
      map((record): Record<string, T> => (record ? { [key]: record } : {})),
    );
  return defer(() => firebase.keys(path)).pipe(
    switchMap((keys) =>
      combineLatest([
        ...keys.map(around),
        firebase.live<Record<string, T>>(path, { after: keys.at(-1) }),
      ]),
    ),
    map((parts) => parts.flatMap((part) => asList<T>(part))),
  );
}

/** One such record; null where there is none. */
export function recordWithoutPlaces<T extends object>(
  firebase: FirebaseService,
  path: string,
  { first, last }: PlaceFields,
): Observable<T | null> {
  return combineLatest([
    firebase.live<T>(path, { before: first }),
    firebase.live<T>(path, { after: last }),
  ]).pipe(map(([start, end]) => (start || end ? ({ ...start, ...end } as T) : null)));
}
