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
  tap,
} from 'rxjs';
import { type LiveRead, liveRead, type ReadState } from '../../services/cloud/live-read.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { withDetail } from '../../services/texts/joined-texts.ts';
import { ClubMemberCopies } from '../member/child/club-member-copies.ts';
import { Family, type FamilyMember, familyOf } from '../member/family.ts';
import { childKeys, type Person, type PersonKeys } from '../member/person-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type PlaceKind, withPlacesAtOwnVenue } from './places-at-own-venue.ts';

export type PersonWithPlaces = Person &
  Partial<Record<PlaceKind, Readonly<Record<string, object>>>>;

interface OwnRecord {
  /**
   * The person's own record, with their places. Null if there is none, undefined until it has
   * loaded.
   */
  readonly ownRecord?: PersonWithPlaces | null;
  /** Whether the record couldn't be read, so that places may be missing. */
  readonly hasFailed?: boolean;
}

export interface FamilyMemberWithPlaces extends FamilyMember, OwnRecord {}

/** Whose place it is. Some pages read the person's key from `key`, others from `MemberKey`. */
export interface PlaceOwner {
  readonly $key: string;
  readonly key: string;
  readonly MemberKey: string;
  readonly FirstName: string;
  readonly LastName: string;
  readonly IsChild?: boolean;
  readonly Gender?: string;
}

/** "Junior Tennis", or "Junior Tennis (Mia)" for a child. Some records lack the name. */
export function nameOfPlace(
  { key, FirstName, SessionName = 'Session' }: PlaceOwner & { readonly SessionName?: string },
  member: PersonKeys | undefined,
): string {
  return key === member?.memberKey ? SessionName : withDetail(SessionName, FirstName);
}

@Injectable({ providedIn: 'root' })
export class FamilyPlaces {
  private readonly copies = inject(ClubMemberCopies);
  private readonly family = inject(Family);

  /**
   * The parent first, then the children, with their places. All children's records load at the same
   * time, and each one shows as soon as it has loaded. This also writes: `ClubMemberCopies`
   * corrects the parent's record if a child has become a club member.
   */
  live(person: PersonKeys): Observable<FamilyMemberWithPlaces[]> {
    const parent = this.family.person(person).pipe(shareReplay({ bufferSize: 1, refCount: true }));
    const children = parent.pipe(
      map((record) =>
        Object.entries(asRecords<Person>(record?.FamilyMember)).map(([key, child]) =>
          childKeys(person, key, child),
        ),
      ),
      distinctUntilChanged((before, now) => JSON.stringify(before) === JSON.stringify(now)),
      switchMap((keys) => merge(...keys.map((child) => this.ownRecord(person, child)))),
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
          ...(one.key === person.memberKey
            ? ({ ownRecord: record } satisfies OwnRecord)
            : records.get(one.key)),
        })),
      ),
      tap((family) => this.copies.correct(person, family)),
    );
  }

  private ownRecord(parent: PersonKeys, child: PersonKeys): Observable<[string, OwnRecord]> {
    return this.withAllPlaces(parent, child).pipe(
      map((ownRecord): OwnRecord => ({ ownRecord, hasFailed: false })),
      retryOnRevisit<OwnRecord>({ hasFailed: true }),
      map((record) => [child.memberKey, record]),
    );
  }

  private withAllPlaces(
    { clubKey }: PersonKeys,
    child: PersonKeys,
  ): Observable<PersonWithPlaces | null> {
    const besideParent = this.family.person({ ...child, clubKey });
    if (child.clubKey === clubKey) return besideParent;
    return combineLatest([besideParent, this.family.person(child)]).pipe(
      map(([beside, own]) => withPlacesAtOwnVenue(beside, child.clubKey, own)),
    );
  }
}

/**
 * The signed-in member's family with their places. `state` shows whether all of them have loaded.
 */
export function injectFamilyPlaces(): LiveRead<FamilyMemberWithPlaces[] | undefined> {
  const places = inject(FamilyPlaces);
  const member = inject(SignedInMember).person();
  return liveRead(() => member && places.live(member), placesState);
}

export function placesState(family: readonly FamilyMemberWithPlaces[]): ReadState {
  if (family.some(({ hasFailed }) => hasFailed)) return 'failed';
  return family.every(({ ownRecord }) => ownRecord !== undefined) ? 'loaded' : 'loading';
}
