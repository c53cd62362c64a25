import { inject, Injectable } from '@angular/core';
import { WriteOutcome } from '../../../services/cloud/write-outcome.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import type { CheckoutSessionRequest } from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { AcquirerPage } from '../../payment/acquirer-page.ts';
import { BegunPayments } from '../../payment/begun-payments.ts';
import { GatewayPage, pause } from '../../payment/gateway-page.ts';
import { HostedCheckout } from '../../payment/hosted-checkout.ts';
import { orderNumber } from '../../payment/order-number.ts';
import type { PaymentMethod } from '../../payment/payment-choice.ts';
import { type Receipt, paymentMail } from '../../payment/payment-mail.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { gatewayCurrency } from '../../payment/payment-setup.ts';
import { receiptLines } from './due-texts.ts';
import { DuesToPay } from './dues-to-pay.ts';
import { confirmationMerges, requestMerge, settlementMerges } from './payment-merges.ts';
import type { SelectedPlace } from './selected-place.ts';
import { SessionPayments, type WrittenRequest } from './session-payments.ts';
import { sessionSwitches } from './session-switches.ts';

const acquirerAddresses = { start: 'api/makePaymentUrl', response: 'response.jsp' };

/** How the member has chosen to pay, and what that comes to. */
export interface OnlineChoice {
  readonly method: PaymentMethod;
  /** Empty for a method without card types. */
  readonly cardTypeName: string;
  readonly surcharge: string;
  /** What is paid in the end. */
  readonly total: string;
  /** What the payment services call the payment. */
  readonly description: string;
  readonly place?: SelectedPlace;
}

/** Pays the page's session dues on a page of the platform, up to the fresh start page. */
@Injectable()
export class OnlineSessionPayment {
  private readonly acquirer = inject(AcquirerPage);
  private readonly begun = inject(BegunPayments);
  private readonly checkout = inject(HostedCheckout);
  private readonly dues = inject(DuesToPay);
  private readonly gatewayPage = inject(GatewayPage);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestSession);
  private readonly outcome = inject(WriteOutcome);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly payments = inject(SessionPayments);
  private readonly settings = inject(SharedServices);

  /**
   * Writes the payment request, which comes before any money, and shows the page on which the
   * method is paid. One without a page goes on elsewhere. False when the request was refused.
   */
  async pay(paid: OnlineChoice): Promise<boolean> {
    const request = this.request(paid);
    const isSaved = await this.overlays.untilOver('Please wait', () =>
      this.outcome.accepted([requestMerge(request)]),
    );
    if (!isSaved) return false;
    if (await this.showPage(paid, request)) await this.navigation.reset();
    return true;
  }

  /** Gives true when the payment is over, however it ended: the fresh start page shows that. */
  private async showPage(paid: OnlineChoice, request: WrittenRequest): Promise<boolean> {
    const { discount } = this.dues.payment().totals;
    switch (paid.method.PaymentGatewayName) {
      case 'StripeConnect':
        return this.payByCard(paid, request);
      case 'RealEx':
        return this.acquirer.pay(
          { kind: 'Session', key: request.key, paysFor: this.dues.payables() },
          acquirerAddresses,
          () => this.tell(paid, request, { discount, charges: paid.surcharge }),
        );
      case 'paytm':
        return this.payWithPaytm(paid, request);
      default:
        return false;
    }
  }

  private request(paid: OnlineChoice): WrittenRequest {
    const { dues, totals } = this.dues.payment();
    const prefix = this.parties.club().parentClub?.ParentClubOrderNoPrefix;
    return this.payments.request(
      {
        PaymentMode: 'Online',
        PaymentCardType: paid.cardTypeName,
        ExtraCharge: paid.surcharge,
        TotalAmount: paid.total,
        SubTotalAmount: totals.payable,
        OrderNo: orderNumber(prefix, new Date()),
      },
      dues,
    );
  }

  /** The platform notes the payment itself. */
  private async payByCard(paid: OnlineChoice, { key }: WrittenRequest): Promise<boolean> {
    const { dues, isPayNow } = this.dues.payment();
    const [due] = dues;
    const currency = gatewayCurrency(paid.method);
    if (!due || !currency) {
      this.checkout.tellFailure();
      return false;
    }
    const isMonthly = due.PaymentOption === 101;
    const session: CheckoutSessionRequest = {
      amount: paid.total,
      description: paid.description,
      currency,
      source: 'test',
      parentclubKey: due.ParentClubKey,
      clubKey: due.ClubKey,
      activityKey: due.ActivityKey,
      setupKey: paid.method.$key,
      paymentGatewayyKey: key,
      ...(isMonthly ? { planId: paid.place?.Stripe_PlanId } : { isPayNow: isPayNow ? 1 : 0 }),
    };
    const paysFor = this.dues.payables();
    return isMonthly
      ? this.checkout.pay(() => this.nest.monthlyCheckout(session), paysFor, 'subscription')
      : this.checkout.pay(() => this.nest.checkout(session), paysFor);
  }

  /** Paytm's page only says that it has been paid; the app notes it in the club's records. */
  private async payWithPaytm(paid: OnlineChoice, request: WrittenRequest): Promise<boolean> {
    const customer = this.member.person()?.memberKey ?? '';
    const address = `${this.settings.getAppEngineUrl()}paymentapi/makeSessionPaymentUrl?key=${request.key}&custid=${customer}`;
    const paysFor = this.dues.payables();
    const { outcome, close } = await this.gatewayPage.visit(address, paytmResult, paysFor);
    if (!outcome) return false;
    if (outcome === 'failed') this.begun.notPaid(paysFor);
    await (outcome === 'failed'
      ? pause(5000)
      : Promise.race([this.noteAndTell(paid, request).then(() => pause(1000)), pause(10_000)]));
    close();
    return true;
  }

  /** Offline it goes on after the payment page has closed. */
  private async noteAndTell(paid: OnlineChoice, request: WrittenRequest): Promise<void> {
    const isNoted = await this.outcome.accepted(
      [...confirmationMerges(request, 'paytm'), ...settlementMerges(request)],
      'Your payment has gone through, but the club has no note of it yet. Please tell your club.',
      // Whoever missed this would pay again.
      { duration: Infinity, closeButton: true },
    );
    if (isNoted) await this.tell(paid, request, { discount: '0', charges: '0' });
  }

  /** The notices go at once; it ends when the receipt's mail has been answered, good or bad. */
  private async tell(
    paid: OnlineChoice,
    { record }: WrittenRequest,
    amounts: Pick<Receipt, 'discount' | 'charges'>,
  ): Promise<void> {
    const { dues, mailRows, totals, sendTo } = this.dues.payment();
    this.parties.tell(sessionSwitches, sendTo);
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      parentClubKey: this.member.person()?.parentClubKey ?? '',
      reference: record.OrderNo,
      method: paid.method.PaymentGatewayName,
      dues: totals.full,
      total: paid.total,
      lines: receiptLines(dues, mailRows),
      copyTo: this.parties.club().emails.SessionOnlinePayment ?? '',
      ...amounts,
    });
    try {
      await this.nest.mailReceipt(mail);
    } catch (failure) {
      console.error('The receipt was not mailed', failure);
    }
  }
}

function paytmResult(address: string): 'paid' | 'failed' | undefined {
  if (address.includes('paytmsuccessresponse')) return 'paid';
  return address.includes('paytmfailureresponse') ? 'failed' : undefined;
}
