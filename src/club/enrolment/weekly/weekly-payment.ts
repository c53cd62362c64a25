/*
 * Turns a weekly order into one request for the platform, adding the payer, the signed-in member's
 * club keys and the club's currency. Card payments go to the platform's checkout, while cash,
 * wallet and transfer share one path that differs only in texts and in what happens after success.
 * The order is passed in with each call, and nothing about it is kept between calls.
 */
import { inject, Injectable } from '@angular/core';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import type { PaymentOutcome } from '../../../services/web/payment-outcome.ts';
import type { WeeklyPaymentRequest } from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { MemberNotifier } from '../../notification/member-notifier.ts';
import { allowedNotification } from '../../notification/notification-setup.ts';
import { ClubCurrency } from '../../parent-club/currency.ts';
import type { Payable } from '../../payment/check/payable.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import {
  type PlatformPaymentTexts,
  PlatformRecordedPayment,
} from '../../payment/platform-recorded-payment.ts';
import { sessionPaymentNotificationTypes } from '../payment/session-payment-notification-types.ts';
import { type WeeklyOrder, weeklyPaymentRequest } from './weekly-order.ts';

/** Pays for dates of a weekly session. The platform books them and records the payment. */
@Injectable()
export class WeeklyPayment {
  private readonly currency = inject(ClubCurrency).current;
  private readonly member = inject(SignedInMember);
  private readonly nest = inject(NestSession);
  private readonly memberNotifier = inject(MemberNotifier);
  private readonly parties = inject(PaymentParties);
  private readonly payment = inject(PlatformRecordedPayment);

  byCard(order: WeeklyOrder, paysFor: readonly Payable[]): Promise<void> {
    // The request is built inside the function, so payer, member and currency are read when the
    // payment service calls it, not when this method starts.
    return this.payment.byCard(() => this.nest.weeklyCheckout(this.request(order)), paysFor);
  }

  byCashOrWallet(order: WeeklyOrder, paysFor: readonly Payable[]): Promise<PaymentOutcome> {
    const texts = {
      success: 'Payment is successful',
      failure: 'Something went wrong...',
      paidAmount: order.receipt.total,
      paysFor,
    };
    // Runs as `onPaid`, which a transfer leaves out. The notice needs both an allowed setup and a
    // text.
    return this.withoutCard(order, texts, () => {
      const notice = allowedNotification(
        this.parties.club().notificationSetups,
        sessionPaymentNotificationTypes.member,
      );
      // Not awaited, so the payment doesn't wait for the notice.
      if (notice?.NotificationText) void this.memberNotifier.show(106, notice.NotificationText);
    });
  }

  byTransfer(order: WeeklyOrder): Promise<PaymentOutcome> {
    return this.withoutCard(order, {
      success: 'BACS payment successfully done, Thank you',
      failure: 'BACS payment failed...',
      failureOptions: { duration: 5000 },
    });
  }

  withoutCard(
    order: WeeklyOrder,
    texts: PlatformPaymentTexts,
    onPaid?: () => void,
  ): Promise<PaymentOutcome> {
    // Builds the request anew on each call, like `byCard`.
    const request = () => this.nest.payWeeklyWithoutCard(this.request(order));
    return this.payment.withoutCard(request, texts, onPaid);
  }

  private request(order: WeeklyOrder): WeeklyPaymentRequest {
    const member = this.member.person();
    // Without a signed-in member both keys are sent as empty text. A payer of null becomes
    // undefined.
    return weeklyPaymentRequest(order, {
      record: this.parties.payer() ?? undefined,
      parentClubKey: member?.parentClubKey ?? '',
      clubKey: member?.clubKey ?? '',
      currency: this.currency()?.CurrencyCode ?? '',
    });
  }
}
