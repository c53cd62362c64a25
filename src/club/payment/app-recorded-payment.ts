import { inject, Injectable } from '@angular/core';
import type { Merge } from '../../services/cloud/merge.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { sent, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { CheckoutSession } from '../../services/web/payment-requests.ts';
import type { Payable, PaymentTarget } from './check/payable.ts';
import { PaymentCheck } from './check/payment-check.ts';
import { type AcquirerAddresses, AcquirerPage } from './gateway/acquirer-page.ts';
import type { PaymentPageResult } from './gateway/gateway-page.ts';
import { HostedCheckout } from './gateway/hosted-checkout.ts';
import type { GatewayName } from './method/payment-setup.ts';
import {
  type KeyedPaymentRequest,
  paidRequest,
  type PaymentMode,
  requestMerge,
} from './request/payment-request.ts';
import { warnNotRecorded } from './warn-not-recorded.ts';

const sentBeforehand: readonly PaymentMode[] = ['BACS', 'Childcare'];

/**
 * "no payment page" means that the method has none, such as cash. The request is saved, and the
 * caller asks the member for the rest. "not started" can also mean that it couldn't be saved.
 */
export type OnlinePaymentResult = PaymentPageResult | 'no payment page';

/** A payment on a web page of the platform or a bank. */
interface OnlinePayment {
  readonly request: KeyedPaymentRequest;
  readonly paysFor: readonly PaymentTarget[];
  readonly method: GatewayName;
  /** Creates a checkout session, for payments on the platform's own card page. */
  readonly checkout: () => Promise<CheckoutSession>;
  readonly cardPage?: 'subscription';
  /**
   * The callback sends the notifications and the receipt. After a payment on its own card page, the
   * platform sends them itself.
   */
  readonly acquirer: AcquirerAddresses & { readonly onPaid: () => Promise<unknown> };
  /** Pays by a method that only this feature accepts. */
  readonly payOtherwise?: () => Promise<OnlinePaymentResult>;
}

/** A payment in cash, by bank transfer or by voucher. The club verifies it later. */
interface OfflinePayment {
  /** Checks again what can still be paid. If this returns false, the payment stops. */
  readonly areStillPayable: () => Promise<boolean>;
  readonly request: KeyedPaymentRequest;
  /** Updates of the feature's own records. They are saved in one write with the request. */
  readonly paidMerges: readonly Merge[];
  /** Shown if the payment can't be saved, in place of the general text. */
  readonly failureText?: string;
  /**
   * Sends the saved request to the platform. If this returns false, the member stays on the page.
   */
  readonly confirm?: () => Promise<boolean>;
  /** Sends the notifications and the receipt. */
  readonly notify?: () => void;
  readonly success: { readonly text: string; readonly duration: number };
}

/**
 * Takes payments that the app records itself, then reloads the start page. The feature checks first
 * what can still be paid. It supplies the request and the updates of its own records. Provide this
 * service in the page.
 */
@Injectable()
export class AppRecordedPayment {
  private readonly acquirerPage = inject(AcquirerPage);
  private readonly hostedCheckout = inject(HostedCheckout);
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);

  /** If one of them can't be paid any more, this tells the member and reloads the start page. */
  areStillPayable(paysFor: readonly Payable[]): Promise<boolean> {
    return this.paymentCheck.areStillPayable(paysFor, this.navigation);
  }

  /**
   * Saves the request before any money moves, then opens the payment page. If the payment has
   * ended, the start page shows the result.
   */
  async online(payment: OnlinePayment): Promise<OnlinePaymentResult> {
    const isSaved = await this.overlays.withBlockingLoader('Please wait', () =>
      this.writer.saveIfOnline([requestMerge(payment.request)]),
    );
    if (!isSaved) return 'not started';
    const result = await this.openPaymentPage(payment);
    if (result === 'ended') await this.navigation.reset();
    return result;
  }

  /** "sent" means that the payment is recorded. */
  async offline(payment: OfflinePayment): Promise<SubmitResult> {
    const isRecorded = await this.overlays.withBlockingLoader('Please wait', async () => {
      const { areStillPayable, request, paidMerges, failureText, confirm, notify, success } =
        payment;
      if (!(await areStillPayable())) {
        if (sentBeforehand.includes(request.record.PaymentMode)) warnNotRecorded(this.overlays);
        return false;
      }
      const merges = [requestMerge(request), ...paidMerges];
      if (!(await this.writer.saveIfOnline(merges, failureText))) return false;
      if (confirm && !(await confirm())) return false;
      notify?.();
      this.overlays.toast(success.text, success);
      return true;
    });
    if (!isRecorded) return stopped;
    await this.navigation.reset();
    return sent;
  }

  /**
   * For places and bills that cost nothing. Saves a request over 0.00 that is already paid, in one
   * write with their records. Build the request with `freeRequestFields`.
   */
  free(payment: Omit<OfflinePayment, 'confirm'>): Promise<SubmitResult> {
    return this.offline({ ...payment, request: paidRequest(payment.request) });
  }

  private async openPaymentPage(payment: OnlinePayment): Promise<OnlinePaymentResult> {
    const { request, paysFor, method, checkout, cardPage, acquirer, payOtherwise } = payment;
    switch (method) {
      case 'StripeConnect':
      case 'Stripe':
        return this.hostedCheckout.pay(checkout, paysFor, cardPage);
      case 'RealEx':
        return this.acquirerPage.pay({ ...request, paysFor }, acquirer, acquirer.onPaid);
      default:
        return payOtherwise ? payOtherwise() : 'no payment page';
    }
  }
}
