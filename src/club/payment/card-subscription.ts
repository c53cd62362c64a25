/*
 * Charges a card for a subscription, either with a token made from a typed card or with the id of
 * a saved one. Both ways run through `start`, which blocks the page and handles success, and
 * `charge`, which sends the request and sorts its outcome into taken, refused or unknown. The
 * targets are noted as unconfirmed before the request and released once the outcome is known, so
 * an unknown outcome leaves them noted.
 */
import { inject, Injectable, signal } from '@angular/core';
import type { FormError } from '../../services/forms/checks.ts';
import { sent, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { NestResponse } from '../../services/web/nest/nest-requests.ts';
import { paymentOutcome } from '../../services/web/payment-outcome.ts';
import type { CardDetails } from './card/card-details.ts';
import { CardTokens } from './card/card-tokens.ts';
import type { PaymentTarget } from './check/payable.ts';
import { UnconfirmedPayments } from './check/unconfirmed-payments.ts';
import type { GatewayProperties } from './method/payment-setup.ts';

/** Requests a subscription from the platform. Returns undefined if the request lacks a detail. */
type Subscribe = (source: string) => Promise<NestResponse> | undefined;

/**
 * Names no field, since a refusal concerns the payment as a whole.
 */
const declined: FormError<never> = {
  kind: 'error',
  message: 'Payment declined, please try again...',
  duration: 3000,
  closeButton: true,
};

/**
 * Starts monthly card payments, which run until they are cancelled. The platform takes and records
 * them, and the feature supplies the request. Provide this service in the page, which shows
 * `isPaid`. "sent" means that the card was charged.
 */
@Injectable()
export class CardSubscription {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly tokens = inject(CardTokens);

  /**
   * Set after a successful charge and not set back here, so it holds for the lifetime of this
   * instance.
   */
  private readonly paid = signal(false);
  readonly isPaid = this.paid.asReadonly();

  /**
   * The token comes first. If the card service refuses the card, `charge` isn't reached, so
   * nothing is noted as unconfirmed and the member sees the service's own message.
   */
  withNewCard(
    card: CardDetails,
    account: GatewayProperties | undefined,
    paysFor: readonly PaymentTarget[],
    subscribe: Subscribe,
  ): Promise<SubmitResult> {
    return this.start(async () => {
      const token = await this.tokens.tokenFor(card, account);
      return token.kind === 'made'
        ? this.charge(paysFor, () => subscribe(token.id))
        : { kind: 'error', message: token.message, duration: 6000, closeButton: true };
    });
  }

  /**
   * The saved card's id takes the place of a token, so the card service isn't asked.
   */
  withSavedCard(
    cardId: string,
    paysFor: readonly PaymentTarget[],
    subscribe: Subscribe,
  ): Promise<SubmitResult> {
    return this.start(() => this.charge(paysFor, () => subscribe(cardId)));
  }

  /**
   * Anything but "sent" goes back to the form unchanged, and the member stays on the page.
   * `isPaid` is set before the navigation, so the page can already show it while the reset is
   * running.
   */
  private async start(subscribe: () => Promise<SubmitResult>): Promise<SubmitResult> {
    const text = "Please don't press back or close button...";
    const result = await this.overlays.withBlockingLoader(text, subscribe);
    if (result.kind !== 'sent') return result;
    this.paid.set(true);
    this.overlays.toast('Payment successful', { closeButton: true });
    await this.navigation.reset();
    return sent;
  }

  private async charge(
    paysFor: readonly PaymentTarget[],
    subscribe: () => ReturnType<Subscribe>,
  ): Promise<SubmitResult> {
    // Must finish before the request starts. If the app stopped in between, a charge could
    // otherwise be under way without a note of it.
    await this.unconfirmed.add(paysFor);
    // Without a response object no request was made, which counts as refused: nothing can have
    // been charged. `Number` accepts the status both as 200 and as "200".
    const response = subscribe();
    const outcome = response
      ? await paymentOutcome(response, ({ status }) => Number(status) === 200)
      : ({ kind: 'refused' } as const);
    switch (outcome.kind) {
      case 'taken':
        await this.unconfirmed.remove(paysFor);
        return sent;
      case 'refused':
        await this.unconfirmed.remove(paysFor);
        return declined;
      case 'unknown':
        // The card may have been charged, so the note stays and the member is warned. "stopped" is
        // returned in place of `declined`, whose text invites another try.
        this.unconfirmed.warn(paysFor);
        return stopped;
    }
  }
}
