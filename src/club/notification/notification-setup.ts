import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** One of the parent club's switches for notices. */
export interface NotificationCenterSetup {
  Type: string;
  IsAllowNotification: boolean;
  /** The text of the member's notice, where the feature has none of its own. */
  NotificationText?: string;
}

@Injectable({ providedIn: 'root' })
export class NotificationSetups {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<WithKey<NotificationCenterSetup>[]> {
    return this.firebase.getAll(`NotificationCenterSetup/ParentClub/${parentClubKey}`);
  }
}

/** The switch that allows a notice of this type; without one the notice is not sent. */
export function allowedNotification<Setup extends NotificationCenterSetup>(
  setups: readonly Setup[],
  type: string,
): Setup | undefined {
  return setups.find((setup) => setup.Type === type && setup.IsAllowNotification === true);
}
