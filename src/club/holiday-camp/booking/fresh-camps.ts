import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { combineLatest, map, type Observable } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { recordWithoutPlaces } from '../../place/records-without-places.ts';
import { campsPath, type HolidayCamp } from '../camp-record.ts';
import { Camps } from '../camps.ts';
import { type ListedCamp, listedCamp } from '../listed-camp.ts';

/**
 * Camps as the club has them now, for whoever books one: the list may have shown that of the last time,
 * with other prices.
 */
@Injectable({ providedIn: 'root' })
export class FreshCamps {
  private readonly camps = inject(Camps);
  private readonly firebase = inject(FirebaseService);

  /** With who has a place in it. One that the club doesn't offer any more has no sessions. */
  live(shown: ListedCamp): Observable<ListedCamp> {
    const { $key, ParentClubKey } = shown;
    const path = `${campsPath(ParentClubKey)}/${$key}`;
    const around = { first: 'Member', last: 'Member' };
    return combineLatest([
      recordWithoutPlaces<HolidayCamp>(this.firebase, path, around),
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
