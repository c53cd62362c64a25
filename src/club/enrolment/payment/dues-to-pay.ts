import { computed, inject, Injectable, type Signal, signal } from '@angular/core';
import type { SendTo } from '../../notice/staff-notices.ts';
import { whyNotDue } from '../../payment/look/payable.ts';
import { PaymentLook } from '../../payment/look/payment-look.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { staffLines } from './due-texts.ts';
import { type DueTotals, dueTotals } from '../dues/due-totals.ts';
import type { MailRow } from '../dues/payment-rows.ts';
import type { SelectedDue } from '../dues/selected-dues.ts';
import { payablesWithOffers } from './payables-with-offers.ts';
import { duesWithout, sessionPayables, whyNotFree } from './session-payables.ts';
import { sessionSwitches } from './session-switches.ts';

/** A payment of session dues, as a page was opened for it. */
export interface DuesPayment {
  /** All dues of the selection; those with `IsSelected` are paid. */
  readonly dues: readonly SelectedDue[];
  readonly mailRows: readonly MailRow[];
  readonly totals: DueTotals;
  /** The places are given together with the payment. */
  readonly isPayNow: boolean;
  /** The staff that will hear of it. It fills while the member chooses how to pay. */
  readonly sendTo?: SendTo;
}

/** The navigation parameters that the payment pages have in common. */
export interface PaymentPage {
  /** All dues of the selection; those with `IsSelected` are paid. */
  readonly sessionDetails: Signal<readonly SelectedDue[]>;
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
 * Whatever pays them asks `areOpen` just before.
 */
@Injectable()
export class DuesToPay {
  private readonly look = inject(PaymentLook);
  private readonly parties = inject(PaymentParties);

  private readonly shown = signal<DuesPayment>({
    dues: [],
    mailRows: [],
    totals: dueTotals([]),
    isPayNow: false,
  });
  readonly payment = this.shown.asReadonly();
  readonly payables = computed(() => sessionPayables(this.payment().dues));
  readonly areNone = computed(() => !this.payables().length);

  open(page: PaymentPage): void {
    const dues = page.sessionDetails();
    this.show({
      dues,
      mailRows: page.SessionDetailsForMailPurpose(),
      totals: {
        full: page.SubTotalAmountBeforeDiscount(),
        discount: page.DiscountAmount(),
        payable: page.TotalAmountToPay(),
      },
      isPayNow: page.IsPayNow() && Number(dues[0]?.PaymentOption) === 100,
      sendTo: page.SendTo?.(),
    });
  }

  /** For the page that takes over. */
  parameters() {
    const { dues, mailRows, totals, sendTo, isPayNow } = this.payment();
    return {
      sessionDetails: dues,
      SessionDetailsForMailPurpose: mailRows,
      SubTotalAmountBeforeDiscount: totals.full,
      DiscountAmount: totals.discount,
      TotalAmountToPay: totals.payable,
      SendTo: sendTo,
      IsPayNow: isPayNow,
    };
  }

  show(payment: DuesPayment): void {
    const [due] = payment.dues;
    if (due) this.parties.show(due);
    this.shown.set({ ...payment, sendTo: payment.sendTo ?? this.staffToTell(payment) });
  }

  /**
   * Whether all of them are still to be paid. If not, the member has been told, and the payment holds
   * what is left: nothing is taken for it before the member has seen the new total.
   */
  async areOpen(): Promise<boolean> {
    const payment = this.payment();
    const closed = payment.isPayNow
      ? await this.look.closed(payablesWithOffers(this.payables()), whyNotFree)
      : await this.look.closed(this.payables(), whyNotDue);
    if (closed?.length) {
      const dues = duesWithout(payment.dues, closed);
      this.show({ ...payment, dues, totals: dueTotals(dues), sendTo: undefined });
    }
    return closed?.length === 0;
  }

  private staffToTell({ dues, mailRows }: DuesPayment): SendTo {
    return this.parties.staffToTell(sessionSwitches, (symbol) =>
      staffLines(dues, mailRows, symbol),
    );
  }
}
