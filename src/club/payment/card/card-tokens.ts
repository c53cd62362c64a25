import { inject, Injectable } from '@angular/core';
import { cardPlugIn, type CardToken } from '../../../phone/card-plug-in.ts';
import { CardService } from '../../../services/web/card-service.ts';
import { type CardDetails, typedCard } from './card-details.ts';
import type { GatewayProperties } from '../choice/payment-setup.ts';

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
      const make = cardPlugIn() ?? ((...asked) => this.service.tokenFor(...asked));
      return await make(accountKey, typedCard(card, account.Currency));
    } catch {
      // What failed may hold the card, so that it goes into no log.
      return refusal(
        'The card could not be checked. Please look at your connection and try again.',
      );
    }
  }
}

function refusal(message: string): CardToken {
  return { kind: 'refused', message };
}
