/*
 * Takes the payment for weekly dates by card, cash, wallet or bank transfer, or books them
 * directly if they are free. `ngOnInit` sets up the payment choice from the first date, and the
 * choice then supplies the method, the surcharge and the total. `pay` asks for confirmation,
 * checks that the dates can still be paid for, and only then builds an order for `WeeklyPayment`
 * or opens the page for transfers. The inputs are signals that are read on each attempt, so a
 * payment uses their current values.
 */
import { Component, computed, inject, input, linkedSignal, type OnInit } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import type { CheckoutItem } from '../../../club/enrolment/checkout/checkout-items.ts';
import { areAllPriced } from '../../../club/enrolment/checkout/checkout-totals.ts';
import type { MailRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import type { SelectedPlace } from '../../../club/enrolment/checkout/selected-place.ts';
import { sessionPayables } from '../../../club/enrolment/payment/session-payables.ts';
import { sessionPaymentNotificationTypes } from '../../../club/enrolment/payment/session-payment-notification-types.ts';
import { receiptLines, staffLines } from '../../../club/enrolment/payment/session-payment-texts.ts';
import { WeeklyPaymentCheck } from '../../../club/enrolment/payment/weekly-payment-check.ts';
import { WeeklyMethodSettings } from '../../../club/enrolment/weekly/weekly-method-settings.ts';
import { bookingOf, type WeeklyOrder } from '../../../club/enrolment/weekly/weekly-order.ts';
import { weeklyPaymentMethods } from '../../../club/enrolment/weekly/weekly-payment-methods.ts';
import { WeeklyPayment } from '../../../club/enrolment/weekly/weekly-payment.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { unconfirmedBooking } from '../../../club/payment/check/warn-may-have-paid.ts';
import { confirmCashOrWallet } from '../../../club/payment/confirm-cash-or-wallet.ts';
import {
  injectPaymentChoice,
  PaymentChoice,
  type PaymentMethod,
} from '../../../club/payment/method/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import { WalletMethod } from '../../../club/wallet/wallet-method.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';
import { PaymentSuccess } from '../../../widgets/payment/payment-success.ts';

/** The service requires a setup's key, even if there is no payment method. */
const NO_SETUP = 'setupkey';

/** Pays for the dates of a weekly session that were chosen on the previous page. */
@Component({
  selector: 'club-weeklypayment',
  imports: [NothingToPay, PageHeader, PaymentSuccess, PayScreen],
  providers: [
    PaymentChoice,
    PaymentParties,
    PlatformRecordedPayment,
    WalletMethod,
    WeeklyPayment,
    WeeklyPaymentCheck,
  ],
  templateUrl: './weeklypayment.html',
})
export class WeeklypaymentPage implements OnInit {
  /** One for each date. */
  readonly sessionDetails = input<readonly CheckoutItem[]>([]);
  /**
   * Goes into the staff's notification, the receipt and the page for bank transfers.
   */
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  /** The person's place, or the session if the payment also books the dates. */
  readonly SelectedSession = input<SelectedPlace>({});
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  /**
   * The amount before any surcharge for the method. `choice.total()` is the one that goes on the
   * receipt.
   */
  readonly TotalAmountToPay = input('0.00');

  private readonly check = inject(WeeklyPaymentCheck);
  /**
   * The switch in `pay` has a case for each of these names. A name added here needs a case there,
   * or a tap on "Pay" would do nothing after the checks.
   */
  private readonly choice = injectPaymentChoice(['StripeConnect', 'BACS', 'Cash', 'CashTopup']);
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  protected readonly payment = inject(PlatformRecordedPayment);
  private readonly wallet = inject(WalletMethod);
  private readonly methodSettings = inject(WeeklyMethodSettings);
  private readonly weeklyPayment = inject(WeeklyPayment);

  /**
   * Undefined until the settings have been read. A new place drops a read that is still under way
   * for the old one.
   */
  private readonly allowed = toSignal(
    toObservable(this.SelectedSession).pipe(switchMap((place) => this.methodSettings.of(place))),
  );
  protected readonly lines = computed(() => [{ name: 'Amount', amount: this.TotalAmountToPay() }]);
  /**
   * True after a tap on "Pay" with cash. The app only records that the member will hand it over.
   */
  protected readonly isPayingCash = linkedSignal({
    // Choosing another method sets this back to false, because the source is the method's key.
    source: () => this.choice.method()?.$key,
    computation: () => false,
  });
  /**
   * The staff to notify, for the bank transfer page. Their details load while the member chooses
   * how to pay.
   */
  private readonly sendTo = this.parties.staffRecipients(
    sessionPaymentNotificationTypes,
    (currencySymbol) =>
      staffLines(this.sessionDetails(), this.SessionDetailsForMailPurpose(), currencySymbol),
  );

  /**
   * The member's kind is passed along because places are stored under different paths for
   * different kinds of member.
   */
  protected readonly dates = computed(() =>
    sessionPayables(this.sessionDetails(), { memberKind: this.member()?.kind }),
  );

  protected readonly pay = oneAtATime(async () => {
    // Free dates have no method, so this must come before the check for one.
    if (this.choice.price() === 'free') return this.bookFree();
    const method = this.choice.method();
    if (!method) return;
    this.isPayingCash.set(method.PaymentGatewayName === 'Cash');
    // A member who declines here has changed nothing, because no order has been made yet.
    if (!(await confirmCashOrWallet(this.overlays, method.PaymentGatewayName))) return;
    // Comes after the confirmation, because the date may be paid or filled while the question is
    // open. Checking first would let the wallet be charged for a date that has just been paid.
    if (!(await this.choice.keepsTotal(() => this.areStillPayable()))) return;
    switch (method.PaymentGatewayName) {
      // Only opens the next page, which gets the details of the booking. The other cases pay from
      // here.
      case 'BACS':
        return this.payByTransfer(method);
      case 'StripeConnect':
        return this.weeklyPayment.byCard(this.order(method.$key, 'Online'), this.dates());
      // The second argument of `order` is the method's name on the receipt. The wallet's setup is
      // called "CashTopup", but the receipt says "Wallet".
      case 'Cash':
        return this.weeklyPayment.byCashOrWallet(this.order(method.$key, 'Cash'), this.dates());
      case 'CashTopup':
        return this.weeklyPayment.byCashOrWallet(this.order(method.$key, 'Wallet'), this.dates());
    }
  });

  ngOnInit(): void {
    // Inputs aren't set yet in the constructor, so this has to wait until now. With no dates
    // nothing is set up.
    const [item] = this.sessionDetails();
    if (!item) return;
    this.parties.setActivity(item);
    this.wallet.setFeature('weekly sessions');
    this.choice.setOptions({
      activity: item,
      // Undefined means that the methods aren't known yet, which differs from an empty list. The
      // wallet is compared with `undefined`, because `false` is a real answer: it isn't offered.
      methods: (setups) => {
        const [allowed, wallet] = [this.allowed(), this.wallet.isOffered()];
        if (!allowed || wallet === undefined) return undefined;
        return weeklyPaymentMethods(setups, { ...allowed, wallet });
      },
      // Only the wallet has a note. It compares the balance with the amount without a surcharge,
      // so 20.00 is enough for 20.00.
      noteOn: ({ PaymentGatewayName }) =>
        PaymentGatewayName === 'CashTopup'
          ? this.wallet.noteOn(this.TotalAmountToPay())
          : undefined,
      subtotal: this.SubTotalAmountBeforeDiscount(),
      // Null if a date has no price, so that an incomplete total, or the default of "0.00", isn't
      // taken for the real amount. This is a function, unlike `subtotal`, which is read once.
      amount: () => (areAllPriced(this.sessionDetails()) ? this.TotalAmountToPay() : null),
    });
  }

  private areStillPayable(): Promise<boolean> {
    const [place, dates] = [this.SelectedSession(), this.sessionDetails()];
    // Passes the total the member has seen, so that a changed price or discount can be noticed.
    return this.check.areStillPayable(place, dates, this.TotalAmountToPay());
  }

  /** The platform books free dates in the same way as paid ones. */
  private async bookFree(): Promise<void> {
    // `pay` returns before its own check for free dates, so they are checked here.
    if (!(await this.areStillPayable())) return;
    await this.weeklyPayment.withoutCard(this.order(NO_SETUP, 'Online'), {
      success: "Confirmed. There's nothing to pay.",
      failure: 'Something went wrong...',
      unknown: unconfirmedBooking('home screen'),
    });
  }

  /**
   * Builds the order from the current inputs and choice, so it must be called after the checks.
   * The club's keys come from the first item, which assumes that all dates belong to one club.
   * With the wallet, a total of 20.00 has charges of "0.00".
   */
  private order(setupKey: string, receiptMethod: string): WeeklyOrder {
    const [items, place] = [this.sessionDetails(), this.SelectedSession()];
    return {
      booking: bookingOf(items, place, setupKey),
      parentClubKey: items[0]?.ParentClubKey ?? '',
      clubKey: items[0]?.ClubKey ?? '',
      discounts: place.Discount ?? [],
      receipt: {
        method: receiptMethod,
        subtotal: this.SubTotalAmountBeforeDiscount(),
        discount: this.DiscountAmount(),
        charges: this.choice.surcharge(),
        total: this.choice.total(),
        lines: receiptLines(items, this.SessionDetailsForMailPurpose()),
      },
    };
  }

  /**
   * Passes `TotalAmountToPay` rather than `choice.total()`, so no surcharge is included. The
   * method's key goes along in `OtherDets`, because the next page makes the booking.
   */
  private payByTransfer(method: PaymentMethod): Promise<boolean> {
    const [items, place] = [this.sessionDetails(), this.SelectedSession()];
    return this.navigation.push('PayThroughBACS', {
      SelectedSession: place,
      sessionDetails: items,
      SessionDetailsForMailPurpose: this.SessionDetailsForMailPurpose(),
      SubTotalAmountBeforeDiscount: this.SubTotalAmountBeforeDiscount(),
      DiscountAmount: this.DiscountAmount(),
      TotalAmountToPay: this.TotalAmountToPay(),
      SendTo: this.sendTo,
      ClubKey: items[0]?.ClubKey ?? '',
      OtherDets: bookingOf(items, place, method.$key),
    });
  }
}
