import { inject, Injectable } from '@angular/core';
import {
  EMPTY,
  firstValueFrom,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  take,
  timer,
} from 'rxjs';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import type { Payable } from '../check/payable.ts';
import { UnconfirmedPayments } from '../check/unconfirmed-payments.ts';

interface GatewayVisit<Outcome> {
  /** None when the member closed the page before it had a result. */
  readonly outcome: Outcome | undefined;
  /** Emits once, also later. */
  readonly closed: Observable<void>;
  close(): void;
}

/** A payment page that tells its result by the address it ends on. */
@Injectable({ providedIn: 'root' })
export class GatewayPage {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly browser = inject(InAppBrowser);

  /**
   * Shows the page until a loaded address is a result. The page stays open after that: whoever
   * asked closes it.
   */
  async visit<Outcome>(
    address: string,
    outcomeOf: (loaded: string) => Outcome | undefined,
    paysFor: readonly Payable[],
  ): Promise<GatewayVisit<Outcome>> {
    this.unconfirmed.add(paysFor);
    const page = this.browser.open(address);
    const result = page.loaded.pipe(
      map(outcomeOf),
      mergeMap((outcome) => (outcome === undefined ? EMPTY : of(outcome))),
    );
    const outcome = await firstValueFrom(
      merge(result, page.closed.pipe(map(() => undefined))).pipe(take(1)),
    );
    return { outcome, closed: page.closed, close: () => page.close() };
  }
}

/** Leaves the member the time to read how a page ended. */
export async function pause(milliseconds: number): Promise<void> {
  await firstValueFrom(timer(milliseconds));
}
