import { inject, Injectable } from '@angular/core';
import { WriteOutcome } from '../../../services/cloud/write-outcome.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import type { CheckoutSession } from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { BegunPayments } from '../../payment/look/begun-payments.ts';
import { GatewayPage, pause } from '../../payment/gateway/gateway-page.ts';
import type { ChosenMethod } from '../../payment/choice/payment-choice.ts';
import { paymentMail, type Receipt, receiptAnswered } from '../../payment/payment-mail.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { cardHeader } from '../../payment/request/payment-request.ts';
import { gatewayCurrency } from '../../payment/choice/payment-setup.ts';
import { RecordedPayment } from '../../payment/recorded-payment.ts';
import { receiptLines } from './due-texts.ts';
import { DuesToPay } from './dues-to-pay.ts';
import { confirmationMerges, settlementMerges } from './payment-merges.ts';
import type { SelectedPlace } from '../dues/selected-place.ts';
import { SessionPayments, type SessionRequest } from './session-payments.ts';
import { sessionSwitches } from './session-switches.ts';

const acquirerAddresses = { start: 'api/makePaymentUrl', response: 'response.jsp' };

export interface OnlineChoice extends ChosenMethod {
  /** What the payment services call the payment. */
  readonly description: string;
  readonly place?: SelectedPlace;
}

/** Pays the page's session dues on a page of the platform, up to the fresh start page. */
@Injectable()
export class OnlineSessionPayment {
  private readonly begun = inject(BegunPayments);
  private readonly dues = inject(DuesToPay);
  private readonly gatewayPage = inject(GatewayPage);
  private readonly member = inject(SignedInMember);
  private readonly nest = inject(NestSession);
  private readonly outcome = inject(WriteOutcome);
  private readonly parties = inject(PaymentParties);
  private readonly payments = inject(SessionPayments);
  private readonly recorded = inject(RecordedPayment);
  private readonly settings = inject(SharedServices);

  /** A method without a page goes on elsewhere. False when the payment request was refused. */
  pay(paid: OnlineChoice): Promise<boolean> {
    const { dues, totals } = this.dues.payment();
    const header = cardHeader(paid, totals.payable, this.parties.orderNumber());
    const request = this.payments.request(header, dues);
    const amounts = { discount: totals.discount, charges: paid.surcharge };
    return this.recorded.online({
      request,
      paysFor: this.dues.payables(),
      method: paid.method.PaymentGatewayName,
      checkout: () => this.checkout(paid, request.key),
      cardPage: dues[0]?.PaymentOption === 101 ? 'subscription' : undefined,
      acquirer: { ...acquirerAddresses, whenPaid: () => this.tell(paid, request, amounts) },
      otherPage: () => this.payWithPaytm(paid, request),
    });
  }

  private async checkout(paid: OnlineChoice, requestKey: string): Promise<CheckoutSession> {
    const { dues, isPayNow } = this.dues.payment();
    const [due] = dues;
    const currency = gatewayCurrency(paid.method);
    if (!due || !currency) throw new Error('There is nothing to pay, or no account to pay it to');
    const session = {
      amount: paid.total,
      description: paid.description,
      currency,
      source: 'test',
      parentclubKey: due.ParentClubKey,
      clubKey: due.ClubKey,
      activityKey: due.ActivityKey,
      setupKey: paid.method.$key,
      paymentGatewayyKey: requestKey,
    } as const;
    return due.PaymentOption === 101
      ? this.nest.monthlyCheckout({ ...session, planId: paid.place?.Stripe_PlanId })
      : this.nest.checkout({ ...session, isPayNow: isPayNow ? 1 : 0 });
  }

  /** Paytm's page only says that it has been paid; the app notes it in the club's records. */
  private async payWithPaytm(paid: OnlineChoice, request: SessionRequest): Promise<boolean> {
    if (paid.method.PaymentGatewayName !== 'paytm') return false;
    const customer = this.member.person()?.memberKey ?? '';
    const address = `${this.settings.getAppEngineUrl()}paymentapi/makeSessionPaymentUrl?key=${request.key}&custid=${customer}`;
    const paysFor = this.dues.payables();
    const { outcome, close } = await this.gatewayPage.visit(address, paytmResult, paysFor);
    if (!outcome) return false;
    if (outcome === 'failed') this.begun.forget(paysFor);
    await (outcome === 'failed'
      ? pause(5000)
      : Promise.race([this.noteAndTell(paid, request).then(() => pause(1000)), pause(10_000)]));
    close();
    return true;
  }

  /** Offline it goes on after the payment page has closed. */
  private async noteAndTell(paid: OnlineChoice, request: SessionRequest): Promise<void> {
    const isNoted = await this.outcome.accepted(
      [...confirmationMerges(request, 'paytm'), ...settlementMerges(request)],
      'Your payment has gone through, but the club has no note of it yet. Please tell your club.',
      // Whoever missed this would pay again.
      { duration: Infinity, closeButton: true },
    );
    if (isNoted) await this.tell(paid, request, { discount: '0', charges: '0' });
  }

  /** The notices go at once; it ends when the receipt's mail has been answered. */
  private async tell(
    paid: OnlineChoice,
    { record }: SessionRequest,
    amounts: Pick<Receipt, 'discount' | 'charges'>,
  ): Promise<void> {
    const { dues, mailRows, totals, sendTo } = this.dues.payment();
    this.parties.tell(sessionSwitches, sendTo);
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      parentClubKey: this.member.person()?.parentClubKey ?? '',
      reference: record.OrderNo ?? '',
      method: paid.method.PaymentGatewayName,
      dues: totals.full,
      total: paid.total,
      lines: receiptLines(dues, mailRows),
      copyTo: this.parties.club().emails.SessionOnlinePayment ?? '',
      ...amounts,
    });
    await receiptAnswered(this.nest.mailReceipt(mail));
  }
}

function paytmResult(address: string): 'paid' | 'failed' | undefined {
  if (address.includes('paytmsuccessresponse')) return 'paid';
  return address.includes('paytmfailureresponse') ? 'failed' : undefined;
}
