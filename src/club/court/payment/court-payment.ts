import { inject, Injectable, linkedSignal } from '@angular/core';
import { exhaustMap } from 'rxjs';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { CourtPaymentRequest } from '../../../services/web/nest/court-requests.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import type { NestResponse } from '../../../services/web/nest/nest-requests.ts';
import { type PaymentOutcome, paymentOutcome } from '../../../services/web/payment-outcome.ts';
import { fullName } from '../../member/full-name.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { ClubCurrency } from '../../parent-club/currency.ts';
import type { PaymentTarget } from '../../payment/check/payable.ts';
import { UnconfirmedPayments } from '../../payment/check/unconfirmed-payments.ts';
import { unconfirmedBooking } from '../../payment/check/warn-may-have-paid.ts';
import { confirmCashOrWallet } from '../../payment/confirm-cash-or-wallet.ts';
import { injectPaymentChoice } from '../../payment/method/payment-choice.ts';
import type { ActivityKeys } from '../../payment/method/payment-setup.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import {
  type PlatformPaymentTexts,
  PlatformRecordedPayment,
} from '../../payment/platform-recorded-payment.ts';
import { bookedText } from '../booking/booked-text.ts';
import { type CourtBookingNotification, CourtNotifier } from '../booking/court-notifier.ts';
import { offerOtherSlots } from '../booking/offer-other-slots.ts';
import { HoldRenewal, type HeldSlotToCheck } from '../slots/hold-renewal.ts';
import { SlotCheck } from '../slots/slot-check.ts';
import { withPaymentMethod } from './court-payment-request.ts';
import { slotPaymentTargets } from './slots-to-pay.ts';

/** What a payment page passes to `CourtPayment`. */
export interface CourtBookingToPay {
  /** The activity whose payment methods apply. */
  readonly activity: ActivityKeys;
  /** The request for a free booking. `pay` adds the payment method. */
  readonly request: CourtPaymentRequest;
  readonly slots: readonly HeldSlotToCheck[];
  /** The court names in notifications. */
  readonly courts: CourtBookingNotification['courts'];
  /** Opens the bank transfer page, which makes the booking. */
  readonly byTransfer: (request: CourtPaymentRequest) => void;
}

/** The heading of the payment page. Nobody pays for a free booking. */
export function bookingHeading(booking: CourtBookingToPay | undefined): string {
  return booking?.request.amount === 0 ? 'Booking' : 'Booking payment';
}

/** The summary and the payment page. */
const PAGES_ABOVE_SLOTS = 2;

const unknown = unconfirmedBooking('Booking History');

/**
 * Books courts and tables, and takes the payments for them. The page's `<club-booking-payment>`
 * provides it. The platform's service books the slots for the first member who pays.
 */
@Injectable()
export class CourtPayment {
  private readonly choice = injectPaymentChoice(['StripeConnect', 'BACS', 'Cash', 'CashTopup']);
  private readonly currency = inject(ClubCurrency).current;
  private readonly member = inject(SignedInMember).person();
  private readonly nest = inject(NestCourtbooking);
  private readonly navigation = inject(Navigation);
  private readonly courtNotifier = inject(CourtNotifier);
  private readonly holdRenewal = inject(HoldRenewal);
  private readonly overlays = inject(Overlays);
  private readonly payer = inject(PaymentParties).payer;
  private readonly payment = inject(PlatformRecordedPayment);
  private readonly slotCheck = inject(SlotCheck);
  private readonly unconfirmed = inject(UnconfirmedPayments);
  /** The amount that has just been recorded as cash. */
  readonly paid = this.payment.paid;

  /**
   * Whether the member pays in cash, which the app only records. Choosing another method resets it.
   */
  readonly isCash = linkedSignal({
    source: () => this.choice.method()?.$key,
    computation: () => false,
  });

  /** Returns false if the platform hasn't booked it. The member has seen why. */
  async bookFree(booking: CourtBookingToPay): Promise<boolean> {
    if (!(await this.areFree(booking.slots))) return false;
    const outcome = await this.book(
      () => this.nest.bookFree(booking.request),
      { success: `${bookedText(booking.slots)}.`, successOptions: { duration: 2000 } },
      () => this.notify(booking),
    );
    return outcome.kind === 'taken';
  }

