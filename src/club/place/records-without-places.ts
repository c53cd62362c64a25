import { combineLatest, defer, map, type Observable, switchMap } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import type { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asList } from '../../services/cloud/parse-record.ts';

/** The first and the last field, in alphabetical order, that contain places. */
interface PlaceFields {
  readonly first: string;
  readonly last: string;
}

/**
 * Reads the records at a path without their places. A big club has thousands of places, which are
 * megabytes for a phone. Only records that the club adds later are read in full.
 */
export function recordsWithoutPlaces<T extends object>(
  firebase: FirebaseService,
  path: string,
  places: PlaceFields,
): Observable<WithKey<T>[]> {
  const withoutPlaces = (key: string): Observable<Record<string, T>> =>
    recordWithoutPlaces<T>(firebase, `${path}/${key}`, places).pipe(
      map((record): Record<string, T> => (record ? { [key]: record } : {})),
    );
  return defer(() => firebase.keys(path)).pipe(
    switchMap((keys) =>
      combineLatest([
        ...keys.map(withoutPlaces),
        firebase.live<Record<string, T>>(path, { after: keys.at(-1) }),
      ]),
    ),
    map((parts) => parts.flatMap((part) => asList<T>(part))),
  );
}

/** Emits null if the record doesn't exist. */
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
