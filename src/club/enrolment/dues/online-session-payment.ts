import { inject, Injectable } from '@angular/core';
import { WriteOutcome } from '../../../services/cloud/write-outcome.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import type { CheckoutSessionRequest } from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { AcquirerPage } from '../../payment/acquirer-page.ts';
import { GatewayPage, pause } from '../../payment/gateway-page.ts';
import { HostedCheckout } from '../../payment/hosted-checkout.ts';
import { orderNumber } from '../../payment/order-number.ts';
import type { PaymentMethod } from '../../payment/payment-choice.ts';
import { type Receipt, paymentMail } from '../../payment/payment-mail.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { gatewayCurrency } from '../../payment/payment-setup.ts';
import type { SendTo } from '../../notice/staff-notices.ts';
import { confirmationMerges, requestMerge, settlementMerges } from './payment-merges.ts';
import type { SelectedDue } from './selected-dues.ts';
import type { SelectedPlace } from './selected-place.ts';
import { SessionPayments, type WrittenRequest } from './session-payments.ts';
import { sessionSwitches } from './session-switches.ts';

const acquirerAddresses = { start: 'api/makePaymentUrl', response: 'response.jsp' };

/** Session dues as they stand when the member taps Pay. */
export interface OnlineDues {
  readonly dues: readonly SelectedDue[];
  readonly place?: SelectedPlace;
  readonly description: string;
  readonly method: PaymentMethod;
  /** Empty for a method without card types. */
  readonly cardTypeName: string;
  /** Before and after the discounts of the selection, and what is paid in the end. */
  readonly full: string;
  readonly discount: string;
  readonly subTotal: string;
  readonly surcharge: string;
  readonly total: string;
  readonly isPayNow: boolean;
  readonly receiptLines: readonly string[];
  readonly sendTo: SendTo;
}

/** Pays session dues on a page of the platform, up to the fresh start page. */
@Injectable()
export class OnlineSessionPayment {
  private readonly acquirer = inject(AcquirerPage);
  private readonly checkout = inject(HostedCheckout);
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
  async pay(paid: OnlineDues): Promise<boolean> {
    const request = this.request(paid);
    const isSaved = await this.overlays.during('Please wait', () =>
      this.outcome.accepted([requestMerge(request)]),
    );
    if (!isSaved) return false;
    if (await this.showPage(paid, request)) await this.navigation.reset();
    return true;
  }

  /** Gives true when the payment is over, however it ended: the fresh start page shows that. */
  private async showPage(paid: OnlineDues, request: WrittenRequest): Promise<boolean> {
    switch (paid.method.PaymentGatewayName) {
      case 'StripeConnect':
        return this.payByCard(paid, request);
      case 'RealEx':
        return this.acquirer.pay('Session', request.key, acquirerAddresses, () =>
          this.tell(paid, request, { discount: paid.discount, charges: paid.surcharge }),
        );
      case 'paytm':
        return this.payWithPaytm(paid, request);
      default:
        return false;
    }
  }

  private request(paid: OnlineDues): WrittenRequest {
    const prefix = this.parties.club().parentClub?.ParentClubOrderNoPrefix;
    return this.payments.request(
      {
        PaymentMode: 'Online',
        PaymentCardType: paid.cardTypeName,
        ExtraCharge: paid.surcharge,
        TotalAmount: paid.total,
        SubTotalAmount: paid.subTotal,
        OrderNo: orderNumber(prefix, new Date()),
      },
      paid.dues,
    );
  }

  /** The platform notes the payment itself. */
  private async payByCard(paid: OnlineDues, { key }: WrittenRequest): Promise<boolean> {
    const [due] = paid.dues;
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
      ...(isMonthly ? { planId: paid.place?.Stripe_PlanId } : { isPayNow: paid.isPayNow ? 1 : 0 }),
    };
    return isMonthly
      ? this.checkout.pay(() => this.nest.monthlyCheckout(session), 'subscription')
      : this.checkout.pay(() => this.nest.checkout(session));
  }

  /** Paytm's page only says that it has been paid; the app notes it in the club's records. */
  private async payWithPaytm(paid: OnlineDues, request: WrittenRequest): Promise<boolean> {
    const customer = this.member.person()?.memberKey ?? '';
    const address = `${this.settings.getAppEngineUrl()}paymentapi/makeSessionPaymentUrl?key=${request.key}&custid=${customer}`;
    const { outcome, close } = await this.gatewayPage.visit(address, paytmResult);
    if (!outcome) return false;
    await (outcome === 'failed'
      ? pause(5000)
      : Promise.race([this.noteAndTell(paid, request).then(() => pause(1000)), pause(10_000)]));
    close();
    return true;
  }

  /** Offline it goes on after the payment page has closed. */
  private async noteAndTell(paid: OnlineDues, request: WrittenRequest): Promise<void> {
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
    paid: OnlineDues,
    { record }: WrittenRequest,
    amounts: Pick<Receipt, 'discount' | 'charges'>,
  ): Promise<void> {
    this.parties.tell(sessionSwitches, paid.sendTo);
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      parentClubKey: this.member.person()?.parentClubKey ?? '',
      reference: record.OrderNo,
      method: paid.method.PaymentGatewayName,
      dues: paid.full,
      total: paid.total,
      lines: paid.receiptLines,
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
