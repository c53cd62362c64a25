import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { unpadded } from '../../../services/calendar/date-text.ts';
import { type PaymentRequest, paymentRequestsPath } from '../../payment/payment-request.ts';
import type { SelectedDue } from './selected-dues.ts';
import { sessionPaymentItems, type SessionPaymentRequest } from './session-payment-request.ts';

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

  /** A payment as it changes; null where there is none. */
  live(requestKey: string): Observable<SessionPaymentRequest | null> {
    return this.firebase.live(`${paymentRequestsPath('Session')}/${requestKey}`);
  }

  /** Makes a request with an item for each chosen due. It still has to be written. */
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
}
