import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { SchoolSession } from './school-session-record.ts';

/** A school where the parent club runs sessions. */
export interface School {
  SchoolName: string;
  City?: string;
  PostCode?: string;
}

@Injectable({ providedIn: 'root' })
export class Schools {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<WithKey<School>[]> {
    return this.firebase.getAll(`School/Type2/${parentClubKey}`);
  }

  /** The sessions at all schools, including those that have ended. */
  sessions(parentClubKey: string): Observable<WithKey<SchoolSession>[]> {
    return this.firebase.getAll(`SchoolSession/${parentClubKey}`);
  }
}
