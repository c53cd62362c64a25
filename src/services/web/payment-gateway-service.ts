import { inject, Injectable } from '@angular/core';
import { SharedServices } from '../settings/shared-services.ts';
import type { NestResponse } from './nest/nest-requests.ts';
import { WebRequests } from './web-requests.ts';

/** Charges a card immediately. Sent as a form, with the fields in this order. */
interface ChargeRequest {
  /** From the card service, in place of the card's details. */
  readonly token: string;
  readonly amount: string;
  readonly currency: string;
  readonly description: string;
}

interface ChargeResponse {
  /** "Success" only means that the request was accepted. See `data.status` for the payment. */
  readonly response?: string;
  readonly data?: { readonly status?: string } | null;
  readonly message?: string;
}

/** The payment-gateway service, except for its card pages, which open in the in-app browser. */
@Injectable({ providedIn: 'root' })
export class PaymentGatewayService {
  private readonly settings = inject(SharedServices);
  private readonly web = inject(WebRequests);

  /** Converts the response to a `NestResponse`, so that callers can treat all services alike. */
  async charge(merchant: string, request: ChargeRequest): Promise<NestResponse<null>> {
    const address = `${this.settings.getAppEngineUrl()}stripepayment/charge/${encodeURIComponent(merchant)}`;
    const result = await this.web.submitForm<ChargeResponse>(address, request);
    if (result.response !== 'Success') return { status: 400, data: null, message: result.message };
    return result.data?.status === 'succeeded'
      ? { status: 200, type: 'SUCCESS', data: null }
      : { status: 400, data: null, message: 'Please try again..' };
  }
}
