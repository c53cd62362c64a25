import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** A member's card that the card service has saved. */
export interface SavedCard {
  readonly id: string;
  readonly last4?: string;
  /** The cardholder's name. */
  readonly name?: string;
  readonly brand?: string;
}

export interface CardReqObj {
  /** The service's spelling. */
  readonly custmerId: string;
  readonly accountId: string;
  /** A token from the card service. */
  readonly source: string;
}

type CardList = readonly SavedCard[] | null;

/** Cards that members have saved with their club's card account: `/stripeconnect/…` */
@Injectable({ providedIn: 'root' })
export class NestStripeconnect {
  private readonly nest = inject(NestRequests);

  /** The list is either `data` itself or `data.data`. */
  cards(
    accountID: string,
    custmerID: string,
  ): Promise<NestResponse<CardList | { readonly data?: CardList }>> {
    return this.nest.get('/stripeconnect/cards', { accountID, custmerID });
  }

  addCard(card: CardReqObj): Promise<NestResponse> {
    return this.nest.post('/stripeconnect/addcard', card);
  }
}
