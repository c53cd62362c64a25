/*
 * Sends a member's session payments to the nest service and hands back its answers. Each request
 * goes through `WebRequests` to a path under one base address from the club settings. Calls that
 * return an answer to a form share `submit`, while the discount query and the receipt mail call
 * `WebRequests` directly.
 */
import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import type { NestResponse } from './nest-service.ts';
import type {
  CheckoutSession,
  CheckoutSessionRequest,
  PaymentMailBody,
  WeeklyDiscountEntry,
  WeeklyDiscountQuery,
  WeeklyPaymentRequest,
} from './payment-requests.ts';
import { WebRequests } from './web-requests.ts';

/** The payments that the nest service takes or records. */
@Injectable({ providedIn: 'root' })
export class NestPayments {
  private readonly web = inject(WebRequests);
  private readonly address = clubSettings.production.nestURL;

  sessionCheckout(request: CheckoutSessionRequest): Promise<CheckoutSession> {
    return this.submit('/session/createPaymentSession', request);
  }

  /** The card then pays the months to come, too. */
  monthlySessionCheckout(request: CheckoutSessionRequest): Promise<CheckoutSession> {
    return this.submit('/session/createmonthlypaymentsession', request);
  }

  /** Enrols in a term those whose payment request was written without a card. */
  enrolWithoutCard(paymentRequestKey: string): Promise<NestResponse> {
    const form = { paymentGatewayyKey: paymentRequestKey };
    return this.submit('/session/termPayNowNoncardPayment', form);
  }

  weeklyDiscounts(selection: WeeklyDiscountQuery): Promise<readonly WeeklyDiscountEntry[]> {
    // The discount query travels in the URL, so a field set to undefined would arrive as the text
    // "undefined". Leave such fields out.
    const query = new URLSearchParams({ ...selection });
    return this.web.get(`${this.address}/session/weekly/discounts?${query}`);
  }

  payWeeklyWithoutCard(payment: WeeklyPaymentRequest): Promise<NestResponse> {
    return this.submit('/session/weekly/v1/paybynoncard', payment);
  }

  /**
   * Drops the answer, so a caller learns only that the request finished or was rejected.
   */
  async mailReceipt(receipt: PaymentMailBody): Promise<void> {
    await this.web.postForm(`${this.address}/session/sessionemail`, receipt);
  }

  /**
   * `path` needs its leading slash, because it is joined to the address as it is. `T` comes from
   * the caller's return type and isn't checked at run time.
   */
  private submit<T>(path: string, form: object): Promise<T> {
    return this.web.submitForm(this.address + path, form);
  }
}
