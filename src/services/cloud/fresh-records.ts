import { inject, Injectable } from '@angular/core';
import { combineLatest, firstValueFrom, map, timeout } from 'rxjs';
import { Overlays } from '../overlays/overlays.ts';
import { FirebaseService } from './firebase-service.ts';

/** Milliseconds. Offline, the database doesn't report an error. */
export const DATABASE_TIMEOUT = 15_000;

export const CLUB_UNREACHABLE = "We can't reach the club. Please try again.";

/**
 * Reads the current state of records. A page can show old data, because a phone keeps it open for
 * hours. Check here before overwriting a record, removing it or taking money for it.
 */
@Injectable({ providedIn: 'root' })
export class FreshRecords {
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);

  /**
   * Returns the records at the paths, null for those that don't exist. Returns undefined if the
   * read fails or takes too long. The member has then seen an error, and nothing may be written.
   */
  async read<T>(paths: readonly string[]): Promise<readonly (T | null)[] | undefined> {
    // Without this, a read could return old data from the phone's cache.
    const synced = this.firebase.synced();
    try {
      return await Promise.all(
        paths.map((path) => {
          const fresh = combineLatest([this.firebase.live<T>(path), synced]);
          return firstValueFrom(
            fresh.pipe(
              timeout({ first: DATABASE_TIMEOUT }),
              map(([record]) => record),
            ),
          );
        }),
      );
    } catch (error) {
      console.error("The records couldn't be read", error);
      this.overlays.toast(CLUB_UNREACHABLE, { kind: 'error', duration: 4000 });
      return undefined;
    }
  }

  async readOne<T>(path: string): Promise<T | null | undefined> {
    return (await this.read<T>([path]))?.[0];
  }
}
