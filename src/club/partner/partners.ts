/*
 * Reads the names of a club's partners and of local businesses, which share one query on different
 * paths, and the picture that goes with them.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable, scan } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { businessesPath, type Partner, partnerPicturesPath, partnersPath } from './partner.ts';

@Injectable({ providedIn: 'root' })
export class Partners {
  private readonly firebase = inject(FirebaseService);

  partners(parentClubKey: string): Observable<WithKey<Partner>[]> {
    return this.active(partnersPath(parentClubKey));
  }

  businesses(parentClubKey: string): Observable<WithKey<Partner>[]> {
    return this.active(businessesPath(parentClubKey));
  }

  /**
   * The picture above the names. Undefined if there is none. If the club removes it, the last one
   * stays.
   */
  picture(parentClubKey: string): Observable<string | undefined> {
    // An empty list repeats the last value, or gives undefined if no picture came before. A first
    // row without `ImageUrl` does replace the last one with undefined.
    return this.firebase
      .getAll<{ ImageUrl?: string }>(partnerPicturesPath(parentClubKey))
      .pipe(
        scan((shown: string | undefined, [first]) => (first ? first.ImageUrl : shown), undefined),
      );
  }

  private active(path: string): Observable<WithKey<Partner>[]> {
    // The condition is part of the query, so entries without `IsActive` are left out as well as
    // those where it is false.
    return this.firebase.getAllWithQuery<Partner>(path, {
      orderByChild: 'IsActive',
      equalTo: true,
    });
  }
}
