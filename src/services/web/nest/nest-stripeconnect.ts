import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** A card that the card service keeps for a member. */
export interface SavedCard {
  readonly id: string;
  readonly last4?: string;
  /** On the card. */
  readonly name?: string;
  readonly brand?: string;
}

/** A card for a customer. The first name is spelled so. */
export interface CardReqObj {
  readonly custmerId: string;
  readonly accountId: string;
  /** A token of the card service. */
  readonly source: string;
}

type CardList = readonly SavedCard[] | null;

/** The cards that members have saved at the clubs' card accounts: `/stripeconnect/…` */
@Injectable({ providedIn: 'root' })
export class NestStripeconnect {
  private readonly nest = inject(NestRequests);

  /** The list lies in the data or is the data itself. */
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
