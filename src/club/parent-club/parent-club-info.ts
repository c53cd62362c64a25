import { inject, Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { ParentClub } from './parent-club.ts';

/** The parent club's record as the phone keeps it, for the pages that read it there. */
@Injectable({ providedIn: 'root' })
export class ParentClubInfo {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);

  /** Stores each answer, a list of the one record, and passes it on. */
  keepStored(parentClubKey: string): Observable<Listed<ParentClub>[]> {
    return this.firebase
      .getAllWithQuery<ParentClub>('ParentClub/Type2', { orderByKey: true, equalTo: parentClubKey })
      .pipe(tap((found) => void this.storage.set('ParentClubInfo', found)));
  }
}
