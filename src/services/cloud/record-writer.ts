import { inject, Injectable } from '@angular/core';
import { filter, merge, switchMap, take, timer } from 'rxjs';
import { Overlays } from '../overlays/overlays.ts';
import type { ToastOptions } from '../overlays/toasts.ts';
import { FirebaseService } from './firebase-service.ts';
import { FreshRecords } from './fresh-records.ts';
import type { Merge } from './merge.ts';

/** Milliseconds before the app tells the member that the phone is offline. */
const OFFLINE_DELAY = 4_000;
/** The same if the phone hasn't noticed that it is offline. */
const UNNOTICED_OFFLINE_DELAY = 15_000;
const SAVE_FAILED = "We couldn't save this. Please try again.";

export const SENT_WHEN_ONLINE =
  "You're offline. We'll send this when you're back online. Please keep the app open.";

/** "unknown" means that the club can't be reached. The member has seen an error. */
type WriteOutcome = 'written' | 'not written' | 'unknown';

/** Writes records, and tells the member if that fails or has to wait for a connection. */
@Injectable({ providedIn: 'root' })
export class RecordWriter {
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /**
   * Writes all merges or none of them. Returns false if the database rejects them. The member has
   * then seen an error, so don't report a success. Offline, it waits until the phone is online
   * again and the merges have been sent. Pass `showOffline` if a toast for that would be in the
   * way. It must return a function that hides the message.
   */
  async save(
    merges: readonly Merge[],
    errorText = SAVE_FAILED,
    options: ToastOptions = { duration: 4_000 },
    showOffline = () => this.overlays.showPersistentToast(SENT_WHEN_ONLINE),
  ): Promise<boolean> {
    const hideOfflineMessage = this.showWhenOffline(showOffline);
    try {
      await this.firebase.updateTogether(merges);
      this.overlays.hideErrors();
      return true;
    } catch (error) {
      console.error('A write failed', error);
      this.overlays.toast(errorText, { kind: 'error', ...options });
      return false;
    } finally {
      hideOfflineMessage();
    }
  }

  /**
   * Use this after checking the records. It never queues a write while offline: sent later, it
   * could undo a payment from another phone. Returns false if the write failed or its outcome is
   * unknown. The member has then seen an error.
   */
  async saveIfOnline(
    merges: readonly Merge[],
    errorText = SAVE_FAILED,
    options: ToastOptions = { duration: 4_000 },
  ): Promise<boolean> {
    const outcome = await this.writeIfOnline(merges);
    if (outcome === 'written') this.overlays.hideErrors();
    if (outcome === 'not written') this.overlays.toast(errorText, { kind: 'error', ...options });
    return outcome === 'written';
  }

  private async writeIfOnline(merges: readonly Merge[]): Promise<WriteOutcome> {
    try {
      const outcome = await this.firebase.updateIfOnline(merges);
      return outcome === 'unknown' ? await this.readBack(merges) : outcome;
    } catch (error) {
      console.error('A write failed', error);
      return 'not written';
    }
  }

  /** Reads the first merge back, because all or none are written. */
  private async readBack([first]: readonly Merge[]): Promise<WriteOutcome> {
    if (!first) return 'written';
    const records = await this.freshRecords.read([first.path]);
    if (!records) return 'unknown';
    return isStored(records[0], first.fields) ? 'written' : 'not written';
  }

  /**
   * Calls `show` if the phone is offline for some seconds. The returned function hides the message.
   */
  showWhenOffline(show: () => () => void): () => void {
    const disconnected = timer(OFFLINE_DELAY).pipe(
      switchMap(() => this.firebase.live<boolean>('.info/connected')),
      filter((connected) => !connected),
    );
    let hide = () => {};
    const waiting = merge(disconnected, timer(UNNOTICED_OFFLINE_DELAY))
      .pipe(take(1))
      .subscribe(() => {
        hide = show();
      });
    return () => {
      waiting.unsubscribe();
      hide();
    };
  }
}

/** The database doesn't store null or empty objects, so they count as missing. */
function isStored(stored: unknown, written: unknown): boolean {
  if (typeof written !== 'object' || !written) return (stored ?? null) === (written ?? null);
  const children = (stored ?? {}) as Record<string, unknown>;
  return Object.entries(written).every(([key, value]) => isStored(children[key], value));
}
