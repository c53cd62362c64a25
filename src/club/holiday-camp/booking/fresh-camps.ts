import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { combineLatest, map, type Observable } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { recordWithoutPlaces } from '../../place/records-without-places.ts';
import { campsPath, type HolidayCamp } from '../camp-record.ts';
import { Camps } from '../camps.ts';
import { type ListedCamp, listedCamp } from '../listed-camp.ts';

/**
 * Re-reads a camp before somebody books it. The list may have shown a cached camp with old prices.
 */
@Injectable({ providedIn: 'root' })
export class FreshCamps {
  private readonly camps = inject(Camps);
  private readonly firebase = inject(FirebaseService);

  /** Includes the places in the camp. A camp that the club no longer offers has no sessions. */
  live(shown: ListedCamp): Observable<ListedCamp> {
    const { $key, ParentClubKey } = shown;
    const path = `${campsPath(ParentClubKey)}/${$key}`;
    const placeFields = { first: 'Member', last: 'Member' };
    return combineLatest([
      recordWithoutPlaces<HolidayCamp>(this.firebase, path, placeFields),
      this.camps.members(shown),
    ]).pipe(
      map(([camp, Member]) => ({
        ...(camp && camp.IsEnable !== false
          ? listedCamp({ ...camp, $key }, shown, clubSettings.campPictureURL)
          : { ...shown, Session: undefined }),
        Member: Member ?? undefined,
      })),
    );
  }
}
