import { inject, Injectable } from '@angular/core';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { oneAtATime } from '../../services/taps/one-at-a-time.ts';
import { PlaceCheck } from './place-check.ts';
import type { PlaceCopyPaths } from './place-copies.ts';

export interface WithdrawalRequest {
  /** Heads the question. */
  readonly title?: string;
  readonly question: string;
  /** What is given up, as the page shows it: the place, or one date of it. */
  readonly shown: object;
  /** Where its copies lie. */
  readonly copies: PlaceCopyPaths;
  /** Ends the place; gives false when that was refused, which the member has been told. */
  readonly endPlace: () => Promise<boolean>;
  readonly success?: string;
  /** Milliseconds for which the success shows. */
  readonly successTime: number;
}

/** What leaves a copy of a place standing, without its holder. Nothing is deleted. */
export const inactive = { IsActive: false };

/** Giving up a place, up to the fresh start page. After a refusal the page stays. */
@Injectable()
export class Withdrawal {
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);

  readonly withdraw = oneAtATime(async (request: WithdrawalRequest) => {
    const { title = 'Session Remove', question, shown, copies, endPlace } = request;
    const isSure = await this.overlays.confirm(title, question, { removes: true });
    if (!isSure) return;
    const hasLeft = await this.overlays.withLoader(
      'Please wait',
      async () => (await this.places.isUnchanged(copies, shown)) && endPlace(),
    );
    if (!hasLeft) return;
    const { success = 'Session removed successfully', successTime: duration } = request;
    this.overlays.toast(success, { duration });
    await this.navigation.reset();
  });
}
