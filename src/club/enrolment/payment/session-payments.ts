import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { today } from '../../../services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../services/calendar/date-text.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import {
  type KeyedPaymentRequest,
  type PaymentRequestFields,
  requestPath,
} from '../../payment/request/payment-request.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import { sessionPaymentRequest, type SessionPaymentRequest } from './session-payment-request.ts';

const kind = 'Session';

export type SessionRequest = KeyedPaymentRequest<SessionPaymentRequest>;

/** The records of payments for places in sessions. */
@Injectable({ providedIn: 'root' })
export class SessionPayments {
  private readonly firebase = inject(FirebaseService);

  /** A payment as it changes; null where there is none. */
  live(requestKey: string): Observable<SessionPaymentRequest | null> {
    return this.firebase.live(requestPath({ kind, key: requestKey }));
  }

  /** A request that still has to be written, with an item for each chosen due. */
  request(fields: PaymentRequestFields, items: readonly CheckoutItem[]): SessionRequest {
    const newKey = () => this.firebase.newKey();
    const writing = { paymentDate: unpaddedDate(today()), newKey };
    return { kind, key: newKey(), record: sessionPaymentRequest(fields, items, writing) };
  }
}
