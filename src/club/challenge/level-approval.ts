/*
 * Sends a parent's approval to the challenge service behind a loader, then reports the outcome
 * twice: as a toast for the parent and as a boolean for the caller. The caller supplies both
 * texts, so this code can serve pages with different wording.
 */
import { inject, Injectable } from '@angular/core';
import { Overlays } from '../../services/overlays/overlays.ts';
import { ChallengeService } from '../../services/web/challenge-service.ts';

/** Approves levels that a parent's child has completed. */
@Injectable({ providedIn: 'root' })
export class LevelApproval {
  private readonly overlays = inject(Overlays);
  private readonly service = inject(ChallengeService);

  /** Returns whether the level is approved. Shows the parent `done` or `failed`. */
  async approve(
    level: { readonly levelId: string; readonly challengeId: string; readonly childKey: string },
    { done, failed }: { readonly done: string; readonly failed: string },
  ): Promise<boolean> {
    const { levelId, challengeId, childKey } = level;
    try {
      await this.overlays.withLoader('Please wait...', () =>
        this.service.approve(levelId, challengeId, childKey),
      );
      this.overlays.toast(done, { duration: 2500 });
      // A failed request makes `withLoader` reject and skips to the catch block, so true is
      // returned only after the service call has succeeded.
      return true;
    } catch (failure) {
      console.error("The level wasn't approved", failure);
      this.overlays.toast(failed, { kind: 'error', duration: 2500 });
      // Failures become false instead of a rejection, so callers must check the result; a try
      // block around the call won't notice them.
      return false;
    }
  }
}
