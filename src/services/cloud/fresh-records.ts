import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  firstValueFrom,
  identity,
  map,
  type MonoTypeOperatorFunction,
  type Observable,
  timeout,
} from 'rxjs';
import { Overlays } from '../overlays/overlays.ts';
import type { KeyRange } from './database.ts';
import { FirebaseService } from './firebase-service.ts';

/** Milliseconds. Offline, the database doesn't report an error. */
export const DATABASE_TIMEOUT = 15_000;

export const CLUB_UNREACHABLE = "We can't reach the club. Please try again.";

/** A path, or a live read of the record. */
export type RecordSource<T> = string | Observable<T | null>;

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
   * With `children`, it only reads that part of each record. If a record needs several reads, pass
   * them in place of its path.
   */
  async read<T>(
    records: readonly RecordSource<T>[],
    children?: KeyRange,
  ): Promise<readonly (T | null)[] | undefined> {
    const current = await this.current(records, children, timeout({ first: DATABASE_TIMEOUT }));
    if (!current) this.overlays.toast(CLUB_UNREACHABLE, { kind: 'error', duration: 4000 });
    return current;
  }

  /**
   * For a check after a payment. It waits until the phone is online, however long that takes. If the
   * read fails, it doesn't ask the member to try again.
   */
  readWhenOnline<T>(
    records: readonly RecordSource<T>[],
  ): Promise<readonly (T | null)[] | undefined> {
    return this.current(records);
  }

  private async current<T>(
    records: readonly RecordSource<T>[],
    children?: KeyRange,
    limitWait: MonoTypeOperatorFunction<T | null> = identity,
  ): Promise<readonly (T | null)[] | undefined> {
    // Without this, a read could return old data from the phone's cache.
    const synced = this.firebase.synced();
    try {
      return await Promise.all(
        records.map((source) => {
          const live =
            typeof source === 'string' ? this.firebase.live<T>(source, children) : source;
          const current = combineLatest([live, synced]).pipe(map(([record]) => record));
          return firstValueFrom(current.pipe(limitWait));
        }),
      );
    } catch (error) {
      console.error("The records couldn't be read", error);
      return undefined;
    }
  }
}
