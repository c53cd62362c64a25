/*
 * Lets the member choose which places to pay now and hands the choice to the payment page. Each
 * camp of the input becomes a checkout place with its discounts worked out, and `ticked` holds the
 * chosen ones among them. The totals follow from `ticked` alone, so the screen and the payment
 * page get the same amounts.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import {
  type CheckoutCamp,
  checkoutCamp,
  type DiscountedCamp,
} from '../../../club/holiday-camp/basket/checkout-camp.ts';
import { campTotals } from '../../../club/holiday-camp/basket/discount-lines.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { type AppliedDiscount, PayableChoice } from '../../../widgets/payment/payable-choice.ts';
import { PaymentSummary } from '../../../widgets/payment/payment-summary.ts';

/** The camps in the basket that can be paid together. The member ticks which ones to pay now. */
@Component({
  selector: 'club-holiday-camp-basket',
  imports: [Amount, NothingToPay, PageHeader, PayableChoice, PaymentSummary],
  templateUrl: './holiday-camp-basket.html',
})
export class HolidayCampBasket {
  readonly CampList = input<readonly DiscountedCamp[]>([]);

  private readonly navigation = inject(Navigation);
  private readonly currency = inject(ClubCurrency);

  protected readonly places = computed(() => this.CampList().map(checkoutCamp));
  /**
   * Contains the very objects of `places`, because ticks are matched by identity. A copy of a
   * place would count as not ticked.
   */
  protected readonly ticked = signal<readonly CheckoutCamp[]>([]);
  protected readonly totals = computed(() => campTotals(this.ticked()));
  protected readonly lines = computed(() => [
    { name: 'Total', amount: this.totals().total },
    { name: 'Discount', amount: this.totals().discount, isDiscount: true },
  ]);

  /**
   * Discounts that take nothing off are left out. A fixed discount is named with its value as
   * money, "One-off £10.00", while the value of a percentage already reads as text, "Sibling 10
   * %".
   */
  protected discountsOf({ DiscountDetails }: CheckoutCamp): AppliedDiscount[] {
    return DiscountDetails.filter(({ DiscountAmount }) => Number(DiscountAmount) > 0).map(
      ({ Label, DiscountType, ValueOfDeduction, DiscountAmount }) => ({
        name: `${Label} ${DiscountType === 'Absolute' ? this.currency.format(ValueOfDeduction) : ValueOfDeduction}`,
        amount: DiscountAmount,
      }),
    );
  }

  protected onChangeCamp(place: CheckoutCamp): void {
    // Keeps a place if it was ticked or was tapped, but not both, which toggles the tapped one.
    // Filtering `places` keeps the order of the list: with Leo ticked, a tap on Mia above him
    // gives Mia, Leo.
    this.ticked.update((ticked) =>
      this.places().filter((one) => ticked.includes(one) !== (one === place)),
    );
  }

  protected continue(): void {
    const { total, discount, toPay } = this.totals();
    void this.navigation.push('HolidayPaymentDetail', {
      Camps: this.ticked(),
      TotalAmount: total,
      // Despite its name, this is the amount after the discounts.
      SubTotalAmountBeforeDiscount: toPay,
      DiscountAmount: discount,
    });
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
