import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  distinctUntilChanged,
  map,
  merge,
  type Observable,
  scan,
  shareReplay,
  startWith,
  switchMap,
} from 'rxjs';
import { type LiveRead, liveRead, type ReadState } from '../../services/cloud/live-read.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { Family, type FamilyMember, familyOf } from '../member/family.ts';
import type { Person, PersonKeys } from '../member/person-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';

/** What somebody takes part in lies below their own record, by kind and by key. */
export type PlaceKind = 'Session' | 'SchoolSession' | 'HolidayCamp' | 'Tournament';

type PersonWithPlaces = Person & Partial<Record<PlaceKind, Readonly<Record<string, object>>>>;

interface OwnRecord {
  /** Their own record, which holds their places; null where there is none, no value until it came. */
  readonly own?: PersonWithPlaces | null;
  /** The club has refused to give it, so that places may be missing. */
  readonly isRefused?: boolean;
}

export interface FamilyMemberWithPlaces extends FamilyMember, OwnRecord {}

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

/** "Junior Tennis", of a child "Junior Tennis (Mia)". An odd record can lack the name. */
export function nameOfPlace(
  { key, FirstName, SessionName = 'Session' }: PlaceOwner & { readonly SessionName?: string },
  member: PersonKeys | undefined,
): string {
  return key === member?.memberKey ? SessionName : `${SessionName} (${FirstName})`;
}

@Injectable({ providedIn: 'root' })
export class FamilyPlaces {
  private readonly family = inject(Family);

  /**
   * The person, then the children, with their places. The children's own records are read side by
   * side as soon as the person's has named them; nobody waits for anybody else's.
   */
  live(person: PersonKeys): Observable<FamilyMemberWithPlaces[]> {
    const parent = this.family.person(person).pipe(shareReplay({ bufferSize: 1, refCount: true }));
    const children = parent.pipe(
      map((record) => Object.keys(asRecords(record?.FamilyMember))),
      distinctUntilChanged((before, now) => before.join() === now.join()),
      switchMap((keys) => merge(...keys.map((key) => this.ownRecord(person, key)))),
      scan(
        (records, [key, now]) => new Map(records).set(key, { ...records.get(key), ...now }),
        new Map<string, OwnRecord>(),
      ),
      startWith(new Map<string, OwnRecord>()),
    );
    return combineLatest([parent, children]).pipe(
      map(([record, records]) =>
        familyOf(person.memberKey, record).map((one) => ({
          ...one,
          ...(one.key === person.memberKey ? { own: record } : records.get(one.key)),
        })),
      ),
    );
  }

  private ownRecord(parent: PersonKeys, memberKey: string): Observable<[string, OwnRecord]> {
    return this.family.person({ ...parent, memberKey }).pipe(
      map((own): OwnRecord => ({ own, isRefused: false })),
      retryOnRevisit<OwnRecord>({ isRefused: true }),
      map((record) => [memberKey, record]),
    );
  }
}

/** For a page: the signed-in member's family with their places, and whether all of these have come. */
export function injectFamilyPlaces(): LiveRead<FamilyMemberWithPlaces[] | undefined> {
  const places = inject(FamilyPlaces);
  const member = inject(SignedInMember).person();
  return liveRead(() => member && places.live(member), stateOfPlaces);
}

function stateOfPlaces(family: readonly FamilyMemberWithPlaces[]): ReadState {
  if (family.some(({ isRefused }) => isRefused)) return 'refused';
  return family.every(({ own }) => own !== undefined) ? 'answered' : 'waiting';
}
