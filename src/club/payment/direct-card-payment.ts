import { inject, Injectable } from '@angular/core';
import type { Merge } from '../../services/cloud/merge.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { sent, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { PaymentGatewayService } from '../../services/web/payment-gateway-service.ts';
import { paymentOutcome } from '../../services/web/payment-outcome.ts';
import type { CardDetails } from './card/card-details.ts';
import { CardTokens } from './card/card-tokens.ts';
import type { PaymentTarget } from './check/payable.ts';
import { UnconfirmedPayments } from './check/unconfirmed-payments.ts';
import type { GatewayProperties } from './method/payment-setup.ts';
import { injectSuccessScreen } from './success-screen.ts';

/** Milliseconds for which the success screen shows. */
const SUCCESS_TIME = 10_000;

/** A card payment, with the updates of the club's records that follow it. */
interface CardCharge {
  /** Checks again what can still be paid. If this returns false, the payment stops. */
  readonly areStillPayable: () => Promise<boolean>;
  readonly paysFor: readonly PaymentTarget[];
  readonly account: GatewayProperties | undefined;
  readonly amount: string;
  readonly description: string;
  readonly orderNumber: string;
  /**
   * Runs after the charge. If this returns a text, the payment isn't recorded, and the member sees
   * the text.
   */
  readonly notRecordedReason: () => Promise<string | undefined>;
  /** The platform doesn't record these payments, so the app has to. */
  readonly paidMerges: readonly Merge[];
  /** Sends the receipt. */
  readonly sendReceipt: () => void;
}

/**
 * Charges a card that the member types into the app. Records the payment, then reloads the start
 * page. Provide this service in the page, which shows `paid`.
 */
@Injectable()
export class DirectCardPayment {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly gateway = inject(PaymentGatewayService);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly successScreen =
    injectSuccessScreen<Pick<CardCharge, 'amount' | 'orderNumber'>>();
  private readonly tokens = inject(CardTokens);

  readonly paid = this.successScreen.paid;

  /** "sent" means that the card was charged. */
  async pay(card: CardDetails, charge: CardCharge): Promise<SubmitResult> {
    const result = await this.overlays.withBlockingLoader(
      "Please wait. Don't press the back or close button...",
      () => this.take(card, charge),
    );
    if (result.kind === 'sent') await this.successScreen.show(charge, SUCCESS_TIME);
    return result;
  }

  private async take(card: CardDetails, charge: CardCharge): Promise<SubmitResult> {
    const { areStillPayable, paysFor, account, amount, description } = charge;
    if (!(await areStillPayable())) return stopped;
    const merchant = account?.MerchantID;
    const token = await this.tokens.tokenFor(card, merchant ? account : undefined);
    if (token.kind === 'refused') return { kind: 'error', message: token.message, duration: 6000 };

    // Stays until the payment is recorded, in case the app is closed before that.
    await this.unconfirmed.add(paysFor, 'Stripe');
    const currency = account?.Currency ?? '';
    const outcome = await paymentOutcome(
      this.gateway.charge(merchant ?? '', { token: token.id, amount, currency, description }),
    );
    switch (outcome.kind) {
      case 'taken':
        return this.record(charge);
      case 'refused':
        await this.unconfirmed.remove(paysFor);
        return {
          kind: 'error',
          message: outcome.message || "Your card wasn't charged. Please try again.",
        };
      case 'unknown':
        this.unconfirmed.warn(
          paysFor,
          `We couldn't confirm your payment, but your card may have been charged. Please check with your bank or the club before you pay again. Order number: ${charge.orderNumber}`,
        );
        return stopped;
    }
  }

  /** The card has already been charged, so the payment counts even if the write fails. */
  private async record({
    paysFor,
    orderNumber,
    notRecordedReason,
    paidMerges,
    sendReceipt,
  }: CardCharge): Promise<SubmitResult> {
    const hideOffline = this.writer.showWhenOffline(() =>
      this.overlays.showPersistentToast(
        `Your card was charged. We'll tell the club when you're back online. Please keep the app open. Order number: ${orderNumber}`,
      ),
    );
    const reason = await notRecordedReason();
    if (reason !== undefined) {
      hideOffline();
      this.overlays.toast(reason, { kind: 'error', duration: Infinity, closeButton: true });
      await this.unconfirmed.remove(paysFor);
      sendReceipt();
      await this.navigation.reset();
      return stopped;
    }
    const isRecorded = await this.writer.save(
      paidMerges,
      `Your card was charged, but the club's records don't show it. Please give the club your order number: ${orderNumber}`,
      { duration: Infinity, closeButton: true },
      () => () => {}, // The message above is still there.
    );
    hideOffline();
    if (isRecorded) {
      await this.unconfirmed.remove(paysFor);
      this.overlays.toast('Payment is successful', { duration: 5000 });
    }
    sendReceipt();
    return sent;
  }
}
