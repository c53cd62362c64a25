import { inject, Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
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

/** The payment requests for places in sessions. */
@Injectable({ providedIn: 'root' })
export class SessionPayments {
  private readonly firebase = inject(FirebaseService);

  /** Null if there is no such request. The key can also be a text that the club typed. */
  live(requestKey: string): Observable<SessionPaymentRequest | null> {
    if (/[.#$/[\]]/.test(requestKey)) return of(null); // not allowed in a database path
    return this.firebase.live(requestPath({ kind, key: requestKey }));
  }

  /** Creates a request for the selected items. The caller saves it. */
  request(fields: PaymentRequestFields, items: readonly CheckoutItem[]): SessionRequest {
    const newKey = () => this.firebase.newKey();
    const options = { paymentDate: unpaddedDate(today()), newKey };
    return { kind, key: newKey(), record: sessionPaymentRequest(fields, items, options) };
  }
}