  async pay(booking: CourtBookingToPay): Promise<void> {
    const method = this.choice.method();
    if (!method) return;
    this.isCash.set(method.PaymentGatewayName === 'Cash');
    if (!(await confirmCashOrWallet(this.overlays, method.PaymentGatewayName))) return;
    const paysFor = slotPaymentTargets(booking.slots, booking.request.bookingParentMemberKey);
    if (!(await this.unconfirmed.confirmPayingAgain(paysFor))) return;
    if (!(await this.areFree(booking.slots))) return;
    // The payment gets the full five minutes of a hold.
    await this.holdRenewal.renew(booking.slots);

    const request = withPaymentMethod(method, booking.request, this.currency()?.CurrencyCode ?? '');
    const texts = {
      success: `${bookedText(booking.slots)}.`,
      successOptions: { duration: 3000 },
      paysFor,
    };
    switch (method.PaymentGatewayName) {
      case 'StripeConnect':
        return this.payByCard(request, paysFor, booking.slots);
      case 'BACS':
        return booking.byTransfer(request);
      case 'Cash':
        await this.book(
          () => this.nest.payInCash(request),
          {
            ...texts,
            paidAmount: `${request.amount}`,
            successTime: 1000,
          },
          () => this.notify(booking),
        );
        return;
      case 'CashTopup':
        await this.book(() => this.fromWallet(request), texts);
        return;
    }
  }

  /** Shows why the member can't have the slots any more, and offers the way back to the others. */
  private async areFree(slots: readonly HeldSlotToCheck[]): Promise<boolean> {
    const check = await this.slotCheck.check(slots);
    if (check.kind === 'taken') await this.offerOtherSlots(check.reason);
    if (check.kind === 'yours') {
      this.overlays.toast(check.reason, { kind: 'info', duration: 5000 });
      await this.navigation.reset();
    }
    return check.kind === 'free';
  }

  private async offerOtherSlots(reason: string): Promise<void> {
    if (await offerOtherSlots(this.overlays, reason)) await this.navigation.pop(PAGES_ABOVE_SLOTS);
  }

  private notify({ courts }: CourtBookingToPay): void {
    if (!this.member) return;
    this.courtNotifier.notify({
      booker: this.member,
      bookerName: fullName(this.payer() ?? undefined) || undefined,
      courts,
      purpose: 'Booking Confirmation',
    });
  }

  private async payByCard(
    request: CourtPaymentRequest,
    paysFor: readonly PaymentTarget[],
    slots: readonly HeldSlotToCheck[],
  ): Promise<void> {
    let session: ReturnType<NestCourtbooking['checkout']> | undefined;
    const renewal = this.holdRenewal.dueTimes
      .pipe(exhaustMap(() => this.renewHolds(slots)))
      .subscribe();
    try {
      await this.payment.byCard(() => (session = this.nest.checkout(request)), paysFor);
    } finally {
      renewal.unsubscribe();
    }
    const outcome = session && (await paymentOutcome(session, hasStatus200));
    await this.offerOtherSlotsAfter(outcome);
  }

  /** The card page can take longer than a hold lasts. */
  private async renewHolds(slots: readonly HeldSlotToCheck[]): Promise<void> {
    const { kind } = await this.slotCheck.checkWithoutLoader(slots);
    if (kind === 'free') await this.holdRenewal.renew(slots);
  }

  private async book(
    request: () => ReturnType<NestCourtbooking['bookFree']>,
    texts: Omit<PlatformPaymentTexts, 'failure' | 'unknown'>,
    onBooked?: () => void,
  ): Promise<PaymentOutcome> {
    const failure = 'Something went wrong...';
    const outcome = await this.payment.withoutCard(
      request,
      { ...texts, failure, unknown },
      onBooked,
    );
    await this.offerOtherSlotsAfter(outcome);
    return outcome;
  }

  /** The platform may have refused a slot that was booked a moment ago, or has a new price. */
  private async offerOtherSlotsAfter(outcome: PaymentOutcome | undefined): Promise<void> {
    if (outcome?.kind === 'refused' && outcome.message) await this.offerOtherSlots(outcome.message);
  }

  /** For the wallet, only the status says whether the payment succeeded. */
  private async fromWallet(request: CourtPaymentRequest) {
    const response = await this.nest.payFromWallet(request);
    return hasStatus200(response) ? { ...response, type: 'SUCCESS' } : response;
  }
}

function hasStatus200({ status }: Pick<NestResponse, 'status'>): boolean {
  return Number(status) === 200;
}
