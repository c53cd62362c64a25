import { inject, Injectable } from '@angular/core';
import type { Merge } from '../../services/cloud/merge.ts';
import { WriteOutcome } from '../../services/cloud/write-outcome.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { oneAtATime } from '../../services/taps/one-at-a-time.ts';

export interface Leaving {
  readonly question: string;
  /** Ends the place; gives false when that was refused, which the member has been told. */
  readonly endPlace: () => Promise<boolean>;
  /** Milliseconds for which the success shows. */
  readonly successTime: number;
}

/** What leaves a copy of a place standing, without its holder. Nothing is deleted. */
export const inactive = { IsActive: false };

/** Giving up a place, up to the fresh start page. After a refusal the page stays. */
@Injectable()
export class Withdrawal {
  private readonly navigation = inject(Navigation);
  private readonly outcome = inject(WriteOutcome);
  private readonly overlays = inject(Overlays);

  readonly leave = oneAtATime(async ({ question, endPlace, successTime }: Leaving) => {
    if (!(await this.overlays.confirm('Session Remove', question))) return;
    if (!(await endPlace())) return;
    this.overlays.toast('Session removed successfully', { duration: successTime });
    await this.navigation.reset();
  });

  write(merges: readonly Merge[]): Promise<boolean> {
    return this.overlays.during('Please wait', () => this.outcome.accepted(merges));
  }
}
