import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** A setting of the parent club, which turns one type of notification on or off. */
export interface NotificationCenterSetup {
  Type: string;
  IsAllowNotification: boolean;
  /** The text for the member, unless the feature has its own. */
  NotificationText?: string;
}

@Injectable({ providedIn: 'root' })
export class NotificationSetups {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<WithKey<NotificationCenterSetup>[]> {
    return this.firebase.getAll(`NotificationCenterSetup/ParentClub/${parentClubKey}`);
  }
}

/** The setting that allows this type of notification. If there is none, don't send it. */
export function allowedNotification<Setup extends NotificationCenterSetup>(
  setups: readonly Setup[],
  type: string,
): Setup | undefined {
  return setups.find((setup) => setup.Type === type && setup.IsAllowNotification === true);
}
