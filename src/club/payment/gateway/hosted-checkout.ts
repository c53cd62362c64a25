import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { httpErrorMessage } from '../../../services/web/http-error-message.ts';
import type { CheckoutSession } from '../../../services/web/payment-requests.ts';
import type { PaymentTarget } from '../check/payable.ts';
import { UnconfirmedPayments } from '../check/unconfirmed-payments.ts';
import type { PaymentPageResult } from './gateway-page.ts';

/** Card payments on the platform's own page. The app never sees the card. */
@Injectable({ providedIn: 'root' })
export class HostedCheckout {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly browser = inject(InAppBrowser);
  private readonly overlays = inject(Overlays);
  private readonly settings = inject(SharedServices);

  /**
   * Creates a checkout session, opens its card page and waits until the member has closed it. The
   * platform records the payment itself. Asks first if an earlier payment may have gone through.
   */
  async pay(
    session: () => Promise<CheckoutSession>,
    paysFor: readonly PaymentTarget[] = [],
    page: 'stripe' | 'subscription' = 'stripe',
    failureText?: string,
  ): Promise<PaymentPageResult> {
    if (!(await this.unconfirmed.confirmPayingAgain(paysFor))) return 'not started';
    const id = await this.overlays.withLoader(
      "Please wait don't press back or close button...",
      () => this.sessionId(session, failureText),
    );
    if (!id) return 'not started';
    const address = `${this.settings.getStripePaymentURL()}/${page}/${id}`;
    await this.unconfirmed.add(paysFor);
    await firstValueFrom(this.browser.open(address, 'Card payment').closed);
    this.unconfirmed.watchForConfirmation(paysFor);
    return 'ended';
  }

  /** Shows a general text if the platform gives no reason. */
  showError(message?: string): void {
    this.overlays.toast(message || "We couldn't start the payment. Please try again.", {
      kind: 'error',
      duration: 4000,
    });
  }

  private async sessionId(
    session: () => Promise<CheckoutSession>,
    failureText?: string,
  ): Promise<string | undefined> {
    try {
      const { status, data, message } = await session();
      const isReady = Number(status) === 200;
      const id = isReady ? (data?.sessionId ?? data?.id) : undefined;
      if (!id) this.showError((!isReady && message) || failureText);
      return id;
    } catch (failure) {
      console.error("The checkout session couldn't be created", failure);
      this.showError(httpErrorMessage(failure) || failureText);
      return undefined;
    }
  }
}
