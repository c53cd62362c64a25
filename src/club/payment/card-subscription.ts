import { inject, Injectable, signal } from '@angular/core';
import type { FormError } from '../../services/forms/checks.ts';
import type { SubmitResult } from '../../services/forms/form.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { NestResponse } from '../../services/web/nest/nest-requests.ts';
import { paymentOutcome } from '../../services/web/payment-outcome.ts';
import type { CardDetails } from './card/card-details.ts';
import { CardTokens } from './card/card-tokens.ts';
import type { Payable } from './check/payable.ts';
import { UnconfirmedPayments } from './check/unconfirmed-payments.ts';
import { warnMayHavePaid } from './check/warn-may-have-paid.ts';
import type { GatewayProperties } from './method/payment-setup.ts';

/** Asks the platform for a subscription; no request where something for it is missing. */
type Subscribe = (source: string) => Promise<NestResponse> | undefined;

const declined: FormError<never> = {
  message: 'Payment declined, please try again...',
  duration: 3000,
  closeButton: true,
};

/**
 * Payments that a card makes month by month until they are cancelled. The platform takes and records
 * them by itself: the feature hands in its request. A page provides it and shows `isPaid`. Both ways
 * give, for a form, what is to be told to the member where the card doesn't pay.
 */
@Injectable()
export class CardSubscription {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly tokens = inject(CardTokens);

  private readonly paid = signal(false);
  readonly isPaid = this.paid.asReadonly();

  withNewCard(
    card: CardDetails,
    account: GatewayProperties | undefined,
    paysFor: readonly Payable[],
    subscribe: Subscribe,
  ): Promise<SubmitResult<never>> {
    return this.begin(async () => {
      const token = await this.tokens.tokenFor(card, account);
      return token.kind === 'made'
        ? this.ask(paysFor, subscribe(token.id))
        : { message: token.message, duration: 6000, closeButton: true };
    });
  }

  withSavedCard(
    cardId: string,
    paysFor: readonly Payable[],
    subscribe: Subscribe,
  ): Promise<SubmitResult<never>> {
    return this.begin(() => this.ask(paysFor, subscribe(cardId)));
  }

  private async begin(
    subscribe: () => Promise<FormError<never> | 'taken' | false>,
  ): Promise<SubmitResult<never>> {
    const text = "Please don't press back or close button...";
    const outcome = await this.overlays.withBlockingLoader(text, subscribe);
    if (outcome !== 'taken') return outcome;
    this.paid.set(true);
    this.overlays.toast('Payment successful', { closeButton: true });
    await this.navigation.reset();
    return undefined;
  }

  private async ask(
    paysFor: readonly Payable[],
    answer: ReturnType<Subscribe>,
  ): Promise<FormError<never> | 'taken' | false> {
    if (!answer) return declined;
    this.unconfirmed.add(paysFor);
    const { kind } = await paymentOutcome(answer, ({ status }) => Number(status) === 200);
    if (kind === 'unknown') warnMayHavePaid(this.overlays);
    else this.unconfirmed.remove(paysFor);
    return { taken: 'taken' as const, refused: declined, unknown: false as const }[kind];
  }
}
