import { inject, Injectable } from '@angular/core';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { ToastOptions } from '../../services/overlays/toasts.ts';
import type { NestResponse } from '../../services/web/nest/nest-requests.ts';
import { type PaymentOutcome, paymentOutcome } from '../../services/web/payment-outcome.ts';
import type { CheckoutSession } from '../../services/web/payment-requests.ts';
import type { Payable, PaymentTarget } from './check/payable.ts';
import { PaymentCheck } from './check/payment-check.ts';
import { UnconfirmedPayments } from './check/unconfirmed-payments.ts';
import { HostedCheckout } from './gateway/hosted-checkout.ts';
import { injectSuccessScreen } from './success-screen.ts';

/** Milliseconds for which the success screen shows. */
const SUCCESS_TIME = 4000;

/** Texts and options for payments without a card page. */
export interface PlatformPaymentTexts {
  readonly success: string;
  /** Shown if the service gives no reason. */
  readonly failure: string;
  readonly failureOptions?: ToastOptions;
  /**
   * Shown if the outcome is unknown. By default, it names the place where `paysFor` shows the
   * payment.
   */
  readonly unknown?: string;
  readonly successOptions?: ToastOptions;
  /** The amount on the success screen. Without it, the start page reloads at once. */
  readonly paidAmount?: string;
  /** Milliseconds for which the success screen shows, if not the default. */
  readonly successTime?: number;
  /** What is paid for. If the outcome is unknown, the app asks before a second payment. */
  readonly paysFor?: readonly PaymentTarget[];
}

/**
 * Takes payments that a service of the platform records. The feature supplies the request for each
 * payment method. Provide this service in the page, which shows `paid` on its pay screen.
 */
@Injectable()
export class PlatformRecordedPayment {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly checkout = inject(HostedCheckout);
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  private readonly successScreen = injectSuccessScreen<string>();
  /** The amount that has just been paid. */
  readonly paid = this.successScreen.paid;

  /** If one of them can't be paid any more, this tells the member and reloads the start page. */
  areStillPayable(paysFor: readonly Payable[]): Promise<boolean> {
    return this.paymentCheck.areStillPayable(paysFor, this.navigation);
  }

  /**
   * Opens the platform's card page, then reloads the start page, which shows whether it was paid.
   */
  async byCard(
    session: () => Promise<CheckoutSession>,
    paysFor: readonly PaymentTarget[] = [],
    failureText?: string,
  ): Promise<void> {
    const result = await this.checkout.pay(session, paysFor, 'stripe', failureText);
    if (result === 'ended') await this.navigation.reset();
  }

  /** `onPaid` runs before the start page reloads. Tells the member about any other outcome. */
  async withoutCard(
    request: () => Promise<NestResponse>,
    texts: PlatformPaymentTexts,
    onPaid: () => void = () => undefined,
  ): Promise<PaymentOutcome> {
    const { paysFor = [] } = texts;
    await this.unconfirmed.add(paysFor);
    const outcome = await this.overlays.withLoader(
      "Please wait don't press back or close button...",
      () => paymentOutcome(request()),
    );
    if (outcome.kind === 'unknown') {
      this.unconfirmed.warn(paysFor, texts.unknown);
      return outcome;
    }
    await this.unconfirmed.remove(paysFor);
    if (outcome.kind === 'refused') {
      this.overlays.toast(outcome.message || texts.failure, {
        kind: 'error',
        duration: 3000,
        closeButton: true,
        ...texts.failureOptions,
      });
      return outcome;
    }
    this.overlays.toast(texts.success, { duration: 5000, ...texts.successOptions });
    onPaid();
    if (texts.paidAmount === undefined) await this.navigation.reset();
    else await this.successScreen.show(texts.paidAmount, texts.successTime ?? SUCCESS_TIME);
    return outcome;
  }
}
