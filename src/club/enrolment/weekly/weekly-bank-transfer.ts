/*
 * Sends a weekly booking that is paid without a card, and tells the member how it went. `pay`
 * builds the request and sends it while a waiting message is shown, then either stops with an
 * error or resets the navigation. The signed-in member, the payer and the currency are read when
 * the request is built, not when the service is created.
 */
import { inject, Injectable } from '@angular/core';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { paymentOutcome } from '../../../services/web/payment-outcome.ts';
import type {
  WeeklyDiscountEntry,
  WeeklyPaymentRequest,
} from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { ClubCurrency } from '../../parent-club/currency.ts';
import { paymentMail, type Receipt } from '../../payment/payment-mail.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';

/** The dates to book and pay, as the weekly payment page hands them on. */
export type WeeklyBooking = Pick<
  WeeklyPaymentRequest,
  | 'description'
  | 'sessionkey'
  | 'cochKey'
  | 'memberKey'
  | 'activityKey'
  | 'setupKey'
  | 'WeeklySessions'
>;

/**
 * The receipt fields are picked by name because `request` hands them on to the email unchanged.
 */
export interface WeeklyTransfer extends Pick<Receipt, 'dues' | 'discount' | 'total' | 'lines'> {
  readonly booking: WeeklyBooking;
  readonly clubKey: string;
  readonly discounts: readonly WeeklyDiscountEntry[];
}

/** Pays dates of a weekly session by bank transfer. The platform books them and notes the payment. */
@Injectable()
export class WeeklyBankTransfer {
  private readonly currency = inject(ClubCurrency).current;
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestSession);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);

  async pay(transfer: WeeklyTransfer): Promise<void> {
    // The request is built inside the callback, so the waiting message covers that step too.
    const outcome = await this.overlays.during(
      "Please wait don't press back or close button...",
      () => paymentOutcome(this.nest.payWeeklyWithoutCard(this.request(transfer))),
    );
    if (outcome.kind === 'refused') {
      this.overlays.toast(outcome.message || 'BACS payment failed...', {
        kind: 'error',
        duration: 5000,
        closeButton: true,
      });
      // Returning before the reset leaves the member where they are, with the choice still in
      // place.
      return;
    }
    this.overlays.toast('BACS payment successfully done, Thank you', { duration: 5000 });
    await this.navigation.reset();
  }

  /**
   * `amounts` collects whatever isn't named before it, here dues, discount, total and lines. A
   * field added to `WeeklyTransfer` would therefore end up in the email's input as well.
   */
  private request({
    booking,
    clubKey,
    discounts,
    ...amounts
  }: WeeklyTransfer): WeeklyPaymentRequest {
    const { sessionkey, description, cochKey, memberKey, activityKey, setupKey } = booking;
    const member = this.member.person();
    // Without a signed-in member the keys become empty texts, and the request is still sent.
    const parentClubKey = member?.parentClubKey ?? '';
    return {
      sessionkey,
      amount: amounts.total,
      description,
      currency: this.currency()?.CurrencyCode ?? '',
      source: 'tok_visa',
      parentclubKey: parentClubKey,
      clubKey,
      cochKey,
      memberKey,
      memberClubKey: member?.clubKey ?? '',
      discount: discounts,
      activityKey,
      setupKey,
      WeeklySessions: booking.WeeklySessions,
      EmailObj: paymentMail(this.parties.payer() ?? undefined, {
        ...amounts,
        parentClubKey,
        reference: '',
        method: 'BACS',
        charges: '0',
      }),
    };
  }
}
