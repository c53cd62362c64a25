/*
 * Takes a member through paying for one school place by card, offline or at no cost. The page
 * first hands over the place with `setPlace`; until then the payment methods stop without doing
 * anything. From then on the place is combined with its live database record, so the fee and the
 * payable amounts follow changes by the club. Each way of paying builds a request from that
 * combined place and passes it to `AppRecordedPayment`, together with what should happen on
 * success.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../services/calendar/date-text.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { EmailService } from '../../../services/web/email-service.ts';
import { NestSchoolsession } from '../../../services/web/nest/nest-schoolsession.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { Amount } from '../../money/money.ts';
import { noRecipients, type SendTo } from '../../notification/staff-notifier.ts';
import {
  AppRecordedPayment,
  type OnlinePaymentResult,
} from '../../payment/app-recorded-payment.ts';
import type { ChosenMethod } from '../../payment/method/payment-choice.ts';
import { paymentMail, waitForReceiptMail } from '../../payment/payment-mail.ts';
import { type PaymentNotificationTypes, PaymentParties } from '../../payment/payment-parties.ts';
import {
  cardRequestFields,
  freeRequestFields,
  type OfflinePaymentMode,
  type PaymentRequestFields,
} from '../../payment/request/payment-request.ts';
import type { MemberSchoolSession } from '../school-place-record.ts';
import {
  schoolComment,
  schoolPaidMerges,
  schoolPaymentRequest,
  type SchoolRequest,
} from './school-payment-request.ts';
import { schoolReceiptLine, schoolStaffLine } from './school-payment-texts.ts';
import { copiesToPay, schoolPayable, type SchoolPlaceToPay } from './school-place-to-pay.ts';

const types: PaymentNotificationTypes = {
  member: 'SchoolSessionPayment',
  administrators: 'NotifyToAdminForSchoolSessionCamp',
  coaches: 'NotifyToCoachForSchoolSessionPayment',
};

/** The club verifies this payment itself. */
interface OfflineSchoolPayment {
  /**
   * Also appears in the texts that the member sees, as in "Childcare payment failed...".
   */
  readonly mode: OfflinePaymentMode;
  /**
   * Used as both the total and the subtotal, so an offline payment has no extra charge or
   * discount.
   */
  readonly total: string;
  /** Saved with the place. */
  readonly message: string;
  /**
   * Stored as empty text if it is missing.
   */
  readonly cashPayTo?: string;
  /** Milliseconds for which the success message shows. */
  readonly successTime: number;
  /** The fee when the form opened. The member may already have sent it. */
  readonly shownFee: Amount;
}

/**
 * Pays for a place in a school session, then reloads the start page. Provide this service in the
 * page.
 */
