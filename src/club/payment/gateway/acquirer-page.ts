import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, filter, firstValueFrom, map, type Observable } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import type { PaymentTarget } from '../check/payable.ts';
import { UnconfirmedPayments } from '../check/unconfirmed-payments.ts';
import { type PaymentRequest, paymentRequestsPath } from '../request/payment-request.ts';
import { GatewayPage, pause, type PaymentPageResult } from './gateway-page.ts';

/** Addresses below the payment gateway. Each feature has its own. */
export interface AcquirerAddresses {
  /** Opens the payment page: "api/makePaymentUrl". */
  readonly start: string;
  /** Loads when the payment has ended: "response.jsp". */
  readonly response: string;
}

/** A saved payment request. */
interface AcquirerPayment {
  /** As in `KeyedPaymentRequest`: "Session". */
  readonly kind: string;
  readonly key: string;
  readonly paysFor: readonly PaymentTarget[];
}

/** Card payments on the page of the acquirer, the bank that takes the club's card payments. */
@Injectable({ providedIn: 'root' })
export class AcquirerPage {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly firebase = inject(FirebaseService);
  private readonly pages = inject(GatewayPage);
  private readonly settings = inject(SharedServices);

  /**
   * Opens the page and waits until the platform has recorded the outcome on the request. Calls
   * `onPaid` if it was paid.
   */
  async pay(
    { kind, key, paysFor }: AcquirerPayment,
    { start, response }: AcquirerAddresses,
    onPaid: () => Promise<unknown>,
  ): Promise<PaymentPageResult> {
    const service = new URL(this.settings.getAppEngineUrl(), document.baseURI).href;
    const endings = new Map<string, 'finished' | 'cancelled'>([
      [service + response, 'finished'],
      [`${service}info.jsp`, 'cancelled'],
    ]);
    const address = `${service}${start}?key=${key}`;
    const ending = (loaded: string) => endings.get(loaded);
    const recorded = this.recordedOutcome(kind, key);
    const { outcome, closed, close } = await this.pages.visit(address, ending, paysFor, {
      recorded: recorded.pipe(map(() => 'finished')),
    });
    const recordedResult = () => firstValueFrom(recorded, { defaultValue: 'unknown' as const });
    if (!outcome) {
      // The member may have paid, but the app couldn't see the bank's page.
      if (!this.pages.canSeeResult())
        void recordedResult().then((result) => result === 'paid' && onPaid());
      return 'left early';
    }
    const handleOutcome = async () => {
      const result = outcome === 'cancelled' ? 'not paid' : await recordedResult();
      if (result === 'paid') await onPaid();
      if (result === 'not paid') await this.unconfirmed.remove(paysFor);
    };
    // If the member closes the finished page, don't wait any longer. The outcome is still handled
    // in the background.
    await Promise.race([handleOutcome(), firstValueFrom(closed)]);
    await pause(1000);
    close();
    return 'ended';
  }

  /** Emits once the platform has recorded the outcome. Never emits if the request can't be read. */
  private recordedOutcome(kind: string, requestKey: string): Observable<'paid' | 'not paid'> {
    const request = this.firebase.live<PaymentRequest>(
      `${paymentRequestsPath(kind)}/${requestKey}`,
    );
    return request.pipe(
      filter((record) => record?.TransactionNo === requestKey),
      map((record) => (record?.IsPaid === true ? 'paid' : 'not paid')),
      catchError((error: unknown) => {
        console.error('The outcome of a payment could not be read', error);
        return EMPTY;
      }),
    );
  }
}
