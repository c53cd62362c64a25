import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests } from './nest-requests.ts';

/** A card payment for places in holiday camps, sent as a form in this order. */
interface CampCheckoutRequest {
  readonly amount: string;
  readonly description: string;
  /** Empty where the card account doesn't say it. */
  readonly currency: string;
  readonly source: 'test';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen method's setup. */
  readonly setupKey: string;
  /** Key of the payment request. */
  readonly paymentGatewayKey: string;
  readonly memberType: 'Member' | 'SchoolMember' | 'HolidayCampMember';
}

/** Holiday camps: `/HolidayCamp/…` */
@Injectable({ providedIn: 'root' })
export class NestHolidaycamp {
  private readonly nest = inject(NestRequests);

  checkout(request: CampCheckoutRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/HolidayCamp/createPaymentSession', request);
  }
}
