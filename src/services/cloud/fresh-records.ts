import { inject, Injectable } from '@angular/core';
import { combineLatest, firstValueFrom, map, timeout } from 'rxjs';
import { Overlays } from '../overlays/overlays.ts';
import { FirebaseService } from './firebase-service.ts';

/** Without a connection the database stays silent; this is how long a member waits for it. */
export const DATABASE_TIMEOUT = 15_000;

/** For the member, when the club's records could not be asked. */
export const NO_ANSWER = "We can't reach the club. Please try again.";

/**
 * How records stand at this moment. A page trusts what it was opened with, and a phone can show it
 * for hours: whoever writes over a record, takes money for it or removes it looks here first.
 */
@Injectable({ providedIn: 'root' })
export class FreshRecords {
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);

  /**
   * The records at the paths, null where there is none. No value when the club refuses or gives no
   * answer, which the member has been told; then nothing may be written.
   */
  async read<T>(paths: readonly string[]): Promise<readonly (T | null)[] | undefined> {
    // A read alone would give what a phone remembers that has lost its connection.
    const caughtUp = this.firebase.synced();
    try {
      return await Promise.all(
        paths.map((path) => {
          const present = combineLatest([this.firebase.live<T>(path), caughtUp]);
          return firstValueFrom(
            present.pipe(
              timeout({ first: DATABASE_TIMEOUT }),
              map(([record]) => record),
            ),
          );
        }),
      );
    } catch (failure) {
      console.error('The records could not be looked at', failure);
      this.overlays.toast(NO_ANSWER, { kind: 'error', duration: 4000 });
      return undefined;
    }
  }

  async readOne<T>(path: string): Promise<T | null | undefined> {
    return (await this.read<T>([path]))?.[0];
  }
}
