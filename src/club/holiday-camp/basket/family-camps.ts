import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  distinctUntilChanged,
  map,
  type Observable,
  of,
  startWith,
  switchMap,
} from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import {
  derivedRead,
  type LiveRead,
  liveRead,
  type ReadState,
} from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Family, type FamilyMember } from '../../member/family.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { memberCampsPath, type MemberHolidayCamp } from '../member-camp.ts';
import { type FamilyCampPlace, familyCampPlace } from './family-camp-place.ts';

interface FamilyCampsRead {
  readonly places: readonly FamilyCampPlace[];
  readonly state: ReadState;
}

/** The family's places in camps. The unpaid ones are the basket. */
@Injectable({ providedIn: 'root' })
export class FamilyCamps {
  private readonly firebase = inject(FirebaseService);
  private readonly family = inject(Family);

  /**
   * All active places, paid or not: the member's first, then each child's. Each person's places
   * show as soon as they have loaded.
   */
  live(member: PersonKeys): Observable<FamilyCampsRead> {
    return this.family.members(member).pipe(
      distinctUntilChanged((before, now) => namesOf(before) === namesOf(now)),
      switchMap((family) =>
        family.length
          ? combineLatest(family.map((person) => this.placesOf(person, member)))
          : of<FamilyCampsRead[]>([]),
      ),
      map((reads) => ({
        places: reads.flatMap(({ places }) => places),
        state: reads.map(({ state }) => state).find((state) => state !== 'loaded') ?? 'loaded',
      })),
    );
  }

  private placesOf(person: FamilyMember, member: PersonKeys): Observable<FamilyCampsRead> {
    const active = { orderByChild: 'IsActive', equalTo: true };
    const path = memberCampsPath(member, person.key);
    return this.firebase.getAllWithQuery<MemberHolidayCamp>(path, active).pipe(
      map((places): FamilyCampsRead => ({
        places: places.map((place) => familyCampPlace(place, person, member)),
        state: 'loaded',
      })),
      retryOnRevisit<FamilyCampsRead>({ places: [], state: 'failed' }),
      startWith<FamilyCampsRead>({ places: [], state: 'loading' }),
    );
  }
}

/** The family's places in camps, for a page. `state` shows whether all of them have loaded. */
export function injectFamilyCamps(): LiveRead<readonly FamilyCampPlace[]> {
  const camps = inject(FamilyCamps);
  const member = inject(SignedInMember).person();
  const read = liveRead(
    () => member && camps.live(member),
    ({ state }) => state,
  );
  return derivedRead(() => read()?.places ?? [], read.state);
}

function namesOf(family: readonly FamilyMember[]): string {
  return JSON.stringify(family.map(({ key, record }) => [key, record.FirstName, record.LastName]));
}
