import { inject, Injectable } from '@angular/core';
import { SharedServices } from '../settings/shared-services.ts';
import type { NestResponse } from './nest/nest-requests.ts';
import { WebRequests } from './web-requests.ts';

/** A card to charge at once, sent as a form in this order. */
interface ChargeRequest {
  /** Stands for the card. */
  readonly token: string;
  readonly amount: string;
  readonly currency: string;
  readonly description: string;
}

interface ChargeAnswer {
  /** "Success" when the request was accepted; whether the card has paid is another question. */
  readonly response?: string;
  readonly data?: { readonly status?: string } | null;
  readonly message?: string;
}

/** What the payment-gateway service does without a page of its own. */
@Injectable({ providedIn: 'root' })
export class PaymentGatewayService {
  private readonly settings = inject(SharedServices);
  private readonly web = inject(WebRequests);

  /** Answers as the other services do. */
  async charge(merchant: string, request: ChargeRequest): Promise<NestResponse<null>> {
    const address = `${this.settings.getAppEngineUrl()}stripepayment/charge/${encodeURIComponent(merchant)}`;
    const answer = await this.web.submitForm<ChargeAnswer>(address, request);
    if (answer.response !== 'Success') return { status: 400, data: null, message: answer.message };
    return answer.data?.status === 'succeeded'
      ? { status: 200, type: 'SUCCESS', data: null }
      : { status: 400, data: null, message: 'Please try again..' };
  }
}
