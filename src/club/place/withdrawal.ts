import { inject, Injectable } from '@angular/core';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { oneAtATime } from '../../services/taps/one-at-a-time.ts';
import { PlaceCheck } from './place-check.ts';
import type { PlaceCopyPaths } from './place-copies.ts';

export interface WithdrawalRequest {
  readonly title?: string;
  readonly question: string;
  /** The place, or one date of it, as the page shows it. */
  readonly shown: object;
  readonly copies: PlaceCopyPaths;
  /** Saves the withdrawal. Returns false if that fails, after telling the member. */
  readonly saveWithdrawal: () => Promise<boolean>;
  readonly success?: string;
  /** Milliseconds for which the success message shows. */
  readonly successTime: number;
}

/** Places are never deleted, only set to inactive. */
export const inactive = { IsActive: false };

/**
 * Cancels a place once the member has confirmed it, then reloads the start page. If that fails, the
 * page stays open.
 */
@Injectable()
export class Withdrawal {
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);

  readonly withdraw = oneAtATime(async (request: WithdrawalRequest) => {
    const { title = 'Remove Session', question, shown, copies, saveWithdrawal } = request;
    const isSure = await this.overlays.confirm(title, question, { removes: true });
    if (!isSure) return;
    const isCancelled = await this.overlays.withLoader(
      'Please wait',
      async () =>
        (await this.places.compare(copies, shown)) === 'unchanged' && (await saveWithdrawal()),
    );
    if (!isCancelled) return;
    const { success = 'Session removed successfully', successTime: duration } = request;
    this.overlays.toast(success, { duration });
    await this.navigation.reset();
  });
}
