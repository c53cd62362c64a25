/*
 * Turns the payment rows of an activity into checkout items, prices them and hands the chosen ones
 * on to a page that takes the payment. The items start out unpriced and are replaced by priced
 * ones once the single read of the prices succeeds. Every change the member makes goes through
 * `change`, and the totals and lines follow from the items. `continue` needs at least one selected
 * item and known totals, and then picks the next page by the first item's payment option.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { filter, map, switchMap, take } from 'rxjs';
import type { FamilyPlace } from '../../../club/enrolment/checkout/checkout-discounts.ts';
import type { CheckoutItem } from '../../../club/enrolment/checkout/checkout-items.ts';
import {
  type CheckoutPrices,
  CheckoutPricing,
} from '../../../club/enrolment/checkout/checkout-pricing.ts';
import { initialCheckoutItems } from '../../../club/enrolment/checkout/initial-checkout-items.ts';
import type { MailRow, PaymentRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import type { SelectedPlace } from '../../../club/enrolment/checkout/selected-place.ts';
import { paymentDescription } from '../../../club/enrolment/payment/session-payment-texts.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { derivedRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaymentSummary } from '../../../widgets/payment/payment-summary.ts';
import { CheckoutItemCard } from './checkout-item-card.ts';

/** Lets the member choose what to pay for in an activity, and shows the discounts. */
@Component({
  selector: 'club-payment',
  imports: [Amount, CheckoutItemCard, ListStatus, NothingToPay, PageHeader, PaymentSummary],
  templateUrl: './payment.html',
})
export class payment {
  /** The place that the member has tapped or, while enrolling, the session. */
  readonly SelectedSession = input<SelectedPlace>({});
  /**
   * While this is empty there are no items, so the prices aren't read yet.
   */
  readonly sessionDetails = input<readonly PaymentRow[]>([]);
  /** The family's places, which decide on the sibling discount. */
  readonly AllSession = input<readonly FamilyPlace[]>([]);
  /**
   * Passed on unchanged to the next page.
   */
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  /**
   * What the member has tapped. The page doesn't use it, because it offers everything that is due.
   */
  readonly chooseSession = input<unknown>();
  /** "monthly" if the rows are months, which are paid in order. */
  readonly sessionType = input<string>();
  /** Whether the payment also books the place. */
  readonly IsPayNow = input(false);

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly pricing = inject(CheckoutPricing);
  private readonly today = injectToday();

  /**
   * Depends on the rows, the place, the session type and today's date, so a change to one of them
   * makes new items.
   */
  private readonly initialItems = computed(() =>
    initialCheckoutItems(this.sessionDetails(), {
      PaymentOption: this.SelectedSession().PaymentOption,
      paysMonths: this.sessionType() === 'monthly',
      today: this.today(),
    }),
  );
  /**
   * Read only once, because new prices would reset the member's choice. `prices` is missing if the
   * read was refused.
   */
  private readonly priced = toSignal(
    toObservable(this.initialItems).pipe(
      filter((items) => items.length > 0),
      take(1),
      switchMap((items) => {
        // Empty lists are filtered out before `take(1)`, so they can't use up the only read. The
        // place and the family's places are taken as they are at that moment. The result is then
        // wrapped in an object, so that a refused read (`{}`) can be told from one that hasn't
        // answered (`undefined`).
        const prices = this.pricing.of(this.SelectedSession(), items, this.AllSession());
        return this.overlays.withLoaderWhileReading('Please wait', prices);
      }),
      map((prices) => ({ prices })),
      retryOnRevisit<{ readonly prices?: CheckoutPrices }>({}),
    ),
  );
  protected readonly prices = derivedRead(
    () => this.priced()?.prices,
    () => {
      // No value yet means loading, a value with prices means loaded, and a value without them
      // means failed.
      const priced = this.priced();
      if (!priced) return 'loading';
      return priced.prices ? 'loaded' : 'failed';
    },
  );

  /**
   * Shows the unpriced items until the prices arrive. The signal can be written, but when `prices`
   * or `initialItems` changes it is calculated afresh and the member's changes are lost.
   */
  protected readonly items = linkedSignal(
    () => this.prices()?.priced(this.initialItems()) ?? this.initialItems(),
  );
  /** Future months are hidden, because they can't be paid yet. */
  protected readonly visibleItems = computed(() =>
    this.items().filter(({ PaymentOption, IsSelected }) => PaymentOption !== 101 || IsSelected),
  );
  protected readonly isWeekly = computed(() => paymentKind(this.SelectedSession()) === 'weekly');
  /**
   * Undefined until the prices are known. It counts over all items, including those that
   * `visibleItems` leaves out.
   */
  protected readonly totals = computed(() => this.prices()?.totals(this.items()));
  protected readonly lines = computed(() => [
    { name: 'Total', amount: this.totals()?.full },
    { name: 'Discount', amount: this.totals()?.discount, isDiscount: true },
  ]);

  /**
   * Finds the item by identity, so `changed` must be the object that is in the list now. An equal
   * copy, or an item from before an earlier change, matches nothing and leaves the list as it was.
   */
  protected change(changed: CheckoutItem, to: CheckoutItem): void {
    this.items.update((items) => items.map((item) => (item === changed ? to : item)));
  }

  protected continue(): void {
    const [items, totals, place] = [this.items(), this.totals(), this.SelectedSession()];
    // Comes before the check of the totals, so the member gets this message even while the prices
    // are still loading.
    if (!items.some(({ IsSelected }) => IsSelected)) {
      return this.showError('Please select sessions to continue');
    }
    // Without prices there is no amount to pass on, so the tap does nothing.
    if (!totals) return;
    // `sessionDetails` takes the whole list, with the unselected items, so the next page has to go
    // by `IsSelected` where that matters.
    const inputs = {
      DiscountAmount: totals.discount,
      SubTotalAmountBeforeDiscount: totals.full,
      TotalAmountToPay: totals.payable,
      sessionDetails: items,
      SessionDetailsForMailPurpose: this.SessionDetailsForMailPurpose(),
      Description: paymentDescription(place, items),
    };
    // The first item decides for the whole list, so items with different options must not be
    // mixed.
    if (items[0]?.PaymentOption === 102) {
      const Discount = this.prices()?.weeklyDiscounts;
      // The discounts travel inside a copy of the place, because the weekly page reads them from
      // `SelectedSession.Discount` for its order.
      const SelectedSession = { ...place, Discount };
      void this.navigation.push('WeeklypaymentPage', { ...inputs, SelectedSession });
    } else {
      const IsPayNow = this.IsPayNow();
      void this.navigation.push('PaymentDetail', { ...inputs, SelectedSession: place, IsPayNow });
    }
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
