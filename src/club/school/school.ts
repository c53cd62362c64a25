import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** A school in which the parent club coaches. */
export interface School {
  SchoolName: string;
}

@Injectable({ providedIn: 'root' })
export class Schools {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<Listed<School>[]> {
    return this.firebase.getAll(`School/Type2/${parentClubKey}`);
  }
}
