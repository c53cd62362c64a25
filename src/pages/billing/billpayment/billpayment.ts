/*
 * Takes a bill from the page's input and lets the member settle it by card or in cash, or sends
 * them on to the bank transfer page. `ngOnInit` hands the bill to `BillPayment` and its total to
 * the payment choice, so both are set before `pay` can pick a branch by price and chosen method.
 * `cardCharge` holds the state of the card path: setting it opens the card form, sending the form
 * charges it, and clearing it returns to the choice.
 */
import { Component, inject, input, type OnInit, signal } from '@angular/core';
import { type BillCardCharge, BillPayment } from '../../../club/billing/bill-payment.ts';
import type { OpenBill } from '../../../club/billing/bill-record.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { emptyCard } from '../../../club/payment/card/card-details.ts';
import { DirectCardPayment } from '../../../club/payment/direct-card-payment.ts';
import {
  type ChosenMethod,
  injectPaymentChoice,
  PaymentChoice,
} from '../../../club/payment/method/payment-choice.ts';
import { gatewayAccount } from '../../../club/payment/method/payment-setup.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { injectForm, stopped } from '../../../services/forms/form.ts';
import { addBackStep } from '../../../services/navigation/back-steps.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { injectCashForm } from '../../../widgets/payment/cash-form.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { OnlineOrCash } from '../../../widgets/payment/online-or-cash.ts';
import { PaymentSuccess } from '../../../widgets/payment/payment-success.ts';

/** Pays a bill by card or in cash. Bank transfers have their own page. */
@Component({
  selector: 'club-billpayment',
  imports: [CardScreen, NothingToPay, OnlineOrCash, PageHeader, PaymentSuccess],
  providers: [BillPayment, DirectCardPayment, PaymentChoice, PaymentParties, AppRecordedPayment],
  templateUrl: './billpayment.html',
})
export class BillPaymentPage implements OnInit {
  readonly Bill = input<Partial<OpenBill>>();

  /**
   * The switch in `pay` has one case for each of these names. A name that's added here needs a
   * case there, or paying with it does nothing.
   */
  private readonly choice = injectPaymentChoice(['Stripe', 'BACS']);
  private readonly navigation = inject(Navigation);
  private readonly parties = inject(PaymentParties);
  protected readonly withDetail = withDetail;
  protected readonly currency = inject(ClubCurrency);
  protected readonly cardPayment = inject(DirectCardPayment);
  /**
   * Comes from the component's own providers, so each opened page starts with fresh payment state.
   */
  protected readonly payment = inject(BillPayment);

  /** The card payment that the member is about to make. While it's set, the card form shows. */
  protected readonly cardCharge = signal<BillCardCharge | undefined>(undefined);

  protected readonly pay = oneAtATime(async () => {
    // A free bill is settled before the chosen method is looked at, so it doesn't need one.
    if (this.choice.price() === 'free') return this.payment.free();
    const chosen = this.choice.chosen();
    // The check is awaited before the switch, so after a negative answer neither the card form nor
    // the transfer page opens.
    if (!chosen || !(await this.payment.isStillPayable())) return;
    switch (chosen.method.PaymentGatewayName) {
      case 'Stripe':
        return this.openStripePaymentScreen(chosen);
      case 'BACS':
        // The transfer page has its own `BillPayment`. The repeats that the member has confirmed
        // here go along, or that page would ask about them again.
        return this.navigation.push('BillPaymentBacs', {
          Bill: this.Bill(),
          confirmedRepeats: this.payment.confirmedRepeats,
        });
    }
  });

  /** This form has no checks, because the card service validates the card. */
  protected readonly card = injectForm({
    initialValues: () => emptyCard,
    errorDuration: 2000,
    send: async (card) => {
      // Read when the form is sent, not when it's built. Once the card form has been closed there
      // is no charge, and nothing is paid.
      const charging = this.cardCharge();
      return charging ? this.payment.byCard(card, charging) : stopped;
    },
  });

  /** What the member enters isn't saved, because a bill's payment has no fields for it. */
  protected readonly cash = injectCashForm(
    () => ({ message: '', payTo: '' }),
    () =>
      this.payment.offline('Cash', {
        text: 'Cash payment successfully made. Thank you.',
        duration: 3000,
      }),
    'Are you sure you want to submit?',
  );

  constructor() {
    // While the form is open and unpaid, going back closes the form and keeps the page. After the
    // payment the condition is false, so this step no longer applies.
    addBackStep(
      () => this.cardCharge() !== undefined && !this.cardPayment.paid(),
      () => this.closeStripePaymentScreen(),
    );
  }

  ngOnInit(): void {
    // Inputs aren't bound yet in the constructor, so the bill is handed over here. It has to come
    // first, because `bill()` and `activity()` below depend on it.
    this.payment.setBill(this.Bill());
    const bill = this.payment.bill();
    if (!bill) return;
    this.choice.setOptions({
      activity: this.payment.activity(),
      // The setups pass through unfiltered, because the methods that `pay` can handle are already
      // named in `injectPaymentChoice`.
      methods: (setups) => setups,
      subtotal: bill.TotalAmount,
      // A missing total becomes null, while a total of 0 stays 0, so the two remain distinct.
      amount: () => bill.TotalAmount ?? null,
      keepsDecimals: true,
    });
  }

  protected closeStripePaymentScreen(): void {
    // This hides the form and also stops a later send, which finds no charge.
    this.cardCharge.set(undefined);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  private openStripePaymentScreen({ surcharge, total }: ChosenMethod): void {
    const accounts = this.choice.methods() ?? [];
    // If there are several Stripe setups, the last one wins: of Stripe A, BACS and Stripe B, it's
    // B.
    const account = accounts.findLast((one) => one.PaymentGatewayName === 'Stripe');
    // The name is filled in before `cardCharge` makes the form appear. Without a known payer,
    // `fullName` gets an empty object.
    this.card.fields.AccountHolderName.value.set(fullName(this.parties.payer() ?? {}));
    // Surcharge and total are taken from the choice that was passed in, so the form charges what
    // was chosen at the tap.
    this.cardCharge.set({ account: gatewayAccount(account), surcharge, total });
  }
}
