import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { map, type Observable } from 'rxjs';
import { PlaceReads } from '../../place/place-reads.ts';
import { campsPath, type HolidayCamp } from '../camp-record.ts';
import { type ListedCamp, listedCamp } from '../listed-camp.ts';

/**
 * Re-reads a camp before someone books it. The list may have shown a cached camp with old prices.
 */
@Injectable({ providedIn: 'root' })
export class FreshCamps {
  private readonly places = inject(PlaceReads);

  /** Includes the places in the camp. A camp that the club no longer offers has no sessions. */
  live(shown: ListedCamp): Observable<ListedCamp> {
    const { $key, ParentClubKey } = shown;
    const path = `${campsPath(ParentClubKey)}/${$key}`;
    return this.places
      .record<HolidayCamp>(path, ['IsActive', 'Session'])
      .pipe(
        map((camp) =>
          camp && camp.IsEnable !== false
            ? listedCamp({ ...camp, $key }, shown, clubSettings.campPictureURL)
            : { ...shown, Session: undefined },
        ),
      );
  }
}
