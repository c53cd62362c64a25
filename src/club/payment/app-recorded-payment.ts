import { inject, Injectable } from '@angular/core';
import type { Merge } from '../../services/cloud/merge.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { CheckoutSession } from '../../services/web/payment-requests.ts';
import { notDueReason, type Payable } from './check/payable.ts';
import { PaymentCheck } from './check/payment-check.ts';
import { type AcquirerAddresses, AcquirerPage } from './gateway/acquirer-page.ts';
import { HostedCheckout } from './gateway/hosted-checkout.ts';
import type { GatewayName } from './method/payment-setup.ts';
import { type KeyedPaymentRequest, requestMerge } from './request/payment-request.ts';

/** A payment on a page of the platform. */
interface OnlinePayment {
  readonly request: KeyedPaymentRequest;
  readonly paysFor: readonly Payable[];
  readonly method: GatewayName;
  /** Asks the platform for a checkout of the request. */
  readonly checkout: () => Promise<CheckoutSession>;
  readonly cardPage?: 'subscription';
  /** `whenPaid` sends the notices and the receipt; the card page's are the platform's own. */
  readonly acquirer: AcquirerAddresses & { readonly whenPaid: () => Promise<unknown> };
  /** Pays by a method that this feature alone takes. True once that is over, however it ended. */
  readonly otherPage?: () => Promise<boolean>;
}

/** A payment in cash, by transfer or by voucher, which the club checks itself. */
interface OfflinePayment {
  /** Whether everything is still to be paid. If not, the member has been told. */
  readonly areStillPayable: () => Promise<boolean>;
  readonly request: KeyedPaymentRequest;
  /** Marks what is paid in the feature's own records, in one write with the request. */
  readonly settles: readonly Merge[];
  /** Where the general words are not enough for a payment that could not be written. */
  readonly refusal?: string;
  /** Has the platform go on from the request; false keeps the member on the page. */
  readonly confirm?: () => Promise<boolean>;
  /** Sends the notices and the receipt. */
  readonly tell?: () => void;
  readonly success: { readonly text: string; readonly duration: number };
}

/**
 * Payments that the app records itself, up to the fresh start page. The feature looks first at what
 * is due, and hands in its request and what the request settles. A page provides it.
 */
@Injectable()
export class AppRecordedPayment {
  private readonly acquirerPage = inject(AcquirerPage);
  private readonly hostedCheckout = inject(HostedCheckout);
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);

  /** Whether all these places are still to be paid. If not, the member has been told, and begins anew. */
  areStillPayable(paysFor: readonly Payable[]): Promise<boolean> {
    return this.paymentCheck.areStillPayable(paysFor, this.navigation, notDueReason);
  }

  /**
   * Writes the request, which comes before any money, and shows the page on which the method is
   * paid. One without a page goes on elsewhere. False when the request was refused.
   */
  async online(payment: OnlinePayment): Promise<boolean> {
    const isSaved = await this.overlays.withBlockingLoader('Please wait', () =>
      this.writer.saveIfOnline([requestMerge(payment.request)]),
    );
    if (isSaved && (await this.isPaidOnPage(payment))) await this.navigation.reset();
    return isSaved;
  }

  async offline(payment: OfflinePayment): Promise<void> {
    const isDone = await this.overlays.withBlockingLoader('Please wait', async () => {
      const { areStillPayable, request, settles, refusal, confirm, tell, success } = payment;
      if (!(await areStillPayable())) return false;
      const merges = [requestMerge(request), ...settles];
      if (!(await this.writer.saveIfOnline(merges, refusal))) return false;
      if (confirm && !(await confirm())) return false;
      tell?.();
      this.overlays.toast(success.text, success);
      return true;
    });
    if (isDone) await this.navigation.reset();
  }

  /** True when the payment is over, however it ended: the fresh start page shows that. */
  private async isPaidOnPage(payment: OnlinePayment): Promise<boolean> {
    const { request, paysFor, method, checkout, cardPage, acquirer, otherPage } = payment;
    switch (method) {
      case 'StripeConnect':
      case 'Stripe':
        return this.hostedCheckout.pay(checkout, paysFor, cardPage);
      case 'RealEx':
        return this.acquirerPage.pay({ ...request, paysFor }, acquirer, acquirer.whenPaid);
      default:
        return (await otherPage?.()) ?? false;
    }
  }
}
