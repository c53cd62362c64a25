/*
 * Records payments for session dues that are made in cash, by bank transfer or with childcare
 * vouchers. The three ways are plain data, and one service carries them all out. It checks that
 * the dues are open and builds a request, then either writes the whole settlement itself or, if
 * the member pays while enrolling, writes the request and lets the platform do the rest. Only a
 * success leads to the fresh start page.
 */
import { inject, Injectable } from '@angular/core';
import { WriteOutcome } from '../../../services/cloud/write-outcome.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { NestResponse } from '../../../services/web/nest/nest-requests.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { paymentOutcome } from '../../../services/web/payment-outcome.ts';
import type { MemberNotice } from '../../notice/member-notices.ts';
import { orderNumber } from '../../payment/order-number.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import type { OfflineMode } from '../../payment/payment-request.ts';
import { tellPerhapsPaid } from '../../payment/perhaps-paid.ts';
import { DuesToPay } from './dues-to-pay.ts';
import { commentMerges, requestMerge, settlementMerges } from './payment-merges.ts';
import { SessionPayments, type WrittenRequest } from './session-payments.ts';
import { sessionSwitches } from './session-switches.ts';

/** A way to pay that the club checks itself, in what it differs from the others. */
export interface OfflineWay {
  readonly mode: OfflineMode;
  /** Said when the payment stands. */
  readonly success: { readonly text: string; readonly duration: number };
  /** How the texts about a payment while enrolling call it. */
  readonly name: string;
  /**
   * Used when existing dues are settled, not while enrolling.
   */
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

/**
 * `TotalAmount` still holds the payable sum, only the subtotal is empty.
 */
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
export interface OfflineMessage {
  /**
   * Written as a comment when dues are settled. Enrolling doesn't pass it on.
   */
  readonly message: string;
  readonly cashPayTo?: string;
}

/** Notes that the page's session dues are paid without a card, up to the fresh start page. */
@Injectable()
export class OfflineSessionPayment {
  private readonly dues = inject(DuesToPay);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestSession);
  private readonly outcome = inject(WriteOutcome);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly payments = inject(SessionPayments);

  /**
   * After a false result the member stays on the page.
   */
  async pay(way: OfflineWay, said: OfflineMessage): Promise<void> {
    const isDone = await this.overlays.untilOver('Please wait', async () => {
      // Comes before the request is built, so nothing is written for dues that are not open.
      if (!(await this.dues.areOpen())) return false;
      const request = this.request(way);
      return this.dues.payment().isPayNow
        ? this.enrol(way, request)
        : this.settle(way, request, said);
    });
    if (isDone) await this.navigation.reset();
  }

  private async settle(
    way: OfflineWay,
    request: WrittenRequest,
    { message, cashPayTo }: OfflineMessage,
  ): Promise<boolean> {
    // The request, the settlement and the comment go in one call, so that one answer covers them
    // all.
    const merges = [
      requestMerge(request),
      ...settlementMerges(request, cashPayTo),
      ...commentMerges(request, message),
    ];
    const isSaved = await this.outcome.accepted(merges, way.refusal);
    if (!isSaved) return false;
    // The notices wait for the write, so that nobody is told of a payment that was not recorded.
    this.parties.tell(sessionSwitches, this.dues.payment().sendTo, way.notice);
    // `way.success` also serves as the options, which is how its duration reaches the toast.
    this.overlays.toast(way.success.text, way.success);
    return true;
  }

  /** The platform gives the places and notes their payment. */
  private async enrol(way: OfflineWay, request: WrittenRequest): Promise<boolean> {
    // The request has to be written first, because the platform is given nothing but its key.
    if (!(await this.outcome.accepted([requestMerge(request)], way.refusal))) return false;
    const { kind } = await paymentOutcome(this.nest.enrolWithoutCard(request.key), isNoted);
    // An unknown outcome is announced neither as a success nor as a failure, since the platform
    // may have noted the payment.
    switch (kind) {
      case 'taken': {
        const text = `${way.name} payment request submitted successfully...`;
        this.overlays.toast(text, { duration: 2500 });
        break;
      }
      case 'refused':
        this.overlays.toast(`${way.name} payment failed...`, { kind: 'error', duration: 2500 });
        break;
      case 'unknown':
        tellPerhapsPaid(this.overlays);
    }
    // Both other outcomes keep the member on the page.
    return kind === 'taken';
  }

  private request({ mode, hasNoSubTotal }: OfflineWay): WrittenRequest {
    const { dues, totals } = this.dues.payment();
    // Total and subtotal are the same sum here, as these ways add no surcharge.
    return this.payments.request(
      {
        TotalAmount: totals.payable,
        SubTotalAmount: hasNoSubTotal ? '' : totals.payable,
        PaymentMode: mode,
        OrderNo: orderNumber(this.parties.club().parentClub?.ParentClubOrderNoPrefix, new Date()),
      },
      dues,
    );
  }
}

/** The service names no type when it enrols somebody. */
function isNoted({ status }: NestResponse): boolean {
  // `Number` accepts the status as a number or as text. A missing one becomes NaN and doesn't
  // count as noted.
  return Number(status) === 200;
}
