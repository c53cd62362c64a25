import { inject, Injectable } from '@angular/core';
import type { Merge } from '../../services/cloud/merge.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import type { SubmitResult } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { PaymentGatewayService } from '../../services/web/payment-gateway-service.ts';
import { paymentOutcome } from '../../services/web/payment-outcome.ts';
import type { CardDetails } from './card/card-details.ts';
import { CardTokens } from './card/card-tokens.ts';
import type { Payable } from './check/payable.ts';
import { UnconfirmedPayments } from './check/unconfirmed-payments.ts';
import { warnMayHavePaid } from './check/warn-may-have-paid.ts';
import type { GatewayProperties } from './method/payment-setup.ts';
import { injectSuccessScreen } from './success-screen.ts';

/** Milliseconds for which the member reads that the card has paid. */
const THANKS = 10_000;
/** Milliseconds within which a card's owner sees what it was charged. */
const UNTIL_IT_SHOWS = 7 * 24 * 60 * 60_000;

/** What a card is charged with, and what that leaves in the club's records. */
interface CardCharge {
  /** Whether everything is still to be paid. If not, the member has been told. */
  readonly areStillPayable: () => Promise<boolean>;
  readonly paysFor: readonly Payable[];
  readonly account: GatewayProperties | undefined;
  readonly amount: string;
  readonly description: string;
  readonly orderNumber: string;
  /** Nobody else notes the payment. */
  readonly settles: readonly Merge[];
  /** Sends the receipt. */
  readonly tell: () => void;
}

/**
 * Payments by a card that the member types into the app and that is charged at once. The app itself
 * records them, up to the fresh start page. A page provides it and shows `paid`.
 */
@Injectable()
export class DirectCardPayment {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly gateway = inject(PaymentGatewayService);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly successScreen =
    injectSuccessScreen<Pick<CardCharge, 'amount' | 'orderNumber'>>();
  private readonly tokens = inject(CardTokens);

  readonly paid = this.successScreen.paid;

  /** For a form: gives what is to be told to the member where the card doesn't pay. */
  async pay(card: CardDetails, charge: CardCharge): Promise<SubmitResult<never>> {
    const unpaid = await this.overlays.withBlockingLoader(
      'Please wait, Dont press back or close button...',
      () => this.take(card, charge),
    );
    if (unpaid !== undefined) return unpaid;
    return this.successScreen.show(charge, THANKS);
  }

  private async take(card: CardDetails, charge: CardCharge): Promise<SubmitResult<never>> {
    const { areStillPayable, paysFor, account, amount, description } = charge;
    if (!(await areStillPayable())) return false;
    const merchant = account?.MerchantID;
    const token = await this.tokens.tokenFor(card, merchant ? account : undefined);
    if (token.kind === 'refused') return { message: token.message, duration: 6000 };

    // Kept until the payment is recorded: the app may end before that.
    this.unconfirmed.add(paysFor, UNTIL_IT_SHOWS);
    const currency = account?.Currency ?? '';
    const outcome = await paymentOutcome(
      this.gateway.charge(merchant ?? '', { token: token.id, amount, currency, description }),
    );
    switch (outcome.kind) {
      case 'taken':
        return this.record(charge);
      case 'refused':
        this.unconfirmed.remove(paysFor);
        return { message: outcome.message || "Your card wasn't charged. Please try again." };
      case 'unknown':
        warnMayHavePaid(
          this.overlays,
          "We couldn't confirm your payment, but your card may have been charged. Please check with your bank or the club before you pay again.",
        );
        return false;
    }
  }

  /** The money is taken by now, whatever becomes of the record. */
  private async record({ paysFor, orderNumber, settles, tell }: CardCharge): Promise<undefined> {
    const isRecorded = await this.writer.save(
      settles,
      `Your card was charged, but the club's records don't show it. Please give the club your order number: ${orderNumber}`,
      { duration: Infinity, closeButton: true },
    );
    if (isRecorded) {
      this.unconfirmed.remove(paysFor);
      this.overlays.toast('Payment is successful', { duration: 5000 });
    }
    tell();
  }
}
