/*
 * Starts an online payment for the items in the checkout and follows it through to the receipt.
 * `pay` builds one request and hands it to `AppRecordedPayment` with callbacks for the three
 * routes: a card checkout session, an acquirer's page, or Paytm. The callbacks share that request,
 * so its key links the checkout session, the Paytm address and the recorded payment. They read the
 * items and totals again from `EnrolmentCheckout` when they run, so its state has to last until
 * the receipt is sent.
 */
import { inject, Injectable } from '@angular/core';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import type { CheckoutSession } from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import {
  AppRecordedPayment,
  type OnlinePaymentResult,
} from '../../payment/app-recorded-payment.ts';
import type { PaymentTarget } from '../../payment/check/payable.ts';
import { UnconfirmedPayments } from '../../payment/check/unconfirmed-payments.ts';
import { GatewayPage, pause } from '../../payment/gateway/gateway-page.ts';
import type { ChosenMethod, PaymentMethod } from '../../payment/method/payment-choice.ts';
import { gatewayCurrency } from '../../payment/method/payment-setup.ts';
import { paymentMail, type Receipt, waitForReceiptMail } from '../../payment/payment-mail.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { cardRequestFields } from '../../payment/request/payment-request.ts';
import type { SelectedPlace } from '../checkout/selected-place.ts';
import { EnrolmentCheckout } from './enrolment-checkout.ts';
import { confirmationMerges, paidMerges } from './payment-merges.ts';
import { sessionPaymentNotificationTypes } from './session-payment-notification-types.ts';
import { receiptLines } from './session-payment-texts.ts';
import { SessionPayments, type SessionRequest } from './session-payments.ts';

const acquirerAddresses = { start: 'api/makePaymentUrl', response: 'response.jsp' };

export interface OnlineChoice extends ChosenMethod {
  /** The description of the payment at the payment service. */
  readonly description: string;
  /**
   * Only the monthly checkout uses this, for its `Stripe_PlanId`. Without a place, the plan ID is
   * passed as undefined.
   */
  readonly place?: SelectedPlace;
}

/** Pays for the page's items on an online payment page, and then reloads the start page. */
@Injectable()
export class OnlineSessionPayment {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly checkout = inject(EnrolmentCheckout);
  private readonly gatewayPage = inject(GatewayPage);
  private readonly member = inject(SignedInMember);
  private readonly nest = inject(NestSession);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly payments = inject(SessionPayments);
  private readonly recorded = inject(AppRecordedPayment);
  private readonly settings = inject(SharedServices);

  pay(paid: OnlineChoice): Promise<OnlinePaymentResult> {
    const { items, totals } = this.checkout.state();
    const fields = cardRequestFields(paid, totals.payable, this.parties.orderNumber());
    // Built once, before a page opens. A second request made in a callback could have another key
    // than the one that the payment is recorded under.
    const request = this.payments.request(fields, items);
    const amounts = { discount: totals.discount, charges: paid.surcharge };
    return this.recorded.online({
      request,
      paysFor: this.checkout.payables(),
      method: paid.method.PaymentGatewayName,
      checkout: () => this.createCheckoutSession(paid, request.key),
      cardPage: this.startsSubscription(paid.method) ? 'subscription' : undefined,
      acquirer: { ...acquirerAddresses, onPaid: () => this.notify(paid, request, amounts) },
      payOtherwise: () => this.payWithPaytm(paid, request),
    });
  }

  /** Whether the card will then pay every month, until the member cancels. */
  startsSubscription({ PaymentGatewayName }: PaymentMethod): boolean {
    // The first item decides for the whole payment, and an empty checkout gives false. With
    // `StripeConnect` and a first item whose `PaymentOption` is 101, the result is true, so `pay`
    // asks for the subscription card page and `createCheckoutSession` for a monthly checkout.
    const [item] = this.checkout.state().items;
    return PaymentGatewayName === 'StripeConnect' && item?.PaymentOption === 101;
  }

