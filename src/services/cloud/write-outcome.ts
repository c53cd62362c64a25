import { inject, Injectable } from '@angular/core';
import { filter, merge, switchMap, take, timer } from 'rxjs';
import { Overlays } from '../overlays/overlays.ts';
import type { ToastLook } from '../overlays/toasts.ts';
import { FirebaseService } from './firebase-service.ts';
import type { Merge } from './merge.ts';

/** How long the loader of a write stays without an answer when the database can't be reached. */
const PATIENCE = 4_000;
/** A phone can lose its connection without noticing; then this ends the wait before the loader. */
const LONGEST_PATIENCE = 15_000;

export const SENT_WHEN_ONLINE =
  'You are offline. This will be sent when you are online again. Please keep the app open.';

/** What became of a write, told to the member in one way everywhere. */
@Injectable({ providedIn: 'root' })
export class WriteOutcome {
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);

  /**
   * Writes the merges as one and waits for the database. Gives true when it has accepted them. After
   * a refusal nothing of them stands and the member has been told; nothing may follow that claims
   * success. Offline this can last: they are sent when the phone is online again. `tellOffline` says
   * so where a line over the page would be in the way, and gives the way to hide it.
   */
  async accepted(
    merges: readonly Merge[],
    refusalText = 'This could not be saved. Please try again.',
    look: ToastLook = { duration: 4_000 },
    tellOffline = () => this.overlays.showNotice(SENT_WHEN_ONLINE),
  ): Promise<boolean> {
    const answered = this.whenOffline(tellOffline);
    try {
      await this.firebase.updateTogether(merges);
      this.overlays.hideErrors();
      return true;
    } catch (refusal) {
      console.error('A write was refused', refusal);
      this.overlays.toast(refusalText, { kind: 'error', ...look });
      return false;
    } finally {
      answered();
    }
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
