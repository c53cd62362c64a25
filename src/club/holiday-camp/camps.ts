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

/** The name under which the phone keeps them. */
const LAST = 'HolidayCamps';

@Injectable({ providedIn: 'root' })
export class Camps {
  private readonly firebase = inject(FirebaseService);
  private readonly venues = inject(Venues);
  private readonly lastAnswers = inject(LastAnswers);

  /** The camps that members can book, without their `Member` maps. */
  listed(parentClubKey: string): Observable<ListedCamp[]> {
    const camps = aroundPlaces<HolidayCamp>(this.firebase, campsPath(parentClubKey), {
      first: 'Member',
      last: 'Member',
    });
    return this.atVenues(parentClubKey, camps.pipe(this.lastAnswers.keep(LAST)));
  }

  /**
   * Those of the last time, to look at until the club has answered: a slow phone needs half a second for
   * forty of them. Their prices may be others by now.
   */
  lastListed(parentClubKey: string): Observable<ListedCamp[]> {
    return this.atVenues(parentClubKey, this.lastAnswers.last(LAST));
  }

  /** Who has a place in the camp, by the person's key. */
  members(camp: Listed<HolidayCamp>): Observable<Record<string, CampMember> | null> {
    return this.firebase.live(`${campsPath(camp.ParentClubKey)}/${camp.$key}/Member`);
  }

  private atVenues(parentClubKey: string, camps: Observable<Listed<HolidayCamp>[]>) {
    return combineLatest([camps, this.venues.live(parentClubKey)]).pipe(
      map(([all, venues]) => listedCamps(all, venues, today(), clubSettings.campPictureURL)),
    );
  }
}
