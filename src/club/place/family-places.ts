import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  defaultIfEmpty,
  distinctUntilChanged,
  map,
  merge,
  type Observable,
  scan,
  shareReplay,
  startWith,
  switchMap,
} from 'rxjs';
import { keepLast } from '../../services/cloud/keep-last.ts';
import { Family, type FamilyMember, familyOf } from '../member/family.ts';
import type { Person, PersonKeys } from '../member/person-record.ts';

/** What somebody takes part in lies below their own record, by kind and by key. */
export type PlaceKind = 'Session' | 'SchoolSession' | 'HolidayCamp' | 'Tournament';

type PersonWithPlaces = Person & Partial<Record<PlaceKind, Readonly<Record<string, object>>>>;

export interface FamilyPerson extends FamilyMember {
  /** Their own record, which holds their places; null where there is none, no value until it came. */
  readonly own?: PersonWithPlaces | null;
}

/** Whose place it is. The pages behind a list know the person's key by both names. */
export interface PlaceOwner {
  readonly $key: string;
  readonly key: string;
  readonly MemberKey: string;
  readonly FirstName: string;
  readonly LastName: string;
  readonly IsChild?: boolean;
  readonly Gender?: string;
}

@Injectable({ providedIn: 'root' })
export class FamilyPlaces {
  private readonly family = inject(Family);

  /**
   * The person, then the children, with their places. The children's own records are read side by
   * side as soon as the person's has named them; nobody waits for anybody else's.
   */
  live(person: PersonKeys): Observable<FamilyPerson[]> {
    const parent = this.family.person(person).pipe(shareReplay({ bufferSize: 1, refCount: true }));
    const children = parent.pipe(
      map((record) => Object.keys(record?.FamilyMember ?? {})),
      distinctUntilChanged((before, now) => before.join() === now.join()),
      switchMap((keys) => merge(...keys.map((key) => this.ownRecord(person, key)))),
      scan((records, [key, record]) => new Map(records).set(key, record), new Map<string, Own>()),
      startWith(new Map<string, Own>()),
    );
    return combineLatest([parent, children]).pipe(
      map(([record, records]) =>
        familyOf(person.memberKey, record).map((one) => ({
          ...one,
          own: one.record === record ? record : records.get(one.key),
        })),
      ),
    );
  }

  private ownRecord(parent: PersonKeys, memberKey: string): Observable<[key: string, Own]> {
    return this.family.person({ ...parent, memberKey }).pipe(
      keepLast(),
      defaultIfEmpty(null),
      map((record) => [memberKey, record]),
    );
  }
}

type Own = PersonWithPlaces | null;

/**
 * Everybody's places of one kind in one list: the member's in key order, then each child's. Every
 * place is a new object and says whose it is.
 */
export function placesOf<Place extends object>(
  family: readonly FamilyPerson[],
  kind: PlaceKind,
): (Place & PlaceOwner)[] {
  return family.flatMap(({ key, record, own }) => {
    const { FirstName, LastName, IsChild, Gender } = record;
    const places = Object.entries(own?.[kind] ?? {}) as [string, Place][];
    return places.map(([$key, place]) => ({
      ...place,
      ...{ $key, key, MemberKey: key, FirstName, LastName, IsChild, Gender },
    }));
  });
}
