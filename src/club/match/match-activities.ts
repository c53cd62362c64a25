/*
 * Looks up the activities to choose from for a match, as pairs of key and name. It first reads the
 * keys of the club's venues, then follows the activity records of one of them.
 */
import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable, of, switchMap } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { activitiesPath, type Activity } from '../venue/activity-record.ts';

/** An activity that a match can have. */
interface MatchActivity {
  readonly key: string;
  readonly name: string;
}

@Injectable({ providedIn: 'root' })
export class MatchActivities {
  private readonly firebase = inject(FirebaseService);

  /** The activities of the club's first venue, wherever the match takes place. */
  of(parentClubKey: string): Observable<readonly MatchActivity[]> {
    // `defer` puts the read off until someone subscribes, and repeats it for each subscription.
    return defer(() => this.firebase.keys(activitiesPath(parentClubKey, ''))).pipe(
      switchMap((venues) => {
        // "First" means the lowest key in string order, so the choice doesn't depend on the order
        // in which the keys arrive. Without venues it is undefined.
        const [first] = venues.sort();
        return first
          ? this.firebase.live<Record<string, Activity>>(activitiesPath(parentClubKey, first))
          : of(null);
      }),
      map((activities) =>
        Object.entries(asRecords<Activity>(activities)).map(([key, { ActivityName }]) => ({
          key,
          name: asText(ActivityName),
        })),
      ),
    );
  }
}
