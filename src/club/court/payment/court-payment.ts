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

/** What a page of court payments hands in. */
export interface CourtBookingToPay {
  /** At which the ways to pay are set up. */
  readonly activity: ActivityKeys;
  /** As for a free booking. */
  readonly request: CourtPaymentRequest;
  readonly slots: readonly HeldPayableSlot[];
  /** By which names others hear of it. */
  readonly courts: CourtBookingNotification['courts'];
  /** Opens the page of the bank transfer, which books by itself. */
  readonly byTransfer: (request: CourtPaymentRequest) => void;
}

const unknown =
  "We couldn't confirm your booking, but it may have gone through. Please check your booking history before you book again.";

/**
 * Books courts and tables and takes the money for them. The page's `club-booking-payment` provides it.
 * The platform's service books the slots; whoever pays first gets them.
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
  /** The amount that has just been noted as cash. */
  readonly paid = this.payment.paid;

  /** Whether the member hands over cash, which is only noted here. Another method ends that. */
  readonly isCash = linkedSignal({
    source: () => this.choice.method()?.$key,
    computation: () => false,
  });

  /** Gives false where the platform has not booked it; the member has been told. */
  bookFree(booking: CourtBookingToPay): Promise<boolean> {
    const texts = { success: 'Booking Successful!', successOptions: { duration: 2000 } };
    return this.book(
      () => this.nest.bookFree(booking.request),
      texts,
      () => this.tell(booking),
    );
  }

  async pay(method: PaymentMethod, booking: CourtBookingToPay): Promise<void> {
    this.isCash.set(method.PaymentGatewayName === 'Cash');
    if (!(await confirmCashOrWallet(this.overlays, method.PaymentGatewayName))) return;
    const paysFor = booking.slots.flatMap(bookedPayables);
    const held = booking.slots.map((slot) => heldPayable(slot, this.member?.memberKey ?? ''));
    if (!(await this.payment.areStillPayable([...paysFor, ...held]))) return;
    await this.holdOn(booking.slots);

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
            thanksTime: 1000,
          },
          () => this.tell(booking),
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

  private tell({ courts }: CourtBookingToPay): void {
    if (!this.member) return;
    this.courtNotifier.tell({
      booker: this.member,
      bookerName: fullName(this.payer() ?? undefined) || undefined,
      courts,
      purpose: 'Booking Confirmation',
    });
  }

  private book(
    request: () => ReturnType<NestCourtbooking['bookFree']>,
    texts: Omit<PlatformPaymentTexts, 'failure' | 'unknown'>,
    tell?: () => void,
  ): Promise<boolean> {
    const failure = 'Something went wrong...';
    return this.payment.withoutCard(request, { ...texts, failure, unknown }, tell);
  }

  /** The wallet says by its status alone that it has paid. */
  private async fromWallet(request: CourtPaymentRequest) {
    const answer = await this.nest.payFromWallet(request);
    return Number(answer.status) === 200 ? { ...answer, type: 'SUCCESS' } : answer;
  }

  /**
   * The slots stay the member's for another five minutes, which a card page can take. Without a
   * connection nobody waits for one: what comes next tells the member.
   */
  private async holdOn(slots: readonly HeldPayableSlot[]): Promise<void> {
    const holds = slots.flatMap(({ slot: { BlockedKey }, court, day, heldAt }) =>
      BlockedKey ? [`${holdsPath(court.$key, dayKey(day, heldAt))}/${BlockedKey}`] : [],
    );
    if (!holds.length) return;
    const fields = { BlockedTime: Date.now() };
    await this.firebase
      .updateIfOnline(holds.map((path) => ({ path, fields })))
      .catch((error: unknown) => console.error('The slots are not held any longer', error));
  }
}
