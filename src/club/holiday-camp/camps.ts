import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { campsPath, type HolidayCamp } from './camp-record.ts';
import type { CampMember } from './member-camp.ts';

@Injectable({ providedIn: 'root' })
export class Camps {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<Listed<HolidayCamp>[]> {
    return this.firebase.getAll(campsPath(parentClubKey));
  }

  /** Who has a place in the camp, by the person's key. */
  members(camp: Listed<HolidayCamp>): Observable<Record<string, CampMember> | null> {
    return this.firebase.live(`${campsPath(camp.ParentClubKey)}/${camp.$key}/Member`);
  }
}
