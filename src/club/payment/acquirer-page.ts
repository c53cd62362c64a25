import { inject, Injectable } from '@angular/core';
import { catchError, filter, firstValueFrom, map, of } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { GatewayPage, type GatewayVisit } from './gateway-page.ts';
import { type PaymentRequest, paymentRequestsPath } from './payment-request.ts';

/** Where the payment-gateway service has the acquirer's page for a feature. */
export interface AcquirerAddresses {
  /** Opens the page for a payment request: "api/makePaymentUrl". */
  readonly start: string;
  /** The page has finished: "response.jsp". */
  readonly response: string;
}

/** Card payment on the acquirer's own page. */
@Injectable({ providedIn: 'root' })
export class AcquirerPage {
  private readonly firebase = inject(FirebaseService);
  private readonly pages = inject(GatewayPage);
  private readonly settings = inject(SharedServices);

  /**
   * Shows the page and, once it has finished, waits until the platform has noted on the request
   * what came of it. There is no outcome when the member closed the page before.
   */
  async visit(
    kind: string,
    requestKey: string,
    { start, response }: AcquirerAddresses,
  ): Promise<GatewayVisit<'paid' | 'unpaid'>> {
    const service = new URL(this.settings.getAppEngineUrl(), document.baseURI).href;
    const results = new Map<string, 'left' | 'finished'>([
      [`${service}info.jsp`, 'left'],
      [service + response, 'finished'],
    ]);
    const visit = await this.pages.visit(`${service}${start}?key=${requestKey}`, (address) =>
      results.get(address),
    );
    if (!visit.outcome) return { ...visit, outcome: undefined };
    const outcome =
      visit.outcome === 'finished' ? await this.readBack(kind, requestKey) : ('unpaid' as const);
    return { ...visit, outcome };
  }

  private readBack(kind: string, requestKey: string): Promise<'paid' | 'unpaid'> {
    const request = this.firebase.live<PaymentRequest>(
      `${paymentRequestsPath(kind)}/${requestKey}`,
    );
    return firstValueFrom(
      request.pipe(
        filter((record) => record?.TransactionNo === requestKey),
        map((record) => (record?.IsPaid === true ? 'paid' : 'unpaid')),
        catchError((refusal: unknown) => {
          console.error('The outcome of a payment could not be read', refusal);
          return of('unpaid' as const);
        }),
      ),
    );
  }
}
