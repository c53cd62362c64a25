import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests } from './nest-requests.ts';

/** A card payment for a place in a school, sent as a form in this order. */
interface SchoolCheckoutRequest {
  readonly amount: string;
  readonly description: string;
  /** Empty where no card account says it. */
  readonly currency: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen method's setup. */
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
