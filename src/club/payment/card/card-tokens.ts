import { inject, Injectable } from '@angular/core';
import { cardPlugin, type CardToken } from '../../../phone/card-plugin.ts';
import { CardService } from '../../../services/web/card-service.ts';
import type { GatewayProperties } from '../method/payment-setup.ts';
import { type CardDetails, cardForService } from './card-details.ts';

/**
 * Exchanges a typed card for a token of the card service. All later requests contain only the
 * token, so that nobody else sees the card.
 */
@Injectable({ providedIn: 'root' })
export class CardTokens {
  private readonly service = inject(CardService);

  /** `account` is the one that will charge the card. */
  async tokenFor(card: CardDetails, account: GatewayProperties | undefined): Promise<CardToken> {
    const accountKey = account?.SharedSecret;
    if (!accountKey) return failed('Payment is not available, please try again...');
    try {
      const createToken = cardPlugin() ?? ((...args) => this.service.tokenFor(...args));
      return await createToken(accountKey, cardForService(card, account.Currency));
    } catch {
      // Don't log the error: it can contain the card.
      return failed("We couldn't verify your card. Please check your connection and try again.");
    }
  }
}

function failed(message: string): CardToken {
  return { kind: 'refused', message };
}
