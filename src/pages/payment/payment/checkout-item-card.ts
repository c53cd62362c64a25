/*
 * Shows one checkout item as a card with its title, people, discounts and installments, all
 * computed from the item input. The card keeps no selection of its own: a tap emits an item with
 * the new choice, and the card changes only when its owner passes that item back in.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import {
  type CheckoutItem,
  selectableInstallments,
  toggled,
  withInstallmentToggled,
} from '../../../club/enrolment/checkout/checkout-items.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { deductionText } from '../../../club/payment/amounts/discounts.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { PayableChoice } from '../../../widgets/payment/payable-choice.ts';

/**
 * One item of the selection, with its discounts. For an installment session, also its installments.
 */
@Component({
  selector: 'club-checkout-item-card',
  imports: [Amount, PayableChoice],
  templateUrl: './checkout-item-card.html',
  styleUrl: './checkout-item-card.css',
})
export class CheckoutItemCard {
  readonly item = input.required<CheckoutItem>();
  /** The item with the member's new choice. */
  readonly changed = output<CheckoutItem>();

  private readonly currency = inject(ClubCurrency).current;

  protected readonly title = computed(() => titleOf(this.item()));
  protected readonly people = computed(() => {
    const item = this.item();
    // The filter drops missing names, so no separator is left hanging: "Mia Hartley · Ben Okoro"
    // becomes "Mia Hartley" without a coach.
    return [...whoAndWhen(item), item.CoachName].filter(Boolean).join(' · ');
  });
  /** Empty for an installment session, whose installments show their own discounts. */
  protected readonly discounts = computed(() => {
    const { PaymentOption, Discount = [] } = this.item();
    // Compares with the exact text '0', so a missing value or '0.00' stays in the list.
    const shown = Discount.filter(({ ValueOfDeduction }) => ValueOfDeduction !== '0');
    // Empty until the currency is known. The discounts are computed again once it is.
    const symbol = this.currency()?.CurrencySymbol ?? '';
    // A sibling discount of 10% gets the name "Sibling (less 10%)".
    return (PaymentOption === 104 ? [] : shown).map((line) => ({
      name: withDetail(line.Label, deductionText(line.ValueOfDeduction, symbol)),
      amount: line.DiscountAmount,
    }));
  });
  /**
   * If all are paid at once, they show their full prices, because their own discounts don't apply.
   */
  protected readonly installments = computed(() => {
    const installments = selectableInstallments(this.item());
    if (!this.item().ApplyFullSessionAmount) return installments;
    // An installment of 60.00 with 5% off for early payment shows 57.00 by itself, but 60.00 when
    // everything is paid at once. These are copies for display, so the item keeps its own amounts.
    // Without a full price, AmountDue stays.
    return installments.map((installment) => ({
      ...installment,
      AmountDue: installment.TotalFeesAmount ?? installment.AmountDue,
      ShowDiscountLabel: false,
    }));
  });

  protected toggle(): void {
    this.changed.emit(toggled(this.item()));
  }

  protected toggleInstallment(key: string): void {
    this.changed.emit(withInstallmentToggled(this.item(), key));
  }
}

function titleOf(item: CheckoutItem): string {
  switch (item.PaymentOption) {
    case 101:
      // Gives "Junior Tennis(Mar-2025)". A missing session name becomes an empty text, so that
      // "undefined" never shows in the title.
      return `${item.SessionName ?? ''}(${item.MonthlySessionKey})`;
    case 102:
      return item.IndividualSession ?? item.SessionName;
    default:
      return item.SessionName;
  }
}

/**
 * Gives the parts that stand before the coach on the card. For 101 there are none, so the card
 * names just the coach. Missing values may stay in the list, because the caller filters them out.
 */
function whoAndWhen(item: CheckoutItem): (string | undefined)[] {
  switch (item.PaymentOption) {
    case 101:
      return [];
    case 102:
      return [item.UserName, item.SessionDate];
    default:
      return [item.MemberName];
  }
}
