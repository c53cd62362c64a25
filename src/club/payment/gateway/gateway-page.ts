import { inject, Injectable } from '@angular/core';
import {
  EMPTY,
  filter,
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
import { SharedServices } from '../../../services/settings/shared-services.ts';
import type { PaymentTarget } from '../check/payable.ts';
import { UnconfirmedPayments } from '../check/unconfirmed-payments.ts';
import type { GatewayName } from '../method/payment-setup.ts';

/**
 * What happened on a payment page.
 * - "ended": paid or not. Only the club's records show which.
 * - "left early": the member closed the page before it showed a result.
 * - "not started": the page didn't open. The member knows why.
 */
export type PaymentPageResult = 'ended' | 'left early' | 'not started';

/** The result in the platform's records. If only the app records the payment, its method. */
type PaymentRecording<Outcome> =
  | { readonly recorded: Observable<Outcome>; readonly appRecordedMethod?: undefined }
  | { readonly appRecordedMethod: GatewayName; readonly recorded?: undefined };

interface GatewayVisit<Outcome> {
  /** Undefined if the member closed the page before it showed a result. */
  readonly outcome: Outcome | undefined;
  /** Emits once, even to late subscribers. */
  readonly closed: Observable<void>;
  close(): void;
}

/** Opens payment pages that report their result through the address that they load last. */
@Injectable({ providedIn: 'root' })
export class GatewayPage {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly browser = inject(InAppBrowser);
  private readonly settings = inject(SharedServices);

  /**
   * False in a browser if the payment gateway has another origin than the app. To try this with the
   * local platform, set `AppEngineUrl` to "http://127.0.0.1:8100/gateway/".
   */
  canSeeResult(): boolean {
    return this.browser.reportsAddress(this.settings.getAppEngineUrl());
  }

  /**
   * Opens the page and waits until an address gives a result. The page then stays open until the
   * caller closes it. If the app can't see the address, it waits for `recorded` instead.
   */
  async visit<Outcome>(
    address: string,
    outcomeOf: (loaded: string) => Outcome | undefined,
    paysFor: readonly PaymentTarget[],
    { recorded = EMPTY, appRecordedMethod }: PaymentRecording<Outcome>,
  ): Promise<GatewayVisit<Outcome>> {
    await this.unconfirmed.add(paysFor, appRecordedMethod);
    const page = this.browser.open(address, 'Payment');
    const reported = page.loaded.pipe(
      filter((loaded) => this.canReportResult(loaded)),
      map(outcomeOf),
      mergeMap((outcome) => (outcome === undefined ? EMPTY : of(outcome))),
    );
    const result = this.canSeeResult() ? reported : recorded;
    const outcome = await firstValueFrom(
      merge(result, page.closed.pipe(map(() => undefined))).pipe(take(1)),
    );
    return { outcome, closed: page.closed, close: () => page.close() };
  }

  /**
   * False for pages of the app, so that a link to one can't pass for a payment. The gateway can have
   * the app's origin, and a result can come from any other host.
   */
  private canReportResult(address: string): boolean {
    const gateway = new URL(this.settings.getAppEngineUrl(), document.baseURI).href;
    return !address.startsWith(`${location.origin}/`) || address.startsWith(gateway);
  }
}

/** Gives the member time to read the page's final message. */
export async function pause(milliseconds: number): Promise<void> {
  await firstValueFrom(timer(milliseconds));
}
