/*
 * Turns the purchases in `arr` into priced rows and totals, and hands both to the payment page.
 * The first non-empty `arr` starts a single read of the discounts. Its result feeds `rows`, then
 * `totals`, then `isPriceComplete`, each worked out from the one before. While the read is
 * running, the rows are built without discounts.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { filter, switchMap, take } from 'rxjs';
import { venueOf } from '../../../club/membership/membership-record.ts';
import { BasketDiscounts } from '../../../club/membership/payment/basket-discounts.ts';
import {
  basketRow,
  type BasketRow,
  basketTotals,
} from '../../../club/membership/payment/basket.ts';
import type {
  MembershipPurchase,
  PurchasingMember,
} from '../../../club/membership/payment/membership-purchase.ts';
import { asMoney } from '../../../club/money/money.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaymentSummary, type SummaryLine } from '../../../widgets/payment/payment-summary.ts';

/** The basket: the memberships to pay for, with their discounts. */
@Component({
  selector: 'club-membership-payment-details',
  imports: [Amount, NothingToPay, PageHeader, PaymentSummary],
  templateUrl: './membership-payment-details.html',
})
export class MembershipPaymentDetailsPage {
  readonly arr = input<readonly MembershipPurchase[]>([]);
  /** The members in the purchases. The venue of the first one gives the discounts. */
  readonly membershipObj = input<readonly PurchasingMember[]>([]);

  private readonly baskets = inject(BasketDiscounts);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /** Loaded once, so that the price doesn't change when the member returns from paying. */
  protected readonly discounts = toSignal(
    toObservable(this.arr).pipe(
      filter(({ length }) => length > 0),
      take(1),
      switchMap((purchases) => {
        // The first purchase gives the venue if no members were passed. It exists, because the
        // filter above holds back an empty list.
        const venue = venueOf(this.membershipObj()[0] ?? purchases[0]!);
        const discounts = this.baskets.of(purchases, venue);
        return this.overlays.withLoaderWhileReading('Please wait...', discounts);
      }),
    ),
  );
  /**
   * Discounts belong to purchases by position, so they have to come back in the order of `arr`.
   * They aren't read again, so `arr` has to keep that order too.
   */
  protected readonly rows = computed(() =>
    this.arr().map((purchase, index) => basketRow(purchase, this.discounts()?.[index])),
  );
  /** Undefined until the discounts have loaded. */
  protected readonly totals = computed(() =>
    this.discounts() ? basketTotals(this.rows()) : undefined,
  );
  /**
   * False in two cases: the discounts are still loading, or a price can't be read as a number.
   */
  protected readonly isPriceComplete = computed(() => typeof this.totals()?.toPay === 'number');

  /**
   * A discount gets a line only if its value is readable and not zero. For 0, `eq(0)` is true. For
   * an unreadable value the result is undefined, which isn't `false` either, so both are left out.
   */
  protected linesOf({ Price, Discounts = [] }: BasketRow): readonly SummaryLine[] {
    return [
      { name: 'Membership Price', amount: Price },
      ...Discounts.filter(({ value }) => asMoney(value)?.eq(0) === false).map(
        ({ name, value }) => ({ name, amount: value, isDiscount: true }),
      ),
    ];
  }

  protected membersOf({ activeMembers }: BasketRow): string {
    return activeMembers.map(({ DisplayName }) => DisplayName).join(', ');
  }

  /**
   * Doesn't check the price itself, so it relies on the button being disabled until
   * `isPriceComplete` is true. Before that, the totals may be undefined.
   */
  protected continue(): void {
    void this.navigation.push('MembershipPaymentPage', {
      MembershipObj: this.rows(),
      totalMembershipObj: this.totals(),
    });
  }
}
