/*
 * Takes payment for the total handed over by the basket page plus the admin fee, or confirms the
 * memberships if nothing is due. `isFree` steers the page: it turns off the gateway read, empties
 * the list of methods and sends `pay` to the free route. Otherwise the gateways become payment
 * methods in `ngOnInit`, and `pay` uses the chosen method to find its gateway again. The prices
 * aren't worked out here, and `MembershipPayment` carries out both routes.
 */
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import { tap } from 'rxjs';
import { venueOf } from '../../../club/membership/membership-record.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import type { BasketRow, BasketTotals } from '../../../club/membership/payment/basket.ts';
import { basketFee } from '../../../club/membership/payment/membership-checkout.ts';
import {
  isRenewal,
  membershipPayables,
} from '../../../club/membership/payment/membership-payables.ts';
import { MembershipPayment } from '../../../club/membership/payment/membership-payment.ts';
import { injectPaymentChoice, PaymentChoice } from '../../../club/payment/method/payment-choice.ts';
import { priceState } from '../../../club/payment/method/price-state.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';

/** Takes the card payment for the memberships in the basket. */
@Component({
  selector: 'club-membership-payment',
  imports: [ListStatus, NothingToPay, PageHeader, PayScreen],
  providers: [MembershipPayment, PaymentChoice, PaymentParties, PlatformRecordedPayment],
  templateUrl: './membership-payment.html',
})
export class MembershipPaymentPage implements OnInit {
  readonly MembershipObj = input<readonly BasketRow[]>([]);
  readonly totalMembershipObj = input<BasketTotals>();

  /**
   * Each name in this list needs a case in `pay`. Without one, a tap on Pay would end without
   * doing anything.
   */
  private readonly choice = injectPaymentChoice(['StripeConnect']);
  private readonly memberships = inject(Memberships);
  private readonly overlays = inject(Overlays);
  private readonly payment = inject(MembershipPayment);

  private readonly toPay = computed(() => this.totalMembershipObj()?.toPay);
  protected readonly lines = computed(() => [{ name: 'Amount', amount: this.toPay() }]);
  protected readonly payables = computed(() => membershipPayables(this.MembershipObj()));

  /** Then no card is needed, so the page works without the payment methods. */
  private readonly isFree = computed(
    () => priceState(this.toPay(), basketFee(this.MembershipObj())) === 'free',
  );

  /**
   * The first row decides the activity and the venue, so the whole basket has to belong to one
   * venue. An empty basket reads nothing.
   */
  protected readonly gateways = liveRead(() => {
    if (this.isFree()) return undefined;
    const [first] = this.MembershipObj();
    const error = () =>
      this.overlays.toast('Please try again..', { kind: 'error', duration: 2000 });
    const read = first && this.memberships.gateways(first.ActivityCode, venueOf(first));
    // `tap` adds the toast but lets the error through, so `liveRead` still learns that the read
    // failed.
    return read?.pipe(tap({ error }));
  });

  /**
   * One renewal among the rows is enough. The page then refers the member to the club instead of
   * showing the footer.
   */
  protected readonly isFreeRenewal = computed(
    () => this.isFree() && this.MembershipObj().some(isRenewal),
  );

  protected readonly pay = oneAtATime(async () => {
    // Read together at the tap, so that the rows and the amount passed on belong to the same
    // basket.
    const [rows, toPay] = [this.MembershipObj(), this.toPay()];
    if (this.isFree()) return this.payment.free(rows);
    const method = this.choice.method();
    // `$key` is the gateway's position as text, so "1" finds the second gateway. With no method
    // chosen, `Number(undefined)` is NaN and finds nothing.
    const gateway = this.gateways()?.[Number(method?.$key)];
    if (!method || !gateway) return;
    switch (method.PaymentGatewayName) {
      case 'StripeConnect':
        return this.payment.byCard({ rows, toPay }, gateway);
    }
  });

  /**
   * Runs here and not in the constructor, because the inputs aren't set until now. The subtotal is
   * read once, while the functions follow later changes.
   */
  ngOnInit(): void {
    this.choice.setOptions({
      // An empty list means that no method is needed, and undefined that there are no gateways
      // yet. Every gateway is mapped, even one that this page doesn't accept: filtering first
      // would shift the positions that `pay` relies on.
      methods: () =>
        this.isFree()
          ? []
          : this.gateways()?.map(({ PaymentGatewayName }, index) => ({
              $key: `${index}`,
              PaymentGatewayName,
            })),
      subtotal: this.toPay(),
      surcharge: () => basketFee(this.MembershipObj()),
      amount: () => this.toPay(),
    });
  }
}
