import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests } from './nest-requests.ts';

/** A card payment for an entry in a tournament, sent as a form in this order. */
interface EntryCheckoutRequest {
  readonly amount: string;
  readonly description: 'turnament payment';
  /** 0 where the card account doesn't say it. */
  readonly currency: string | 0;
  readonly source: 'no_need';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen method's setup. */
  readonly setupKey: string;
  /** Who plays. */
  readonly memberKey: string;
  /** The whole entry, which the service writes once it is paid. */
  readonly turnamentDetails: object;
}

/** Tournaments, which the service spells so: `/turnament/…` */
@Injectable({ providedIn: 'root' })
export class NestTurnament {
  private readonly nest = inject(NestRequests);

  checkout(request: EntryCheckoutRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/turnament/getpaymentsession', request);
  }
}
