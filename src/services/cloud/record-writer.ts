import { inject, Injectable } from '@angular/core';
import { filter, merge, switchMap, take, timer } from 'rxjs';
import { Overlays } from '../overlays/overlays.ts';
import type { ToastOptions } from '../overlays/toasts.ts';
import { FirebaseService } from './firebase-service.ts';
import { FreshRecords } from './fresh-records.ts';
import type { Merge } from './merge.ts';

/** How long the loader of a write stays without an answer when the database can't be reached. */
const PATIENCE = 4_000;
/** A phone can lose its connection without noticing; then this ends the wait before the loader. */
const LONGEST_PATIENCE = 15_000;
const REFUSED = "We couldn't save this. Please try again.";

export const SENT_WHEN_ONLINE =
  "You're offline. We'll send this when you're back online. Please keep the app open.";

/** What became of a write, told to the member in one way everywhere. */
@Injectable({ providedIn: 'root' })
export class RecordWriter {
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /**
   * Writes the merges as one and waits for the database. Gives true when it has accepted them. After
   * a refusal nothing of them stands and the member has been told; nothing may follow that claims
   * success. Offline this can last: they are sent when the phone is online again. `tellOffline` says
   * so where a line over the page would be in the way, and gives the way to hide it.
   */
  async save(
    merges: readonly Merge[],
    refusalText = REFUSED,
    options: ToastOptions = { duration: 4_000 },
    tellOffline = () => this.overlays.showPersistentToast(SENT_WHEN_ONLINE),
  ): Promise<boolean> {
    const answered = this.whenOffline(tellOffline);
    try {
      await this.firebase.updateTogether(merges);
      this.overlays.hideErrors();
      return true;
    } catch (error) {
      console.error('A write was refused', error);
      this.overlays.toast(refusalText, { kind: 'error', ...options });
      return false;
    } finally {
      answered();
    }
  }

  /**
   * For whoever has looked how the records stand before writing over them: written now, or never. A
   * write that waited for a connection would undo what another phone has paid meanwhile. Gives false
   * also when the club gives no answer, which the member has been told.
   */
  async saveIfOnline(
    merges: readonly Merge[],
    refusalText = REFUSED,
    options: ToastOptions = { duration: 4_000 },
  ): Promise<boolean> {
    try {
      const isWritten = (await this.firebase.updateIfOnline(merges)) || (await this.stands(merges));
      if (isWritten) this.overlays.hideErrors();
      if (isWritten !== false) return isWritten === true;
    } catch (error) {
      console.error('A write was refused', error);
    }
    this.overlays.toast(refusalText, { kind: 'error', ...options });
    return false;
  }

  /** Whether the merges were written, of which the first one tells. No value without an answer. */
  private async stands([first]: readonly Merge[]): Promise<boolean | undefined> {
    if (!first) return true;
    const record = await this.freshRecords.readOne(first.path);
    return record === undefined ? undefined : holds(record, first.fields);
  }

  private whenOffline(tell: () => () => void): () => void {
    const disconnected = timer(PATIENCE).pipe(
      switchMap(() => this.firebase.live<boolean>('.info/connected')),
      filter((connected) => !connected),
    );
    let hideNotice = () => {};
    const waiting = merge(disconnected, timer(LONGEST_PATIENCE))
      .pipe(take(1))
      .subscribe(() => {
        hideNotice = tell();
      });
    return () => {
      waiting.unsubscribe();
      hideNotice();
    };
  }
}

/** Whether everything written is stored. What is null or empty is stored as nothing. */
function holds(stored: unknown, written: unknown): boolean {
  if (typeof written !== 'object' || !written) return (stored ?? null) === (written ?? null);
  const children = (stored ?? {}) as Record<string, unknown>;
  return Object.entries(written).every(([key, value]) => holds(children[key], value));
}
