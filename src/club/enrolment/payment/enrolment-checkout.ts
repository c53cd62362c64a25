import { computed, inject, Injectable, type Signal, signal } from '@angular/core';
import type { SendTo } from '../../notification/staff-notifier.ts';
import { notDueReason } from '../../payment/check/payable.ts';
import { PaymentCheck } from '../../payment/check/payment-check.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import { type CheckoutTotals, checkoutTotals } from '../checkout/checkout-totals.ts';
import type { MailRow } from '../checkout/payment-rows.ts';
import { payablesWithAvailability } from './payables-with-availability.ts';
import { alreadyBookedReason, itemsWithout, sessionPayables } from './session-payables.ts';
import { sessionPaymentNotificationTypes } from './session-payment-notification-types.ts';
import { staffLines } from './session-payment-texts.ts';

/** A payment of session dues, as a page was opened for it. */
export interface CheckoutState {
  /** All dues of the selection; those with `IsSelected` are paid. */
  readonly items: readonly CheckoutItem[];
  readonly mailRows: readonly MailRow[];
  readonly totals: CheckoutTotals;
  /** The places are given together with the payment. */
  readonly isPayNow: boolean;
  /** The staff that will hear of it. It fills while the member chooses how to pay. */
  readonly sendTo?: SendTo;
}

/** The navigation parameters that the payment pages have in common. */
export interface PaymentPageInputs {
  /** All dues of the selection; those with `IsSelected` are paid. */
  readonly sessionDetails: Signal<readonly CheckoutItem[]>;
  readonly SessionDetailsForMailPurpose: Signal<readonly MailRow[]>;
  /** Before the discounts of the selection, and what these take off. */
  readonly SubTotalAmountBeforeDiscount: Signal<string>;
  readonly DiscountAmount: Signal<string>;
  readonly TotalAmountToPay: Signal<string>;
  /** The place is given together with the payment. */
  readonly IsPayNow: Signal<boolean>;
  /** Whom the page before has found to be told. */
  readonly SendTo?: Signal<SendTo | undefined>;
}

/**
 * The session dues that a page is about to pay: the page provides it and opens it in `ngOnInit`.
 * Whatever pays them asks `areStillPayable` just before.
 */
@Injectable()
export class EnrolmentCheckout {
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly parties = inject(PaymentParties);

  private readonly shown = signal<CheckoutState>({
    items: [],
    mailRows: [],
    totals: checkoutTotals([]),
    isPayNow: false,
  });
  readonly state = this.shown.asReadonly();
  readonly payables = computed(() => sessionPayables(this.state().items));
  readonly areNone = computed(() => !this.payables().length);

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

  /** For the page that takes over. */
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
    this.shown.set({ ...payment, sendTo: payment.sendTo ?? this.staffToTell(payment) });
  }

  /**
   * Whether all of them are still to be paid. If not, the member has been told, and the payment holds
   * what is left: nothing is taken for it before the member has seen the new total.
   */
  async areStillPayable(): Promise<boolean> {
    const payment = this.state();
    const closed = payment.isPayNow
      ? await this.paymentCheck.findNotPayable(
          payablesWithAvailability(this.payables()),
          alreadyBookedReason,
        )
      : await this.paymentCheck.findNotPayable(this.payables(), notDueReason);
    if (closed?.length) {
      const items = itemsWithout(payment.items, closed);
      this.show({ ...payment, items, totals: checkoutTotals(items), sendTo: undefined });
    }
    return closed?.length === 0;
  }

  private staffToTell({ items, mailRows }: CheckoutState): SendTo {
    return this.parties.staffRecipients(sessionPaymentNotificationTypes, (symbol) =>
      staffLines(items, mailRows, symbol),
    );
  }
}
