import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { SchoolSession } from './school-session-record.ts';

/** A school in which the parent club coaches. */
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

  /** The sessions in all of them, also those that are over. */
  sessions(parentClubKey: string): Observable<WithKey<SchoolSession>[]> {
    return this.firebase.getAll(`SchoolSession/${parentClubKey}`);
  }
}
