import { inject, Injectable } from '@angular/core';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { NestResponse } from '../../../services/web/nest/nest-requests.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { paymentOutcome } from '../../../services/web/payment-outcome.ts';
import type { MemberNotice } from '../../notification/member-notifier.ts';
import { AppRecordedPayment } from '../../payment/app-recorded-payment.ts';
import { warnMayHavePaid } from '../../payment/check/warn-may-have-paid.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import type { OfflinePaymentMode } from '../../payment/request/payment-request.ts';
import { EnrolmentCheckout } from './enrolment-checkout.ts';
import { commentMerges, paidMerges } from './payment-merges.ts';
import { sessionPaymentNotificationTypes } from './session-payment-notification-types.ts';
import { SessionPayments, type SessionRequest } from './session-payments.ts';

/** A way to pay that the club checks itself, in what it differs from the others. */
interface OfflineWay {
  readonly mode: OfflinePaymentMode;
  /** Said when the payment stands. */
  readonly success: { readonly text: string; readonly duration: number };
  /** How the texts about a payment while enrolling call it. */
  readonly name: string;
  readonly notice?: Pick<MemberNotice, 'inboxText' | 'sender'>;
  /** Where the general words are not enough for a payment that could not be written. */
  readonly refusal?: string;
  /** Its requests have an empty one. */
  readonly hasNoSubTotal?: true;
}

export const cash: OfflineWay = {
  mode: 'Cash',
  success: { text: 'Cash payment request submitted successfully...', duration: 2000 },
  name: 'Cash',
  notice: { sender: { SendBy: ' Member App', sendByRole: 'Member App' } },
};

export const bankTransfer: OfflineWay = {
  mode: 'BACS',
  success: { text: 'BACS payment successfully done, Thank you', duration: 5000 },
  name: 'Bacs',
  notice: {
    inboxText:
      'Thanks for BACS payment. Please make sure to transfer the amount through online banking.',
  },
};

export const voucher: OfflineWay = {
  mode: 'Childcare',
  success: { text: 'Childcare payment successfully done, Thank you', duration: 5000 },
  name: 'Childcare',
  notice: {
    inboxText:
      'Thanks for Childcare payment. Please make sure to transfer the amount through online banking.',
  },
  refusal: 'Childcare payment failed...',
  hasNoSubTotal: true,
};

/** What the member says about the payment. */
interface OfflineMessage {
  readonly message: string;
  readonly cashPayTo?: string;
}

/** Notes that the page's session dues are paid without a card, up to the fresh start page. */
@Injectable()
export class OfflineSessionPayment {
  private readonly checkout = inject(EnrolmentCheckout);
  private readonly nest = inject(NestSession);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly payments = inject(SessionPayments);
  private readonly recorded = inject(AppRecordedPayment);

  pay(way: OfflineWay, said: OfflineMessage): Promise<void> {
    const { isPayNow, sendTo } = this.checkout.state();
    const request = this.request(way);
    return this.recorded.offline({
      request,
      areStillPayable: () => this.checkout.areStillPayable(),
      refusal: way.refusal,
      ...(isPayNow
        ? {
            // The platform gives the places and notes their payment.
            settles: [],
            confirm: () => this.enrol(way, request.key),
            success: {
              text: `${way.name} payment request submitted successfully...`,
              duration: 2500,
            },
          }
        : {
            settles: [
              ...paidMerges(request, said.cashPayTo),
              ...commentMerges(request, said.message),
            ],
            tell: () => this.parties.notify(sessionPaymentNotificationTypes, sendTo, way.notice),
            success: way.success,
          }),
    });
  }

  private async enrol(way: OfflineWay, requestKey: string): Promise<boolean> {
    const { kind } = await paymentOutcome(this.nest.enrolWithoutCard(requestKey), isNoted);
    if (kind === 'unknown') warnMayHavePaid(this.overlays);
    if (kind === 'refused') {
      this.overlays.toast(`${way.name} payment failed...`, { kind: 'error', duration: 2500 });
    }
    return kind === 'taken';
  }

  private request({ mode, hasNoSubTotal }: OfflineWay): SessionRequest {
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

/** The service names no type when it enrols somebody. */
function isNoted({ status }: NestResponse): boolean {
  return Number(status) === 200;
}
