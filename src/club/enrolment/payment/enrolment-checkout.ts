import { computed, inject, Injectable, type Signal, signal } from '@angular/core';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { SendTo } from '../../notification/staff-notifier.ts';
import { PaymentCheck } from '../../payment/check/payment-check.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import { CheckoutPricing } from '../checkout/checkout-pricing.ts';
import { areAllPriced, type CheckoutTotals, checkoutTotals } from '../checkout/checkout-totals.ts';
import type { MailRow } from '../checkout/payment-rows.ts';
import { payablesWithAvailability } from './payables-with-availability.ts';
import { itemsWithout, sessionPayables } from './session-payables.ts';
import { sessionPaymentNotificationTypes } from './session-payment-notification-types.ts';
import { staffLines } from './session-payment-texts.ts';

export const DISCOUNT_CHANGED = 'A discount has changed or ended. Please check the new total.';

/** What a payment page is about to charge for. */
export interface CheckoutState {
  /** All items of the selection. Only those with `IsSelected` are paid. */
  readonly items: readonly CheckoutItem[];
  readonly mailRows: readonly MailRow[];
  readonly totals: CheckoutTotals;
  /** Whether the payment also books the places. */
  readonly isPayNow: boolean;
  /** The staff to notify. Their details load while the member chooses how to pay. */
  readonly sendTo?: SendTo;
}

/** The navigation parameters that the payment pages share. */
export interface PaymentPageInputs {
  /** All items of the selection. Only those with `IsSelected` are paid. */
  readonly sessionDetails: Signal<readonly CheckoutItem[]>;
  readonly SessionDetailsForMailPurpose: Signal<readonly MailRow[]>;
  /** The total before discounts. `DiscountAmount` is their sum. */
  readonly SubTotalAmountBeforeDiscount: Signal<string>;
  readonly DiscountAmount: Signal<string>;
  readonly TotalAmountToPay: Signal<string>;
  /** Whether the payment also books the place. */
  readonly IsPayNow: Signal<boolean>;
  /** The staff to notify, if the previous page has loaded them. */
  readonly SendTo?: Signal<SendTo | undefined>;
}

/**
 * The sessions that a page is about to charge for. The page provides this service and calls `open`
 * in `ngOnInit`. Call `areStillPayable` just before taking a payment.
 */
@Injectable()
export class EnrolmentCheckout {
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly member = inject(SignedInMember).person;
  private readonly parties = inject(PaymentParties);
  private readonly pricing = inject(CheckoutPricing);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  private readonly current = signal<CheckoutState>({
    items: [],
    mailRows: [],
    totals: checkoutTotals([]),
    isPayNow: false,
  });
  readonly state = this.current.asReadonly();
  readonly payables = computed(() => {
    const { items, isPayNow } = this.state();
    return sessionPayables(items, { isPayNow, memberKind: this.member()?.kind });
  });
  readonly isEmpty = computed(() => !this.payables().length);
  /** Whether the club has set a price for everything. */
  readonly isPriced = computed(() => areAllPriced(this.state().items));

  open(page: PaymentPageInputs): void {
    const items = page.sessionDetails();
    this.show({
      items,
      mailRows: page.SessionDetailsForMailPurpose(),
      totals: {
        full: page.SubTotalAmountBeforeDiscount(),
        discount: page.DiscountAmount(),
        payable: page.TotalAmountToPay(),
      },
      isPayNow: page.IsPayNow() && Number(items[0]?.PaymentOption) === 100,
      sendTo: page.SendTo?.(),
    });
  }

  /** The inputs of the next payment page. */
  parameters() {
    const { items, mailRows, totals, sendTo, isPayNow } = this.state();
    return {
      sessionDetails: items,
      SessionDetailsForMailPurpose: mailRows,
      SubTotalAmountBeforeDiscount: totals.full,
      DiscountAmount: totals.discount,
      TotalAmountToPay: totals.payable,
      SendTo: sendTo,
      IsPayNow: isPayNow,
    };
  }

  show(payment: CheckoutState): void {
    const [item] = payment.items;
    if (item) this.parties.setActivity(item);
    this.current.set({ ...payment, sendTo: payment.sendTo ?? this.staffToNotify(payment) });
  }

  /**
   * Whether everything can still be paid at the price that the page shows. If not, the member sees
   * why, and `state` keeps what can be paid, at today's price. Don't charge for it before the member
   * has seen the new total. If the club has changed a price, the start page reloads and shows it.
   */
  async areStillPayable(): Promise<boolean> {
    const payment = this.state();
    const payables = this.payables();
    const check = await this.paymentCheck.check(
      payment.isPayNow ? payablesWithAvailability(payables) : payables,
    );
    switch (check.kind) {
      case 'payable':
        return this.hasCurrentDiscounts();
      case 'closed':
        if (check.payables.some(({ hasNewPrice }) => hasNewPrice)) await this.navigation.reset();
        else await this.continueWith(itemsWithout(payment.items, check.payables));
        return false;
      case 'stopped':
        return false;
    }
  }

  /** False if a discount has changed or ended. The member then sees the new total. */
  private async hasCurrentDiscounts(): Promise<boolean> {
    const { items } = this.state();
    const refreshed = await this.overlays.withLoader('Please wait', () =>
      this.pricing.refreshed(items),
    );
    if (!refreshed) return false;
    if (checkoutTotals(refreshed).payable === checkoutTotals(items).payable) return true;
    this.showItems(refreshed);
    this.overlays.toast(DISCOUNT_CHANGED, { kind: 'info', duration: 8000, closeButton: true });
    return false;
  }

  /** Without any of them, the page would be a dead end. */
  private async continueWith(items: readonly CheckoutItem[]): Promise<void> {
    this.showItems(items);
    if (this.isEmpty()) await this.navigation.reset();
  }

  private showItems(items: readonly CheckoutItem[]): void {
    this.show({ ...this.state(), items, totals: checkoutTotals(items), sendTo: undefined });
  }

  private staffToNotify({ items, mailRows }: CheckoutState): SendTo {
    return this.parties.staffRecipients(sessionPaymentNotificationTypes, (symbol) =>
      staffLines(items, mailRows, symbol),
    );
  }
}
