import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { combineLatest, map, type Observable } from 'rxjs';
import { today } from '../../services/calendar/calendar-day.ts';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { LastAnswers } from '../../services/cloud/last-answers.ts';
import { aroundPlaces } from '../place/around-places.ts';
import { Venues } from '../venue/venue.ts';
import { campsPath, type HolidayCamp } from './camp-record.ts';
import { type ListedCamp, listedCamps } from './listed-camp.ts';
import type { CampMember } from './member-camp.ts';

@Injectable({ providedIn: 'root' })
export class Camps {
  private readonly firebase = inject(FirebaseService);
  private readonly venues = inject(Venues);
  private readonly lastAnswers = inject(LastAnswers);

  /**
   * The camps that members can book, without their `Member` maps. First those of the last time: a slow
   * phone needs half a second for forty of them.
   */
  listed(parentClubKey: string): Observable<ListedCamp[]> {
    return combineLatest([
      aroundPlaces<HolidayCamp>(this.firebase, campsPath(parentClubKey), {
        first: 'Member',
        last: 'Member',
      }).pipe(this.lastAnswers.first('HolidayCamps')),
      this.venues.live(parentClubKey),
    ]).pipe(
      map(([camps, venues]) => listedCamps(camps, venues, today(), clubSettings.campPictureURL)),
    );
  }

  /** Who has a place in the camp, by the person's key. */
  members(camp: Listed<HolidayCamp>): Observable<Record<string, CampMember> | null> {
    return this.firebase.live(`${campsPath(camp.ParentClubKey)}/${camp.$key}/Member`);
  }
}
