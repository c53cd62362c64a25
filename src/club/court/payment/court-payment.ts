import { inject, Injectable, linkedSignal } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { CourtPaymentRequest } from '../../../services/web/nest/court-requests.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { fullName } from '../../member/full-name.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { ClubCurrency } from '../../parent-club/currency.ts';
import { confirmCashOrWallet } from '../../payment/confirm-cash-or-wallet.ts';
import { PaymentChoice, type PaymentMethod } from '../../payment/method/payment-choice.ts';
import type { ActivityKeys } from '../../payment/method/payment-setup.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import {
  type PlatformPaymentTexts,
  PlatformRecordedPayment,
} from '../../payment/platform-recorded-payment.ts';
import { type CourtBookingNotification, CourtNotifier } from '../booking/court-notifier.ts';
import { dayKey } from '../day-key.ts';
import { holdsPath } from '../slots/slot-hold.ts';
import { withPaymentMethod } from './court-payment-request.ts';
import { bookedPayables, heldPayable, type HeldPayableSlot } from './slots-to-pay.ts';

/** What a payment page passes to `CourtPayment`. */
export interface CourtBookingToPay {
  /** The activity whose payment methods apply. */
  readonly activity: ActivityKeys;
  /** The request for a free booking. `pay` adds the payment method. */
  readonly request: CourtPaymentRequest;
  readonly slots: readonly HeldPayableSlot[];
  /** The court names in notifications. */
  readonly courts: CourtBookingNotification['courts'];
  /** Opens the bank transfer page, which makes the booking. */
  readonly byTransfer: (request: CourtPaymentRequest) => void;
}

const unknown =
  "We couldn't confirm your booking, but it may have gone through. Please check your booking history before you book again.";

/**
 * Books courts and tables, and takes the payments for them. The page's `<club-booking-payment>`
 * provides it. The platform's service books the slots for the first member who pays.
 */
@Injectable()
export class CourtPayment {
  private readonly choice = inject(PaymentChoice);
  private readonly currency = inject(ClubCurrency).current;
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly nest = inject(NestCourtbooking);
  private readonly courtNotifier = inject(CourtNotifier);
  private readonly overlays = inject(Overlays);
  private readonly payer = inject(PaymentParties).payer;
  private readonly payment = inject(PlatformRecordedPayment);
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
  bookFree(booking: CourtBookingToPay): Promise<boolean> {
    const texts = { success: 'Booking Successful!', successOptions: { duration: 2000 } };
    return this.book(
      () => this.nest.bookFree(booking.request),
      texts,
      () => this.notify(booking),
    );
  }

  async pay(method: PaymentMethod, booking: CourtBookingToPay): Promise<void> {
    this.isCash.set(method.PaymentGatewayName === 'Cash');
    if (!(await confirmCashOrWallet(this.overlays, method.PaymentGatewayName))) return;
    const paysFor = booking.slots.flatMap(bookedPayables);
    const held = booking.slots.map((slot) => heldPayable(slot, this.member?.memberKey ?? ''));
    if (!(await this.payment.areStillPayable([...paysFor, ...held]))) return;
    await this.renewHolds(booking.slots);

    const request = withPaymentMethod(method, booking.request, this.currency()?.CurrencyCode ?? '');
    const successOptions = { duration: 3000 };
    switch (method.PaymentGatewayName) {
      case 'StripeConnect':
        return this.payment.byCard(() => this.nest.checkout(request), paysFor);
      case 'BACS':
        return booking.byTransfer(request);
      case 'Cash':
        await this.book(
          () => this.nest.payInCash(request),
          {
            success: 'Court Successfully booked!',
            successOptions,
            paysFor,
            paidAmount: `${request.amount}`,
            successTime: 1000,
          },
          () => this.notify(booking),
        );
        return;
      case 'CashTopup':
        await this.book(() => this.fromWallet(request), {
          success: 'Booked Successfully...',
          successOptions,
          paysFor,
        });
    }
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

  private book(
    request: () => ReturnType<NestCourtbooking['bookFree']>,
    texts: Omit<PlatformPaymentTexts, 'failure' | 'unknown'>,
    onBooked?: () => void,
  ): Promise<boolean> {
    const failure = 'Something went wrong...';
    return this.payment.withoutCard(request, { ...texts, failure, unknown }, onBooked);
  }

  /** For the wallet, only the status says whether the payment succeeded. */
  private async fromWallet(request: CourtPaymentRequest) {
    const response = await this.nest.payFromWallet(request);
    return Number(response.status) === 200 ? { ...response, type: 'SUCCESS' } : response;
  }

  /**
   * Holds the slots for another five minutes, because paying by card can take that long. Doesn't
   * wait for a lost connection: the payment request that follows reports it.
   */
  private async renewHolds(slots: readonly HeldPayableSlot[]): Promise<void> {
    const holds = slots.flatMap(({ slot: { BlockedKey }, court, day, dayKeyTime }) =>
      BlockedKey ? [`${holdsPath(court.$key, dayKey(day, dayKeyTime))}/${BlockedKey}`] : [],
    );
    if (!holds.length) return;
    const fields = { BlockedTime: Date.now() };
    await this.firebase
      .updateIfOnline(holds.map((path) => ({ path, fields })))
      .catch((error: unknown) => console.error("The holds weren't renewed", error));
  }
}
