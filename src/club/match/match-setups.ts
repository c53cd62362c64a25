/*
 * Reads a club's settings for matches once per call. The promise takes the first value, so later
 * changes don't reach the caller, and it rejects if the stream ends without one.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type MatchSetup, matchSetupPath } from './match-setup.ts';

@Injectable({ providedIn: 'root' })
export class MatchSetups {
  private readonly firebase = inject(FirebaseService);

  /** Includes settings that are switched off with `IsEnable`. */
  of(parentClubKey: string): Promise<readonly MatchSetup[]> {
    const active = { orderByChild: 'IsActive', equalTo: true };
    return firstValueFrom(
      this.firebase.getAllWithQuery<MatchSetup>(matchSetupPath(parentClubKey), active),
    );
  }
}