  private async createCheckoutSession(
    paid: OnlineChoice,
    requestKey: string,
  ): Promise<CheckoutSession> {
    const { items, isPayNow } = this.checkout.state();
    const [item] = items;
    const currency = gatewayCurrency(paid.method);
    // The club and activity keys below come from the first item, so there has to be one. As the
    // method is async, the caller gets a rejected promise rather than an immediate exception.
    if (!item || !currency) throw new Error('There is nothing to pay, or no account to pay it to');
    const session = {
      amount: paid.total,
      description: paid.description,
      currency,
      source: 'test',
      parentclubKey: item.ParentClubKey,
      clubKey: item.ClubKey,
      activityKey: item.ActivityKey,
      setupKey: paid.method.$key,
      paymentGatewayyKey: requestKey,
    } as const;
    // This has to agree with the `cardPage` that `pay` chose, which is why both use the same test.
    return this.startsSubscription(paid.method)
      ? this.nest.monthlyCheckout({ ...session, planId: paid.place?.Stripe_PlanId })
      : this.nest.checkout({ ...session, isPayNow: isPayNow ? 1 : 0 });
  }

  /** Paytm's page only reports the result. The app itself records the payment. */
  private async payWithPaytm(
    paid: OnlineChoice,
    request: SessionRequest,
  ): Promise<OnlinePaymentResult> {
    // This is the fallback for the other methods too, so those that aren't Paytm end here before a
    // page is opened or anything is recorded.
    if (paid.method.PaymentGatewayName !== 'paytm') return 'no payment page';
    const customer = this.member.person()?.memberKey ?? '';
    const address = `${this.settings.getAppEngineUrl()}paymentapi/makeSessionPaymentUrl?key=${request.key}&custid=${customer}`;
    const paysFor = this.checkout.payables();
    const { outcome, close } = await this.gatewayPage.visit(address, paytmResult, paysFor, {
      appRecordedMethod: 'paytm',
    });
    // Without an outcome, nobody knows here whether money was taken. Nothing is recorded, and the
    // unconfirmed payments stay as they are.
    if (!outcome) return 'left early';
    // After a failure there's nothing left to confirm, so the entries go at once. After a success
    // they stay until `recordAndNotify` has saved the payment.
    if (outcome === 'failed') await this.unconfirmed.remove(paysFor);
    // Keeps the payment page open for 5 seconds after a failure. After a success, it stays until a
    // second after the recording and the receipt are done, but for 10 seconds at most. If they
    // take 3 seconds, the page closes after 4. If they take 20, it closes after 10 and the work
    // goes on, because losing the race doesn't stop it.
    await (outcome === 'failed'
      ? pause(5000)
      : Promise.race([
          this.recordAndNotify(paid, request, paysFor).then(() => pause(1000)),
          pause(10_000),
        ]));
    close();
    return 'ended';
  }

  /** If the phone is offline, this finishes after the payment page has closed. */
  private async recordAndNotify(
    paid: OnlineChoice,
    request: SessionRequest,
    paysFor: readonly PaymentTarget[],
  ): Promise<void> {
    // The request and the places it pays for are marked as paid in a single save, so one result
    // covers both.
    const isRecorded = await this.writer.save(
      [...confirmationMerges(request, 'paytm'), ...paidMerges(request)],
      "Your payment went through, but the club's records don't show it. Please tell the club.",
      // A member who misses this message might pay again.
      { duration: Infinity, closeButton: true },
      () =>
        this.overlays.showPersistentToast(
          "Your payment went through. We'll tell the club when you're back online. Please keep the app open.",
        ),
    );
    // Keeps the unconfirmed entries if the save failed, and sends no receipt for a payment that
    // the records don't show.
    if (!isRecorded) return;
    await this.unconfirmed.remove(paysFor);
    await this.notify(paid, request, { discount: '0', charges: '0' });
  }

  /** Sends the notifications at once. Resolves when the receipt has been emailed or has failed. */
  private async notify(
    paid: OnlineChoice,
    { record }: SessionRequest,
    amounts: Pick<Receipt, 'discount' | 'charges'>,
  ): Promise<void> {
    const { items, mailRows, totals, sendTo } = this.checkout.state();
    this.parties.notify(sessionPaymentNotificationTypes, sendTo);
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      parentClubKey: this.member.person()?.parentClubKey ?? '',
      reference: record.OrderNo ?? '',
      method: paid.method.PaymentGatewayName,
      subtotal: totals.full,
      total: paid.total,
      lines: receiptLines(items, mailRows),
      copyTo: this.parties.club().emails.SessionOnlinePayment ?? '',
      ...amounts,
    });
    await waitForReceiptMail(this.nest.mailReceipt(mail));
  }
}

/**
 * Looks for the marker anywhere in the address, in lower case only. An address with neither marker
 * gives undefined, which means that it says nothing about the result.
 */
function paytmResult(address: string): 'paid' | 'failed' | undefined {
  if (address.includes('paytmsuccessresponse')) return 'paid';
  return address.includes('paytmfailureresponse') ? 'failed' : undefined;
}
