import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import type { NestResponse } from '../../services/web/nest-service.ts';
import { refusalMessage } from '../../services/web/refusal-message.ts';

/** What the nest service answers for a checkout session. Wallets name the session `id`. */
export type CheckoutSession = NestResponse<{ sessionId?: string; id?: string } | null>;

const FAILED = 'Payment could not be started, please try again';

/** Payment by card on the platform's own card page. The app never sees the card. */
@Injectable({ providedIn: 'root' })
export class HostedCheckout {
  private readonly browser = inject(InAppBrowser);
  private readonly overlays = inject(Overlays);
  private readonly settings = inject(SharedServices);

  /**
   * Asks for a checkout session, shows its card page, and resolves when the member has left it:
   * true then, whatever became of the payment, which the platform records itself. A checkout that
   * can't begin is told to the member and gives false.
   */
  async pay(
    session: () => Promise<CheckoutSession>,
    page: 'stripe' | 'subscription' = 'stripe',
  ): Promise<boolean> {
    const id = await this.overlays.during("Please wait don't press back or close button...", () =>
      this.sessionId(session),
    );
    if (!id) return false;
    const address = `${this.settings.getStripePaymentURL()}/${page}/${id}`;
    await firstValueFrom(this.browser.open(address).closed);
    return true;
  }

  private async sessionId(session: () => Promise<CheckoutSession>): Promise<string | undefined> {
    let message: string | undefined;
    try {
      const answer = await session();
      const id = Number(answer.status) === 200 && (answer.data?.sessionId ?? answer.data?.id);
      if (id) return id;
      message = answer.message;
    } catch (failure) {
      console.error('No checkout session', failure);
      message = refusalMessage(failure);
    }
    this.overlays.toast(message || FAILED, { kind: 'error', duration: 4000 });
    return undefined;
  }
}
