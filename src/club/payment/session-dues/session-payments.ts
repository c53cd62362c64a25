import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { filledFields } from '../../../services/cloud/filled-fields.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { today, unpadded } from '../../../services/common/calendar-day.ts';
import { EnrolmentCopies } from '../../enrolment/enrolment-copies.ts';
import { type PaymentRequest, paymentRequestsPath } from '../payment-request.ts';
import { settlement, type SettledPayment } from '../settlement.ts';
import type { SelectedDue } from './selected-dues.ts';
import {
  enrolmentOf,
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

  /** A payment as it changes; null where there is none. */
  live(requestKey: string): Observable<SessionPaymentRequest | null> {
    return this.firebase.live(`${paymentRequestsPath('Session')}/${requestKey}`);
  }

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

  /** Notes on the request and on each of its items that the money has come. */
  confirm({ key, record }: WrittenRequest, method: string): Promise<void>[] {
    const path = paymentRequestsPath('Session');
    const paid = { IsPaid: true, TransactionNo: key };
    return [
      this.firebase.update(key, path, { ...paid, PaymentMethod: method }),
      ...Object.keys(record.SessionDetails ?? {}).map((item) =>
        this.firebase.update(item, `${path}/${key}/SessionDetails`, paid),
      ),
    ];
  }

  /** Marks everything that a request pays, in all its copies. */
  settle({ key, record }: WrittenRequest, cashPayTo?: string): Promise<void>[] {
    const date = unpadded(today());
    const payment = { mode: record.PaymentMode, cashPayTo, requestKey: key, date };
    return Object.values(record.SessionDetails ?? {}).flatMap((item) =>
      this.settleItem(item, payment),
    );
  }

  /** Adds the member's message to each paid place. A second try writes it to the same keys. */
  comment({ record }: WrittenRequest, message: string): Promise<void>[] {
    return Object.entries(record.SessionDetails ?? {}).flatMap(([key, item]) =>
      this.copies.changeAll(enrolmentOf(item), { Comments: message }, `CommentsByUser/${key}`),
    );
  }

  private settleItem(item: SessionPaymentItem, payment: SettledPayment): Promise<void>[] {
    const place = enrolmentOf(item);
    const installments = Object.entries(item.Installment ?? {}).flatMap(([key, { AmountPaid }]) => {
      const paid = { ...settlement(payment, AmountPaid), AmountDue: '0.00' };
      return this.copies.changeAll(place, paid, `Installment/${key}`);
    });
    if (!isSettledAsWhole(item, payment)) return installments;
    const paid = settlement(payment, item.SessionFee, item.DiscountAmount);
    const month = item.MonthlySessionKey && `MonthlySession/${item.MonthlySessionKey}`;
    return [...installments, ...this.copies.changeAll(place, paid, month)];
  }
}

/**
 * An installment session keeps its money on its installments alone, until all of it has been paid
 * for at once.
 */
function isSettledAsWhole(item: SessionPaymentItem, { mode }: SettledPayment): boolean {
  const isFull = item.HasAppliedFullSessionAmount;
  return isFull === undefined || (isFull && mode === 'Online');
}
