import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { CLUB_UNREACHABLE } from '../../../services/cloud/fresh-records.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestMembership } from '../../../services/web/nest/nest-membership.ts';
import { HostedCheckout } from '../../payment/gateway/hosted-checkout.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../payment/platform-recorded-payment.ts';
import { venueOf } from '../membership-record.ts';
import { BasketDiscounts } from './basket-discounts.ts';
import type { BasketRow } from './basket.ts';
import { FreeMemberships } from './free-memberships.ts';
import { membershipCheckoutRequest, type PricedBasket } from './membership-checkout.ts';
import type { MembershipGateway } from './membership-gateway.ts';
import { basketPrices, membershipPayables } from './membership-payables.ts';

/** Pays for the memberships in a basket. The platform records the payment. */
@Injectable()
export class MembershipPayment {
  private readonly checkout = inject(HostedCheckout);
  private readonly discounts = inject(BasketDiscounts);
  private readonly freeMemberships = inject(FreeMemberships);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestMembership);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly payment = inject(PlatformRecordedPayment);

  /**
   * `toPay` has to belong to the same `rows`: the check looks at the rows, and the request charges
   * `toPay` plus the admin fee.
   */
  async byCard(basket: PricedBasket, gateway: MembershipGateway): Promise<void> {
    if (!(await this.areStillPayable(basket.rows))) return;
    const payer = this.parties.payer() ?? undefined;
    const request = membershipCheckoutRequest(basket, gateway, payer);
    const payables = membershipPayables(basket.rows);
    // The request is undefined if the gateway has no currency. Then no checkout is started, and
    // the member sees an error.
    if (request) await this.payment.byCard(() => this.nest.checkout(request), payables);
    else this.checkout.showError();
  }

  /** For new memberships that cost nothing. */
  async free(rows: readonly BasketRow[]): Promise<void> {
    if (!(await this.areStillPayable(rows))) return;
    // The payables carry the `path` and `part` of each record, which `confirm` joins to mark it as
    // paid.
    await this.freeMemberships.confirm(membershipPayables(rows), this.navigation);
  }

  /** Also checks that the prices and discounts are those that the member has seen. */
  private async areStillPayable(rows: readonly BasketRow[]): Promise<boolean> {
    // The lists come back in the order of `rows`. The checks below rely on that, as they match
    // them by index.
    const discounts = await this.overlays.withLoader('Please wait', () =>
      firstValueFrom(this.discounts.of(rows, venueOf(rows[0] ?? {}))),
    );
    // If no discount could be loaded for the basket either, the member has agreed to the full price.
    if (rows.some(({ Discounts }, index) => Discounts && !discounts[index])) {
      this.overlays.toast(CLUB_UNREACHABLE, { kind: 'error', duration: 4000 });
      return false;
    }
    // The first payables check the members' records and the admin fee, the second the price of
    // each row after its discounts. Both are needed for a renewal, whose price isn't compared in
    // the first.
    return this.payment.areStillPayable([
      ...membershipPayables(rows),
      ...basketPrices(rows, discounts),
    ]);
  }
}
