import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { unpadded } from '../../../services/calendar/date-text.ts';
import {
  type PaymentHeader,
  requestPath,
  type WrittenRequest,
} from '../../payment/request/payment-request.ts';
import type { SelectedDue } from '../dues/selected-dues.ts';
import { sessionPaymentRequest, type SessionPaymentRequest } from './session-payment-request.ts';

const kind = 'Session';

export type SessionRequest = WrittenRequest<SessionPaymentRequest>;

/** The records of payments for places in sessions. */
@Injectable({ providedIn: 'root' })
export class SessionPayments {
  private readonly firebase = inject(FirebaseService);

  /** A payment as it changes; null where there is none. */
  live(requestKey: string): Observable<SessionPaymentRequest | null> {
    return this.firebase.live(requestPath({ kind, key: requestKey }));
  }

  /** A request that still has to be written, with an item for each chosen due. */
  request(header: PaymentHeader, dues: readonly SelectedDue[]): SessionRequest {
    const newKey = () => this.firebase.newKey();
    const writing = { paymentDate: unpadded(today()), newKey };
    return { kind, key: newKey(), record: sessionPaymentRequest(header, dues, writing) };
  }
}
