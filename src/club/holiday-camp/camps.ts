import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { combineLatest, defer, map, type Observable, switchMap } from 'rxjs';
import { today } from '../../services/calendar/calendar-day.ts';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { records } from '../../services/cloud/read-record.ts';
import { Venues } from '../venue/venue.ts';
import { campsPath, type HolidayCamp } from './camp-record.ts';
import { type ListedCamp, listedCamps } from './listed-camp.ts';
import type { CampMember } from './member-camp.ts';

@Injectable({ providedIn: 'root' })
export class Camps {
  private readonly firebase = inject(FirebaseService);
  private readonly venues = inject(Venues);

  /** The camps that members can book, without their `Member` maps. */
  listed(parentClubKey: string): Observable<ListedCamp[]> {
    return combineLatest([
      this.withoutPlaces(campsPath(parentClubKey)),
      this.venues.live(parentClubKey),
    ]).pipe(
      map(([camps, venues]) => listedCamps(camps, venues, today(), clubSettings.campPictureURL)),
    );
  }

  /** Who has a place in the camp, by the person's key. */
  members(camp: Listed<HolidayCamp>): Observable<Record<string, CampMember> | null> {
    return this.firebase.live(`${campsPath(camp.ParentClubKey)}/${camp.$key}/Member`);
  }

  /**
   * A club with many camps has thousands of places in them, megabytes for a phone to wait for. So each
   * camp is read around its places, and whole only where the club adds it meanwhile.
   */
  private withoutPlaces(path: string): Observable<Listed<HolidayCamp>[]> {
    return defer(() => this.firebase.keys(path)).pipe(
      switchMap((keys) =>
        combineLatest([
          ...keys.map((key) => this.aroundPlaces(path, key)),
          this.firebase.live<Record<string, HolidayCamp>>(path, { after: keys.at(-1) }),
        ]),
      ),
      map((parts) =>
        parts.flatMap((camps) =>
          Object.entries(records<HolidayCamp>(camps)).map(([$key, camp]) => ({ ...camp, $key })),
        ),
      ),
    );
  }

  private aroundPlaces(path: string, key: string): Observable<Record<string, HolidayCamp>> {
    const before = this.firebase.live<HolidayCamp>(`${path}/${key}`, { before: 'Member' });
    const after = this.firebase.live<HolidayCamp>(`${path}/${key}`, { after: 'Member' });
    return combineLatest([before, after]).pipe(
      map(([start, end]): Record<string, HolidayCamp> =>
        start || end ? { [key]: { ...start, ...end } as HolidayCamp } : {},
      ),
    );
  }
}
