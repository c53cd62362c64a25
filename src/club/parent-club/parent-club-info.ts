import { inject, Injectable } from '@angular/core';
import { filter, type Observable, tap } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type ParentClub, parentClubPath } from './parent-club.ts';

/** The parent club's record, and the phone's copy of it, which some pages read instead. */
@Injectable({ providedIn: 'root' })
export class ParentClubInfo {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);

  /** The phone's copy. Undefined after a sign-out. */
  async stored(): Promise<ParentClub | undefined> {
    return (await this.storage.get<readonly ParentClub[]>('ParentClubInfo'))?.[0];
  }

  /** Emits the record and saves each version on the phone, as a list with one entry. */
  liveAndStored(parentClubKey: string): Observable<ParentClub> {
    return this.firebase.live<ParentClub>(parentClubPath(parentClubKey)).pipe(
      filter((club) => club !== null),
      tap((club) => void this.storage.set('ParentClubInfo', [{ ...club, $key: parentClubKey }])),
    );
  }
}
