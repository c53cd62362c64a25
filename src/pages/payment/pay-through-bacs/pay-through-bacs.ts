/*
 * Guides a member from the club's account details to a recorded transfer. The checkout is opened
 * with the page's inputs and supplies the payable total for the message. A submission first asks
 * whether the transfer was made, then takes one of two routes: dates of a weekly session are
 * checked again and booked by the platform, and other places go to the offline payment with the
 * message. Each route returns a result that tells the form whether the payment was sent, stopped
 * or has a field error.
 */
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import type { CheckoutItem } from '../../../club/enrolment/checkout/checkout-items.ts';
import type { MailRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import type { SelectedPlace } from '../../../club/enrolment/checkout/selected-place.ts';
import {
  EnrolmentCheckout,
  type PaymentPageInputs,
} from '../../../club/enrolment/payment/enrolment-checkout.ts';
import {
  bankTransfer,
  OfflineSessionPayment,
} from '../../../club/enrolment/payment/offline-session-payment.ts';
import { receiptLines } from '../../../club/enrolment/payment/session-payment-texts.ts';
import { WeeklyPaymentCheck } from '../../../club/enrolment/payment/weekly-payment-check.ts';
import type { WeeklyBooking } from '../../../club/enrolment/weekly/weekly-order.ts';
import { WeeklyPayment } from '../../../club/enrolment/weekly/weekly-payment.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { SendTo } from '../../../club/notification/staff-notifier.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import { warnNotRecorded } from '../../../club/payment/warn-not-recorded.ts';
import { injectPaymentMessage } from '../../../club/payment/request/payment-message.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** Shows the club's bank account, and records the payment once the member has made the transfer. */
@Component({
  selector: 'club-pay-through-bacs',
  imports: [NothingToPay, PageHeader, TransferForm],
  providers: [
    EnrolmentCheckout,
    OfflineSessionPayment,
    PaymentParties,
    AppRecordedPayment,
    PlatformRecordedPayment,
    WeeklyPayment,
    WeeklyPaymentCheck,
  ],
  templateUrl: './pay-through-bacs.html',
})
export class PayThroughBACS implements OnInit, PaymentPageInputs {
  readonly sessionDetails = input<readonly CheckoutItem[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');
  readonly SendTo = input<SendTo>();
  readonly IsPayNow = input(false);
  /** These three are only set for dates of a weekly session. */
  readonly SelectedSession = input<SelectedPlace>({});
  readonly OtherDets = input<WeeklyBooking>();
  readonly ClubKey = input('');

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  /**
   * Read once, when the page is created. A missing person gives undefined here.
   */
  private readonly parentClubKey = inject(SignedInMember).person()?.parentClubKey;
  protected readonly checkout = inject(EnrolmentCheckout);
  private readonly payment = inject(OfflineSessionPayment);
  private readonly weeklyCheck = inject(WeeklyPaymentCheck);
  private readonly weeklyPayment = inject(WeeklyPayment);
  private readonly paymentMessage = injectPaymentMessage();

  /**
   * Undefined for an empty list. Its PaymentOption decides the route for the whole submission, so
   * the items of one payment are expected to share the same option.
   */
  protected readonly firstItem = computed(() => this.sessionDetails()[0]);

  protected readonly form = injectForm({
    // A function, because the fields are set up before ngOnInit opens the checkout, when the
    // payable total isn't known yet. With 75.60 due, the message ends in "£75.60".
    initialValues: () => ({
      message: this.paymentMessage('BACS', this.checkout.state().totals.payable),
    }),
    send: ({ message }) => this.pay(message),
    errorDuration: 5000,
  });

  /**
   * Waits for initialisation because the inputs still hold their defaults in the constructor.
   */
  ngOnInit(): void {
    this.checkout.open(this);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  /**
   * The question comes first on both routes, so nothing is sent or written for a member who hasn't
   * made the transfer. An empty message is then refused with an error on its field, which keeps
   * the form open for another attempt.
   */
  private async pay(message: string): Promise<SubmitResult<'message'>> {
    if (!(await haveYouPaid(this.overlays))) return stopped;
    // 102 marks dates of a weekly session. They return here, before the message is looked at, so
    // the rule about an empty message doesn't apply to them.
    if (this.firstItem()?.PaymentOption === 102) return this.payWeekly();
    return message
      ? this.payment.pay(bankTransfer, { message })
      : { kind: 'error', field: 'message', message: 'Please fill the comment field' };
  }

  /**
   * Books the dates through the platform. It must not send anything before the dates have passed
   * the check, and it reports success only when the platform has taken the payment.
   */
  private async payWeekly(): Promise<SubmitResult> {
    const booking = this.OtherDets();
    const [place, dates, total] = [
      this.SelectedSession(),
      this.sessionDetails(),
      this.TotalAmountToPay(),
    ];
    if (!booking) return stopped;
    // The page may have been open for a while, so the place, the dates and the total are compared
    // once more. The member has already said that the money was sent, which is why a failed check
    // warns them that it wasn't recorded instead of stopping silently.
    if (!(await this.weeklyCheck.areStillPayable(place, dates, total))) {
      warnNotRecorded(this.overlays);
      return stopped;
    }
    // The receipt takes its amounts from the page's inputs. The charges are fixed at 0.00, since
    // this page adds no surcharge to a transfer.
    const outcome = await this.weeklyPayment.byTransfer({
      booking,
      parentClubKey: this.parentClubKey ?? '',
      clubKey: this.ClubKey(),
      discounts: this.SelectedSession().Discount ?? [],
      receipt: {
        method: 'BACS',
        subtotal: this.SubTotalAmountBeforeDiscount(),
        discount: this.DiscountAmount(),
        charges: '0.00',
        total: this.TotalAmountToPay(),
        lines: receiptLines(this.sessionDetails(), this.SessionDetailsForMailPurpose()),
      },
    });
    // A refusal is certain, so the member can be told that nothing was recorded. An outcome that
    // is neither taken nor refused gets no such warning, because the payment may still have gone
    // through. Both leave the member on the page.
    if (outcome.kind === 'refused') warnNotRecorded(this.overlays);
    return outcome.kind === 'taken' ? sent : stopped;
  }
}
