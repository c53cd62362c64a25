import { inject, Injectable } from '@angular/core';
import { catchError, filter, firstValueFrom, map, of } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import type { Payable } from '../check/payable.ts';
import { UnconfirmedPayments } from '../check/unconfirmed-payments.ts';
import { type PaymentRequest, paymentRequestsPath } from '../request/payment-request.ts';
import { GatewayPage, pause } from './gateway-page.ts';

/** Where the payment-gateway service has the acquirer's page for a feature. */
export interface AcquirerAddresses {
  /** Opens the page for a payment request: "api/makePaymentUrl". */
  readonly start: string;
  /** The page has finished: "response.jsp". */
  readonly response: string;
}

/** A payment request that has been written. */
interface AcquirerPayment {
  /** Where requests of its kind lie: `Session`. */
  readonly kind: string;
  readonly key: string;
  readonly paysFor: readonly Payable[];
}

/** Card payment on the acquirer's own page. */
@Injectable({ providedIn: 'root' })
export class AcquirerPage {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly firebase = inject(FirebaseService);
  private readonly pages = inject(GatewayPage);
  private readonly settings = inject(SharedServices);

  /**
   * Shows the page, and waits until the platform has noted on the request what came of it;
   * `whenPaid` tells of a payment. Gives false when the member closed the page before it had ended.
   */
  async pay(
    { kind, key, paysFor }: AcquirerPayment,
    { start, response }: AcquirerAddresses,
    whenPaid: () => Promise<unknown>,
  ): Promise<boolean> {
    const service = new URL(this.settings.getAppEngineUrl(), document.baseURI).href;
    const endings = new Map<string, 'finished' | 'given up'>([
      [service + response, 'finished'],
      [`${service}info.jsp`, 'given up'],
    ]);
    const address = `${service}${start}?key=${key}`;
    const ending = (loaded: string) => endings.get(loaded);
    const { outcome, closed, close } = await this.pages.visit(address, ending, paysFor);
    if (!outcome) return false;
    const told = async () => {
      const isPaid = outcome === 'finished' && (await this.isPaid(kind, key));
      if (isPaid) await whenPaid();
      else if (isPaid === false) this.unconfirmed.remove(paysFor);
    };
    // Who closes the page at its end doesn't wait until the platform has noted it.
    await Promise.race([told(), firstValueFrom(closed)]);
    await pause(1000);
    close();
    return true;
  }

  /** No value when nobody can say. */
  private isPaid(kind: string, requestKey: string): Promise<boolean | undefined> {
    const request = this.firebase.live<PaymentRequest>(
      `${paymentRequestsPath(kind)}/${requestKey}`,
    );
    return firstValueFrom(
      request.pipe(
        filter((record) => record?.TransactionNo === requestKey),
        map((record) => record?.IsPaid === true),
        catchError((error: unknown) => {
          console.error('The outcome of a payment could not be read', error);
          return of(undefined);
        }),
      ),
    );
  }
}
