import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests } from './nest-requests.ts';

/** Starts a card payment for holiday camps. Sent as a form, with the fields in this order. */
interface CampCheckoutRequest {
  readonly amount: string;
  readonly description: string;
  /** Empty if the card account has no currency. */
  readonly currency: string;
  readonly source: 'test';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen payment method's setup. */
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
