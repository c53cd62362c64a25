import { inject, Injectable } from '@angular/core';
import type { FormError } from '../../../services/forms/checks.ts';
import { sent, type SubmitResult } from '../../../services/forms/form.ts';
import { httpErrorMessage } from '../../../services/web/http-error-message.ts';
import { type CardInputObj, NestQvkids } from '../../../services/web/nest/nest-qvkids.ts';
import {
  type CardReqObj,
  NestStripeconnect,
  type SavedCard,
} from '../../../services/web/nest/nest-stripeconnect.ts';
import type { GatewayProperties } from '../method/payment-setup.ts';
import type { CardDetails } from './card-details.ts';
import { CardTokens } from './card-tokens.ts';

export type { SavedCard };

type CardAddition =
  | { readonly kind: 'added' }
  /** The member sees the message. It's undefined if the connection was lost. */
  | { readonly kind: 'refused'; readonly message?: string };

/**
 * Cards that members have saved for later payments. The card service stores them for its customers.
 * Each member is one customer per card account, and children share their parent's.
 */
@Injectable({ providedIn: 'root' })
export class SavedCards {
  private readonly customers = inject(NestQvkids);
  private readonly cards = inject(NestStripeconnect);
  private readonly tokens = inject(CardTokens);

  /** Returns the member's customer id, and creates the customer if there is none yet. */
  async findOrCreateCustomer(accountId: string, member: CardInputObj): Promise<string | undefined> {
    const known = await this.findCustomer(accountId, member.parentMemberKey);
    if (known) return known;
    await this.customers.createCardCustomer(member);
    return this.findCustomer(accountId, member.parentMemberKey);
  }

  /**
   * Rejects if the platform reports an error. An empty list would tell the member that their cards
   * are gone.
   */
  async list(accountId: string, customerId: string): Promise<readonly SavedCard[]> {
    const { status, data, message } = await this.cards.cards(accountId, customerId);
    const cards = data && 'data' in data ? data.data : data;
    if (Array.isArray(cards)) return cards as readonly SavedCard[];
    if (Number(status) !== 200) throw new Error(`The saved cards could not be read: ${message}`);
    return [];
  }

  /** Saves a card that the member has typed. */
  async save(
    card: CardDetails,
    account: GatewayProperties | undefined,
    custmerId: string | undefined,
  ): Promise<SubmitResult> {
    const accountId = account?.UserId;
    if (!accountId || !custmerId) {
      return saveError("We can't save your card right now. Please try again later.");
    }
    const token = await this.tokens.tokenFor(card, account);
    if (token.kind === 'refused') return saveError(token.message, 6000);
    const outcome = await this.add({ custmerId, accountId, source: token.id });
    return outcome.kind === 'added' ? sent : saveError(outcome.message || 'Failed to add card');
  }

  async add(card: CardReqObj): Promise<CardAddition> {
    try {
      const { status, message } = await this.cards.addCard(card);
      return Number(status) === 200 ? { kind: 'added' } : { kind: 'refused', message };
    } catch (failure) {
      console.error('The card was not saved', failure);
      return { kind: 'refused', message: httpErrorMessage(failure) };
    }
  }

  private async findCustomer(accountId: string, parentKey: string): Promise<string | undefined> {
    const { data } = await this.customers.cardCustomer(accountId, parentKey);
    return data?.ID || undefined;
  }
}

function saveError(message: string, duration = 3000): FormError<never> {
  return { kind: 'error', message, duration, closeButton: true };
}