@Injectable()
export class SchoolPayment {
  private readonly emails = inject(EmailService);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember);
  private readonly nest = inject(NestSchoolsession);
  private readonly parties = inject(PaymentParties);
  private readonly recorded = inject(AppRecordedPayment);

  /**
   * Holds the place as the page passed it. It only says which record to read; the other members
   * use `place`.
   */
  private readonly initialPlace = signal<SchoolPlaceToPay | undefined>(undefined);
  private readonly record = liveRead(() => {
    // This must read `initialPlace` and not `place`. `place` depends on this record, so the two
    // would otherwise wait on each other in a circle.
    const place = this.initialPlace();
    return place && this.firebase.live<MemberSchoolSession>(copiesToPay(place).member);
  });
  /** The place with its latest record. Undefined if the page was opened without one. */
  readonly place = computed(() => {
    // The record comes last, so its fields replace the ones the page passed. Before it has loaded,
    // the spread adds nothing and the passed fields show.
    const place = this.initialPlace();
    return place && { ...place, ...this.record() };
  });
  /** Undefined until the latest record has loaded. Null if the club has set no fee. */
  readonly fee = computed(() =>
    this.record.state() === 'loading' ? undefined : (this.place()?.SessionFee ?? null),
  );
  /**
   * Holds one entry, or none without a place. It is worked out again when the live record changes.
   */
  readonly payables = computed(() => {
    const place = this.place();
    return place ? [schoolPayable(place)] : [];
  });
  /** The staff to notify. This fills while the member chooses how to pay. */
  sendTo = noRecipients();

  /**
   * Call this before any payment. An undefined place leaves everything as it was. Recipients that
   * the caller already has are used as they are; otherwise they are looked up here.
   */
  setPlace(place: SchoolPlaceToPay | undefined, sendTo?: SendTo): void {
    if (!place) return;
    this.initialPlace.set(place);
    this.parties.setActivity(place);
    // The line is a function because the currency symbol is supplied later. It describes the place
    // as the page passed it, not the live record.
    const lines = (symbol: string) => [schoolStaffLine(place, symbol)];
    this.sendTo = sendTo ?? this.parties.staffRecipients(types, lines);
  }

  /**
   * If the place can't be paid any more, or no longer at this fee, this tells the member and reloads
   * the start page.
   */
  async isStillPayable(fee?: Amount): Promise<boolean> {
    // `offline` passes the fee that the form showed, so that a change since then is noticed.
    // `free` passes none. Without a place the answer is false, and no message is shown from here.
    const place = this.place();
    return !!place && this.recorded.areStillPayable([schoolPayable(place, fee)]);
  }

  async online(chosen: ChosenMethod, currency: string): Promise<OnlinePaymentResult> {
    // The place is read once, so the request, the checkout and the receipt describe the same state
    // even if the live record changes while the member pays.
    const place = this.place();
    if (!place) return 'not started';
    // The chosen total is what the checkout charges, while the request also gets the plain session
    // fee as text.
    const { method, total } = chosen;
    const fields = cardRequestFields(
      chosen,
      `${place.SessionFee ?? ''}`,
      this.parties.orderNumber(),
    );
    // The request must exist before the checkout, because its key is sent along as
    // `paymentGatewayKey`. Unlike the other two ways of paying, this one passes no paid merges.
    const request = this.request(fields, place);
    return this.recorded.online({
      request,
      paysFor: this.payables(),
      method: method.PaymentGatewayName,
      // Passed as a function, so no checkout is created until `AppRecordedPayment` calls it.
      checkout: () =>
        this.nest.checkout({
          amount: total,
          description: `${place.SchoolName}-School Session Payment@${place.MemberName}`,
          currency,
          parentclubKey: place.ParentClubKey,
          clubKey: place.ClubKey,
          activityKey: place.ActivityKey,
          setupKey: method.$key,
          paymentGatewayKey: request.key,
        }),
      acquirer: {
        start: 'api/makeSchoolSessionPaymentUrl',
        response: 'ssresponse.jsp',
        // The staff are notified first, without waiting for the result. The promise of the receipt
        // mail is returned, so the caller can wait for that.
        onPaid: () => {
          this.parties.notify(types, this.sendTo, { keptBy: 'nobody' });
          return this.mailReceipt(place, request);
        },
      },
    });
  }

  /** For a place that costs nothing. */
  async free(): Promise<void> {
    // No staff are notified and no receipt is mailed on this path. The place is marked as paid
    // through the merges.
    const place = this.place();
    if (!place) return;
    const request = this.request(freeRequestFields(this.parties.orderNumber()), place);
    await this.recorded.free({
      areStillPayable: () => this.isStillPayable(),
      request,
      paidMerges: schoolPaidMerges(request, unpaddedDate(today())),
      success: { text: 'Your booking is confirmed.', duration: 3000 },
    });
  }

  async offline(payment: OfflineSchoolPayment): Promise<SubmitResult> {
    // Without a place the form gets `stopped`, and nothing is written.
    const place = this.place();
    if (!place) return stopped;
    const { mode, total } = payment;
    const fields = { PaymentMode: mode, TotalAmount: total, SubTotalAmount: total };
    const request = this.request(fields, place);
    // Only a childcare payment is kept by the administrators; the other modes are kept by nobody.
    const keptBy = mode === 'Childcare' ? 'administrators' : 'nobody';
    return this.recorded.offline({
      areStillPayable: () => this.isStillPayable(payment.shownFee),
      request,
      paidMerges: [
        ...schoolPaidMerges(request, unpaddedDate(today()), payment.cashPayTo),
        ...schoolComment(request, payment.message),
      ],
      failureText: `${mode} payment failed...`,
      // A function again, so that notifying is left to `AppRecordedPayment` and doesn't happen
      // while the arguments are built.
      notify: () => this.parties.notify(types, this.sendTo, { keptBy }),
      success: {
        text: `${mode} payment request submitted successfully...`,
        duration: payment.successTime,
      },
    });
  }

  private request(fields: PaymentRequestFields, place: SchoolPlaceToPay): SchoolRequest {
    // The arrow function keeps `newKey` bound to the Firebase service. Passing the bare method
    // would lose its `this`.
    const newKey = () => this.firebase.newKey();
    return schoolPaymentRequest(fields, place, { paymentDate: unpaddedDate(today()), newKey });
  }

  private mailReceipt(place: SchoolPlaceToPay, { record }: SchoolRequest): Promise<void> {
    // The amounts come from the request's record, so the mail shows what was requested. A missing
    // charge is shown as "0.00", and a payer of null becomes undefined.
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      parentClubKey: this.member.person()?.parentClubKey ?? '',
      reference: record.OrderNo ?? '',
      method: 'RealEx',
      subtotal: record.SubTotalAmount,
      discount: '0.00',
      charges: record.ExtraCharge ?? '0.00',
      total: record.TotalAmount,
      lines: [schoolReceiptLine(place)],
      copyTo: this.parties.club().emails.SchoolSessionBookingPayment ?? '',
    });
    // `waitForReceiptMail` gets the running send, so the mail is already on its way when the
    // waiting starts.
    return waitForReceiptMail(this.emails.send('SendSchoolSessionPaymentMail', mail));
  }
}
