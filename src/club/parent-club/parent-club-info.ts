import { inject, Injectable } from '@angular/core';
import { filter, type Observable, tap } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type ParentClub, parentClubPath } from './parent-club.ts';

/** The parent club's record as the phone keeps it, for the pages that read it there. */
@Injectable({ providedIn: 'root' })
export class ParentClubInfo {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);

  /** As the phone has it; none after a sign-out. */
  async stored(): Promise<ParentClub | undefined> {
    return (await this.storage.get<readonly ParentClub[]>('ParentClubInfo'))?.[0];
  }

  /** Stores each answer, a list of the one record, and passes the record on. */
  liveAndStored(parentClubKey: string): Observable<ParentClub> {
    return this.firebase.live<ParentClub>(parentClubPath(parentClubKey)).pipe(
      filter((club) => club !== null),
      tap((club) => void this.storage.set('ParentClubInfo', [{ ...club, $key: parentClubKey }])),
    );
  }
}
