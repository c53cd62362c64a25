import { inject, Injectable } from '@angular/core';
import type { SubmitResult } from '../../../services/forms/form.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { NestResponse } from '../../../services/web/nest/nest-requests.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { paymentOutcome } from '../../../services/web/payment-outcome.ts';
import { isSameAmount } from '../../money/money.ts';
import type { NotificationContent } from '../../notification/member-notifier.ts';
import { AppRecordedPayment } from '../../payment/app-recorded-payment.ts';
import { warnMayHavePaid } from '../../payment/check/warn-may-have-paid.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import {
  freeRequestFields,
  type OfflinePaymentMode,
} from '../../payment/request/payment-request.ts';
import { warnNotRecorded } from '../../payment/warn-not-recorded.ts';
import { EnrolmentCheckout } from './enrolment-checkout.ts';
import { commentMerges, paidMerges } from './payment-merges.ts';
import { sessionPaymentNotificationTypes } from './session-payment-notification-types.ts';
import { SessionPayments, type SessionRequest } from './session-payments.ts';

/** A payment method without a card. The club verifies these payments itself. */
interface OfflineMethod {
  readonly mode: OfflinePaymentMode;
  /** The toast after the payment has been recorded. */
  readonly success: { readonly text: string; readonly duration: number };
  /** The method's name in the toasts if the payment also books the place. */
  readonly name: string;
  readonly notice?: Pick<NotificationContent, 'inboxText' | 'sender'>;
  /** The toast if the payment can't be saved, in place of the general text. */
  readonly failureText?: string;
  /** Whether `SubTotalAmount` is empty in the payment request. */
  readonly hasNoSubTotal?: true;
}

export const cash: OfflineMethod = {
  mode: 'Cash',
  success: { text: 'Cash payment request submitted successfully...', duration: 2000 },
  name: 'Cash',
  notice: { sender: { SendBy: ' Member App', sendByRole: 'Member App' } },
};

export const bankTransfer: OfflineMethod = {
  mode: 'BACS',
  success: { text: 'BACS payment successfully done, Thank you', duration: 5000 },
  name: 'Bacs',
  notice: {
    inboxText:
      'Thanks for BACS payment. Please make sure to transfer the amount through online banking.',
  },
};

export const voucher: OfflineMethod = {
  mode: 'Childcare',
  success: { text: 'Childcare payment successfully done, Thank you', duration: 5000 },
  name: 'Childcare',
  notice: {
    inboxText:
      'Thanks for Childcare payment. Please make sure to transfer the amount through online banking.',
  },
  failureText: 'Childcare payment failed...',
  hasNoSubTotal: true,
};

/** What the member has entered about the payment. */
interface OfflineDetails {
  readonly message: string;
  readonly cashPayTo?: string;
}

/** For places that the platform books. */
interface EnrolmentTexts {
  readonly failure: string;
  /** Shown if there was no response. The default is about a payment. */
  readonly unknown?: string;
  /** Whether the member has already sent the money. */
  readonly wasSent?: boolean;
}

/**
 * Records that the page's items are paid without a card, or are free, and then reloads the start
 * page.
 */
@Injectable()
export class OfflineSessionPayment {
  private readonly checkout = inject(EnrolmentCheckout);
  private readonly nest = inject(NestSession);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly payments = inject(SessionPayments);
  private readonly recorded = inject(AppRecordedPayment);

  pay(method: OfflineMethod, details: OfflineDetails): Promise<SubmitResult> {
    const { isPayNow, sendTo, totals } = this.checkout.state();
    // The club may have changed a discount since the member chose how to pay.
    if (isSameAmount(totals.payable, 0)) return this.confirmFree();
    const request = this.request(method);
    const common = {
      request,
      areStillPayable: () => this.checkout.areStillPayable(),
      failureText: method.failureText,
    };
    if (!isPayNow) {
      return this.recorded.offline({
        ...common,
        paidMerges: [
          ...paidMerges(request, details.cashPayTo),
          ...commentMerges(request, details.message),
        ],
        notify: () => this.parties.notify(sessionPaymentNotificationTypes, sendTo, method.notice),
        success: method.success,
      });
    }
    return this.recorded.offline({
      ...common,
      // The platform books the places and records their payment.
      paidMerges: [],
      confirm: () =>
        this.enrol(request.key, {
          failure: `${method.name} payment failed...`,
          wasSent: method.mode !== 'Cash',
        }),
      success: {
        text: `${method.name} payment request submitted successfully...`,
        duration: 2500,
      },
    });
  }

  /** For items that cost nothing. They are paid at once, and nobody has to verify it. */
  confirmFree(): Promise<SubmitResult> {
    const { items, isPayNow } = this.checkout.state();
    const request = this.payments.request(freeRequestFields(this.parties.orderNumber()), items);
    const common = {
      areStillPayable: () => this.checkout.areStillPayable(),
      success: { text: "Confirmed. There's nothing to pay.", duration: 5000 },
    };
    if (!isPayNow) {
      return this.recorded.free({ ...common, request, paidMerges: paidMerges(request) });
    }
    const confirm = () =>
      this.enrol(request.key, {
        failure: "We couldn't book this. Please try again.",
        unknown: "We couldn't confirm this booking. Please check your home screen.",
      });
    return this.recorded.offline({ ...common, request, paidMerges: [], confirm });
  }

  private async enrol(
    requestKey: string,
    { failure, unknown, wasSent }: EnrolmentTexts,
  ): Promise<boolean> {
    const { kind } = await paymentOutcome(this.nest.enrolWithoutCard(requestKey), isRecorded);
    if (kind === 'unknown') warnMayHavePaid(this.overlays, unknown);
    if (kind === 'refused') {
      this.overlays.toast(failure, { kind: 'error', duration: 2500 });
      if (wasSent) warnNotRecorded(this.overlays);
    }
    return kind === 'taken';
  }

  private request({ mode, hasNoSubTotal }: OfflineMethod): SessionRequest {
    const { items, totals } = this.checkout.state();
    const header = {
      TotalAmount: totals.payable,
      SubTotalAmount: hasNoSubTotal ? '' : totals.payable,
      PaymentMode: mode,
      OrderNo: this.parties.orderNumber(),
    };
    return this.payments.request(header, items);
  }
}

/** The response has no `type` when the service enrols a person. */
function isRecorded({ status }: NestResponse): boolean {
  return Number(status) === 200;
}
