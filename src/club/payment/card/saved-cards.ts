import { inject, Injectable } from '@angular/core';
import type { FormError } from '../../../services/forms/checks.ts';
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
  /** The message, where there is one, is for the member to read. */
  | { readonly kind: 'refused'; readonly message?: string };

/**
 * The cards that members keep at the clubs' card accounts. The card service holds them for its
 * customers; a member has one customer at each account, and children use their parent's.
 */
@Injectable({ providedIn: 'root' })
export class SavedCards {
  private readonly customers = inject(NestQvkids);
  private readonly cards = inject(NestStripeconnect);
  private readonly tokens = inject(CardTokens);

  /** The id of the member's customer, who is made when there is none. */
  async customerAt(accountId: string, member: CardInputObj): Promise<string | undefined> {
    const known = await this.customerOf(accountId, member.parentMemberKey);
    if (known) return known;
    await this.customers.createCardCustomer(member);
    return this.customerOf(accountId, member.parentMemberKey);
  }

  /** Rejects where the platform can't say it: nobody may seem to keep no card then. */
  async list(accountId: string, customerId: string): Promise<readonly SavedCard[]> {
    const { status, data, message } = await this.cards.cards(accountId, customerId);
    const cards = data && 'data' in data ? data.data : data;
    if (Array.isArray(cards)) return cards as readonly SavedCard[];
    if (Number(status) !== 200) throw new Error(`The saved cards are not known: ${message}`);
    return [];
  }

  /** Keeps a card that a member has typed. Gives what is to be told to the member where it can't. */
  async keep(
    card: CardDetails,
    account: GatewayProperties | undefined,
    custmerId: string | undefined,
  ): Promise<FormError<never> | undefined> {
    const accountId = account?.UserId;
    if (!accountId || !custmerId) {
      return notKept("We can't save your card right now. Please try again later.");
    }
    const token = await this.tokens.tokenFor(card, account);
    if (token.kind === 'refused') return notKept(token.message, 6000);
    const outcome = await this.add({ custmerId, accountId, source: token.id });
    return outcome.kind === 'refused'
      ? notKept(outcome.message || 'Failed to add card')
      : undefined;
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

  private async customerOf(accountId: string, parentKey: string): Promise<string | undefined> {
    const { data } = await this.customers.cardCustomer(accountId, parentKey);
    return data?.ID || undefined;
  }
}

function notKept(message: string, duration = 3000): FormError<never> {
  return { message, duration, closeButton: true };
}
