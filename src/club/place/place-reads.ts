import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  defer,
  distinctUntilChanged,
  map,
  type Observable,
  of,
  shareReplay,
  startWith,
  switchMap,
  take,
} from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import { Family } from '../member/family.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { recordWithoutPlaces } from './records-without-places.ts';

interface WithPlaces {
  /** Places by the person's key. */
  readonly Member?: Places;
}

type Places = Readonly<Record<string, object>>;
type PlaceIn<Offered extends WithPlaces> = NonNullable<Offered['Member']>[string];

/**
 * Reads places without what only concerns their owners. A place contains the person's email address,
 * medical conditions and emergency contacts. Those of other families stay in the database.
 */
@Injectable({ providedIn: 'root' })
export class PlaceReads {
  private readonly family = inject(Family);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember);

  /**
   * Something to book, with its places. Null if there is no record at the path. The `Member` map
   * has the family's own places in full, and all others with only the `counted` fields.
   */
  record<Offered extends WithPlaces>(
    path: string,
    counted: readonly (keyof PlaceIn<Offered> & string)[],
  ): Observable<Offered | null> {
    const places = `${path}/Member`;
    return combineLatest([
      recordWithoutPlaces<Offered>(this.firebase, path, { first: 'Member', last: 'Member' }),
      this.everyone(places, counted),
      this.ownFamily(places),
    ]).pipe(
      map(([record, everyone, own]) => {
        const Member = asRecords({ ...everyone, ...own });
        const all = {
          ...record,
          ...(Object.keys(Member).length && ({ Member } satisfies WithPlaces)),
        };
        return Object.keys(all).length ? (all as Offered) : null;
      }),
    );
  }

  /** The places at the path, by the person's key, with only these fields. */
  everyone<Place extends object>(
    path: string,
    fields: readonly (keyof Place & string)[],
  ): Observable<Readonly<Record<string, Place>>> {
    return defer(() => this.firebase.keys(path)).pipe(
      switchMap((keys) => {
        const known = keys.map((key) => this.fieldsOf(path, key, fields));
        const places = together(known).pipe(shareReplay({ bufferSize: 1, refCount: true }));
        // These reads wait, because Firebase 13.5 needs twice as long for all at once.
        const added = places.pipe(
          take(1),
          switchMap(() => this.addedBetween(path, keys)),
          startWith({}),
        );
        return together([places, added]);
      }),
      map((places) => asRecords<Place>(places)),
    );
  }

  /**
   * Finds new places: their keys are between or after the known ones. They arrive with all their
   * fields, because the database can't leave any out.
   */
  private addedBetween(path: string, keys: readonly string[]): Observable<Places> {
    return together(
      [undefined, ...keys].map((after, index) =>
        this.firebase.live<Places>(path, { after, before: keys[index] }),
      ),
    );
  }

  private fieldsOf(path: string, key: string, fields: readonly string[]): Observable<Places> {
    return combineLatest(fields.map((field) => this.firebase.live(`${path}/${key}/${field}`))).pipe(
      map((values) => {
        const place = fields.map((field, index) => [field, values[index]] as const);
        const found = withoutNullish(Object.fromEntries(place));
        return Object.keys(found).length ? { [key]: found } : {};
      }),
    );
  }

  /** Null for those who have no place. */
  private ownFamily(path: string): Observable<Record<string, object | null>> {
    const member = this.member.person();
    if (!member) return of({});
    return this.family.person(member).pipe(
      map((record) => [member.memberKey, ...Object.keys(asRecords(record?.FamilyMember))]),
      distinctUntilChanged((before, now) => before.join() === now.join()),
      switchMap((keys) =>
        combineLatest(
          Object.fromEntries(
            keys.map((key) => [key, this.firebase.live<object>(`${path}/${key}`)]),
          ),
        ),
      ),
    );
  }
}

function together(reads: readonly Observable<Places | null>[]): Observable<Places> {
  return combineLatest([of({}), ...reads]).pipe(
    map((parts) => Object.assign({}, ...parts) as Places),
  );
}
