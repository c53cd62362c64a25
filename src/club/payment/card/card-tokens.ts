import { inject, Injectable } from '@angular/core';
import { cardPlugin, type CardToken } from '../../../phone/card-plugin.ts';
import { CardService } from '../../../services/web/card-service.ts';
import type { GatewayProperties } from '../method/payment-setup.ts';
import { type CardDetails, cardForService } from './card-details.ts';

/**
 * Turns the card that a member has typed into a token of the card service, which stands for it in
 * every request. Nobody else gets to see the card.
 */
@Injectable({ providedIn: 'root' })
export class CardTokens {
  private readonly service = inject(CardService);

  /** For the account that will charge the card. */
  async tokenFor(card: CardDetails, account: GatewayProperties | undefined): Promise<CardToken> {
    const accountKey = account?.SharedSecret;
    if (!accountKey) return refusal('Payment is not available, please try again...');
    try {
      const make = cardPlugin() ?? ((...asked) => this.service.tokenFor(...asked));
      return await make(accountKey, cardForService(card, account.Currency));
    } catch {
      // What failed may hold the card, so that it goes into no log.
      return refusal("We couldn't verify your card. Please check your connection and try again.");
    }
  }
}

function refusal(message: string): CardToken {
  return { kind: 'refused', message };
}
