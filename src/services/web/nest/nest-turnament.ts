import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests } from './nest-requests.ts';

/** Starts a card payment for a tournament entry. Sent as a form, with the fields in this order. */
interface EntryCheckoutRequest {
  readonly amount: string;
  readonly description: 'turnament payment';
  /** 0 if the card account has no currency. */
  readonly currency: string | 0;
  readonly source: 'no_need';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen payment method's setup. */
  readonly setupKey: string;
  /** The player's key. */
  readonly memberKey: string;
  /** The whole record of the entry. The service saves it after the payment. */
  readonly turnamentDetails: object;
}

/** Tournaments, in the service's spelling: `/turnament/…` */
@Injectable({ providedIn: 'root' })
export class NestTurnament {
  private readonly nest = inject(NestRequests);

  checkout(request: EntryCheckoutRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/turnament/getpaymentsession', request);
  }
}
