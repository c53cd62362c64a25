import { inject, Injectable } from '@angular/core';
import { filledFields } from '../../../services/cloud/filled-fields.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { today, unpadded } from '../../../services/common/calendar-day.ts';
import { EnrolmentCopies } from '../../enrolment/enrolment-copies.ts';
import type { EnrolmentKeys } from '../../enrolment/enrolment-record.ts';
import { type OfflinePayment, paidInstallment, paidPlace } from '../offline-payment.ts';
import { type PaymentRequest, paymentRequestsPath } from '../payment-request.ts';
import type { SelectedDue } from './selected-dues.ts';
import {
  type SessionPaymentItem,
  sessionPaymentItems,
  type SessionPaymentRequest,
} from './session-payment-request.ts';

/** What a page knows of the payment that it is about to write. */
export type PaymentHeader = Omit<PaymentRequest, 'IsPaid' | 'TransactionNo'>;

export interface WrittenRequest {
  readonly key: string;
  readonly record: SessionPaymentRequest;
}

/** The records of payments for places in sessions. */
@Injectable({ providedIn: 'root' })
export class SessionPayments {
  private readonly firebase = inject(FirebaseService);
  private readonly copies = inject(EnrolmentCopies);

  /** Makes a request with an item for each chosen due. `write` puts it into the database. */
  request(header: PaymentHeader, dues: readonly SelectedDue[]): WrittenRequest {
    const newKey = () => this.firebase.newKey();
    return {
      key: newKey(),
      record: {
        ...header,
        IsPaid: false,
        TransactionNo: '',
        PaymentOption: dues[0]?.PaymentOption ?? 100,
        SessionDetails: sessionPaymentItems(dues, {
          paymentDate: unpadded(today()),
          isOffline: header.PaymentMode !== 'Online',
          newKey,
        }),
      },
    };
  }

  write({ key, record }: WrittenRequest): Promise<void> {
    return this.firebase.update(key, paymentRequestsPath('Session'), filledFields(record));
  }

  /** Marks everything that a request pays, in all its copies, and adds the member's message there. */
  markPaid(
    { key, record }: WrittenRequest,
    paid: Pick<OfflinePayment, 'mode' | 'cashPayTo'>,
    message: string,
  ): Promise<void>[] {
    const payment: OfflinePayment = { ...paid, requestKey: key, date: unpadded(today()) };
    return Object.values(record.SessionDetails ?? {}).flatMap((item) => [
      ...this.markItem(item, payment),
      ...this.copies.changeAll(
        enrolmentOf(item),
        { Comments: message },
        `CommentsByUser/${this.firebase.newKey()}`,
      ),
    ]);
  }

  private markItem(item: SessionPaymentItem, payment: OfflinePayment): Promise<void>[] {
    const place = enrolmentOf(item);
    // An installment session keeps its money on its installments alone.
    if (item.HasAppliedFullSessionAmount === undefined) {
      const update = paidPlace(payment, item.SessionFee, item.DiscountAmount);
      return this.copies.changeAll(place, update);
    }
    return Object.entries(item.Installment ?? {}).flatMap(([installment, { AmountPaid }]) =>
      this.copies.changeAll(
        place,
        paidInstallment(payment, AmountPaid),
        `Installment/${installment}`,
      ),
    );
  }
}

export function enrolmentOf(item: SessionPaymentItem): EnrolmentKeys {
  return {
    ParentClubKey: item.ParentClubKey,
    ClubKey: item.ClubKey,
    CoachKey: item.CoachKey,
    SessionType: 'Group',
    sessionKey: item.SessionKey,
    memberKey: item.MemberKey,
    memberClubKey: item.MemberClubKey ?? '',
  };
}
