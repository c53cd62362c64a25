import { inject, Injectable } from '@angular/core';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { ToastLook } from '../../services/overlays/toasts.ts';
import type { NestResponse } from '../../services/web/nest/nest-requests.ts';
import { paymentOutcome } from '../../services/web/payment-outcome.ts';
import type { CheckoutSession } from '../../services/web/payment-requests.ts';
import { BegunPayments } from './look/begun-payments.ts';
import { HostedCheckout } from './gateway/hosted-checkout.ts';
import type { Payable } from './look/payable.ts';
import { PaymentLook } from './look/payment-look.ts';
import { tellPerhapsPaid } from './look/perhaps-paid.ts';
import { injectThanks } from './thanks.ts';

/** Milliseconds for which the member reads that the payment went through. */
const THANKS = 4000;

/** What a feature says about its payments without a card. */
export interface ServicePaymentTexts {
  readonly success: string;
  /** Where the service gives no reason of its own. */
  readonly failure: string;
  readonly failureLook?: ToastLook;
  /** Where nobody knows what became of it, and it doesn't show on the home screen. */
  readonly unknown?: string;
  readonly successLook?: ToastLook;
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
export class ServicePayment {
  private readonly begun = inject(BegunPayments);
  private readonly checkout = inject(HostedCheckout);
  private readonly look = inject(PaymentLook);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  private readonly thanks = injectThanks<string>();
  /** What has just been paid. */
  readonly paid = this.thanks.paid;

  /** Whether all of them are still to be paid. If not, the member has been told, and begins anew. */
  areOpen(paysFor: readonly Payable[]): Promise<boolean> {
    return this.look.areOpen(paysFor, this.navigation);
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
    texts: ServicePaymentTexts,
    told: () => void = () => undefined,
  ): Promise<boolean> {
    const { paysFor = [] } = texts;
    this.begun.begin(paysFor);
    const outcome = await this.overlays.during(
      "Please wait don't press back or close button...",
      () => paymentOutcome(request()),
    );
    if (outcome.kind !== 'unknown') this.begun.forget(paysFor);
    if (outcome.kind === 'unknown' && !texts.isFree) {
      tellPerhapsPaid(this.overlays, texts.unknown);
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
    this.overlays.toast(texts.success, { duration: 5000, ...texts.successLook });
    told();
    if (texts.paidAmount === undefined) await this.navigation.reset();
    else await this.thanks.show(texts.paidAmount, texts.thanksTime ?? THANKS);
    return true;
  }
}
