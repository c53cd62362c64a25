import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type Coach, coachesPath, defaultCoachPicture } from './coach-record.ts';

@Injectable({ providedIn: 'root' })
export class Coaches {
  private readonly firebase = inject(FirebaseService);

  /** Those who coach at one of the venues now, each with a picture. */
  team(parentClubKey: string): Observable<Listed<Coach>[]> {
    return this.firebase
      .getAllWithQuery<Coach>(coachesPath(parentClubKey), {
        orderByChild: 'IsActive',
        equalTo: true,
      })
      .pipe(
        map((coaches) =>
          coaches
            .filter(({ Club }) => Object.keys(Club ?? {}).length > 0)
            .map((coach) => ({
              ...coach,
              ProfileImageUrl: coach.ProfileImageUrl || defaultCoachPicture,
            })),
        ),
      );
  }
}
