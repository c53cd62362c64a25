import { inject, Injectable } from '@angular/core';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { ToastOptions } from '../../services/overlays/toasts.ts';
import type { NestResponse } from '../../services/web/nest/nest-requests.ts';
import { paymentOutcome } from '../../services/web/payment-outcome.ts';
import type { CheckoutSession } from '../../services/web/payment-requests.ts';
import type { Payable } from './check/payable.ts';
import { PaymentCheck } from './check/payment-check.ts';
import { UnconfirmedPayments } from './check/unconfirmed-payments.ts';
import { warnMayHavePaid } from './check/warn-may-have-paid.ts';
import { HostedCheckout } from './gateway/hosted-checkout.ts';
import { injectSuccessScreen } from './success-screen.ts';

/** Milliseconds for which the member reads that the payment went through. */
const THANKS = 4000;

/** What a feature says about its payments without a card. */
export interface PlatformPaymentTexts {
  readonly success: string;
  /** Where the service gives no reason of its own. */
  readonly failure: string;
  readonly failureLook?: ToastOptions;
  /** Where nobody knows what became of it, and it doesn't show on the home screen. */
  readonly unknown?: string;
  readonly successOptions?: ToastOptions;
  /** For a booking that costs nothing: after no answer the member may just try again. */
  readonly isFree?: boolean;
  /** The amount that the pay screen thanks for before the fresh start; without it that comes at once. */
  readonly paidAmount?: string;
  /** Milliseconds for which it does so, where not for the usual time. */
  readonly thanksTime?: number;
  /** For which the member is asked before a second payment while nobody knows what became of this one. */
  readonly paysFor?: readonly Payable[];
}

/**
 * Payments that a service of the platform takes and records by itself: the feature hands in its
 * request, one for every way to pay. A page provides it and shows `paid` on its pay screen.
 */
@Injectable()
export class PlatformRecordedPayment {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly checkout = inject(HostedCheckout);
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  private readonly successScreen = injectSuccessScreen<string>();
  /** What has just been paid. */
  readonly paid = this.successScreen.paid;

  /** Whether all of them are still to be paid. If not, the member has been told, and begins anew. */
  areStillPayable(paysFor: readonly Payable[]): Promise<boolean> {
    return this.paymentCheck.areStillPayable(paysFor, this.navigation);
  }

  /** On the platform's card page. However that ends, the fresh start page shows what came of it. */
  async byCard(
    session: () => Promise<CheckoutSession>,
    paysFor: readonly Payable[] = [],
    failureText?: string,
  ): Promise<void> {
    const hasLeft = await this.checkout.pay(session, paysFor, 'stripe', failureText);
    if (hasLeft) await this.navigation.reset();
  }

  /** Gives true once the service has taken it; `told` runs then, before the fresh start. */
  async withoutCard(
    request: () => Promise<NestResponse>,
    texts: PlatformPaymentTexts,
    told: () => void = () => undefined,
  ): Promise<boolean> {
    const { paysFor = [] } = texts;
    this.unconfirmed.add(paysFor);
    const outcome = await this.overlays.withLoader(
      "Please wait don't press back or close button...",
      () => paymentOutcome(request()),
    );
    if (outcome.kind !== 'unknown') this.unconfirmed.remove(paysFor);
    if (outcome.kind === 'unknown' && !texts.isFree) {
      warnMayHavePaid(this.overlays, texts.unknown);
      return false;
    }
    if (outcome.kind !== 'taken') {
      const reason = outcome.kind === 'refused' && outcome.message;
      this.overlays.toast(reason || texts.failure, {
        kind: 'error',
        duration: 3000,
        closeButton: true,
        ...texts.failureLook,
      });
      return false;
    }
    this.overlays.toast(texts.success, { duration: 5000, ...texts.successOptions });
    told();
    if (texts.paidAmount === undefined) await this.navigation.reset();
    else await this.successScreen.show(texts.paidAmount, texts.thanksTime ?? THANKS);
    return true;
  }
}
