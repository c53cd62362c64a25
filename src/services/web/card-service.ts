import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import type { Card, CardToken } from '../../phone/card-plugin.ts';
import { HttpError, WebRequests } from './web-requests.ts';

/** Calls the card service directly, for browsers and phones without its plugin (`cardPlugin`). */
@Injectable({ providedIn: 'root' })
export class CardService {
  private readonly web = inject(WebRequests);

  /** `accountKey` belongs to the account that will charge the card. */
  async tokenFor(accountKey: string, card: Card): Promise<CardToken> {
    const { number, expMonth, expYear, cvc, name, currency } = card;
    const form = { card: { number, exp_month: expMonth, exp_year: expYear, cvc, name, currency } };
    try {
      const { id } = await this.web.submitForm<{ readonly id: string }>(
        clubSettings.cardTokenURL,
        form,
        { Authorization: `Bearer ${accountKey}` },
      );
      return { kind: 'made', id };
    } catch (failure) {
      const message = failure instanceof HttpError && errorMessageIn(failure.body);
      if (message) return { kind: 'refused', message };
      throw failure;
    }
  }
}

function errorMessageIn(response: unknown): string | undefined {
  return (response as { error?: { message?: string } } | null)?.error?.message;
}
