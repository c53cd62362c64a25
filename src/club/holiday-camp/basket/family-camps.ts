import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import {
  derivedRead,
  type LiveRead,
  liveRead,
  type ReadState,
} from '../../../services/cloud/live-read.ts';
import { asList } from '../../../services/cloud/parse-record.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { FamilyPlaces, placesState } from '../../place/family-places.ts';
import type { PlaceLocation } from '../../place/places-at-own-venue.ts';
import type { MemberHolidayCamp } from '../member-camp.ts';
import { type FamilyCampPlace, familyCampPlace } from './family-camp-place.ts';

interface FamilyCampsRead {
  readonly places: readonly FamilyCampPlace[];
  readonly state: ReadState;
}

/** The family's places in camps. The unpaid ones are the basket. */
@Injectable({ providedIn: 'root' })
export class FamilyCamps {
  private readonly family = inject(FamilyPlaces);

  /**
   * All active places, paid or not: the member's first, then each child's. Each person's places
   * show as soon as they have loaded.
   */
  live(member: PersonKeys): Observable<FamilyCampsRead> {
    return this.family.live(member).pipe(
      map((family) => ({
        places: family.flatMap((person) =>
          asList<MemberHolidayCamp & PlaceLocation>(person.ownRecord?.HolidayCamp)
            .filter(({ IsActive }) => IsActive === true)
            .map((place) => familyCampPlace(place, person, member)),
        ),
        state: placesState(family),
      })),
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
