/*
 * Reads a club's activities and fees from the database and turns the fees for one activity at one
 * venue into a table.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { activitiesPath } from '../venue/activity-record.ts';
import type { VenueActivities } from './fee-choices.ts';
import { type ActivityFees, feesPath, type FeeTable, feeTable } from './fee-table.ts';

@Injectable({ providedIn: 'root' })
export class FeeTables {
  private readonly firebase = inject(FirebaseService);

  activities(parentClubKey: string): Observable<VenueActivities[]> {
    return this.firebase.getAll(activitiesPath(parentClubKey, ''));
  }

  /** Undefined if the club hasn't entered any fees for this. */
  of(activityKey: string, venueKey: string): Observable<FeeTable | undefined> {
    // A database query can filter by just one child, so it selects the venue and the activity is
    // matched here. If several records match, the first one wins. Undefined skips `feeTable` and
    // reaches the caller.
    return this.firebase
      .getAllWithQuery<Partial<ActivityFees>>(feesPath, {
        orderByChild: 'ClubKey',
        equalTo: venueKey,
      })
      .pipe(
        map((all) => all.find(({ ActivityKey }) => ActivityKey === activityKey)),
        map((fees) => fees && feeTable(fees)),
      );
  }
}
