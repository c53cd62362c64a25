import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable } from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type Coach, type CoachContact, coachesPath, defaultCoachPicture } from './coach-record.ts';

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

  /**
   * How to reach one of them; no value for a key that names nobody. Their record isn't read as a
   * whole: everybody whom they coach lies in it too.
   */
  contact(parentClubKey: string, coachKey: string): Observable<CoachContact | undefined> {
    const field = (name: keyof CoachContact) =>
      this.firebase.live<string>(`${coachesPath(parentClubKey)}/${coachKey}/${name}`);
    return combineLatest([field('FirstName'), field('LastName'), field('EmailID')]).pipe(
      map(([FirstName, LastName, EmailID]) =>
        FirstName === null
          ? undefined
          : { FirstName, LastName: LastName ?? '', EmailID: EmailID ?? undefined },
      ),
    );
  }
}
