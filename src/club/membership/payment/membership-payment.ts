import { inject, Injectable } from '@angular/core';
import { NestMembership } from '../../../services/web/nest/nest-membership.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { HostedCheckout } from '../../payment/gateway/hosted-checkout.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../payment/platform-recorded-payment.ts';
import { membershipCheckoutRequest, type PricedBasket } from './membership-checkout.ts';
import type { MembershipGateway } from './membership-gateway.ts';
import { membershipPayables } from './membership-payables.ts';

/** Pays for the memberships in a basket. The platform records the payment. */
@Injectable()
export class MembershipPayment {
  private readonly checkout = inject(HostedCheckout);
  private readonly member = inject(SignedInMember).person;
  private readonly nest = inject(NestMembership);
  private readonly parties = inject(PaymentParties);
  private readonly payment = inject(PlatformRecordedPayment);

  async byCard(basket: PricedBasket, gateway: MembershipGateway): Promise<void> {
    const payables = membershipPayables(basket.rows);
    const [member, payer] = [this.member(), this.parties.payer() ?? undefined];
    if (!member || !(await this.payment.areStillPayable(payables))) return;
    const request = membershipCheckoutRequest(basket, gateway, payer, member);
    if (request) await this.payment.byCard(() => this.nest.checkout(request), payables);
    else this.checkout.showError();
  }
}
