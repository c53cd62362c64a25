import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests } from './nest-requests.ts';

/** Starts a card payment for a school session. Sent as a form, with the fields in this order. */
interface SchoolCheckoutRequest {
  readonly amount: string;
  readonly description: string;
  /** Empty if no card account has a currency. */
  readonly currency: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen payment method's setup. */
  readonly setupKey: string;
  /** Key of the payment request. */
  readonly paymentGatewayKey: string;
}

/** Sessions that the club runs in schools: `/schoolsession/…` */
@Injectable({ providedIn: 'root' })
export class NestSchoolsession {
  private readonly nest = inject(NestRequests);

  checkout(request: SchoolCheckoutRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/schoolsession/createPaymentSession', request);
  }
}
