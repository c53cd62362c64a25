/*
 * Takes the member from a booked school place to a recorded or started payment. On init the place
 * goes into `SchoolPayment`, which the transfer form also uses, and the payment choice gets live
 * methods and a live fee. A tap on pay settles a free place first, then checks that the place can
 * still be paid, then tries an online payment page. Only when the chosen method has no such page
 * does the flow split: cash and transfer open a form here, and vouchers open a page of their own.
 */
import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { injectPaymentChoice, PaymentChoice } from '../../../club/payment/method/payment-choice.ts';
import { gatewayCurrency } from '../../../club/payment/method/payment-setup.ts';
import { schoolAndCampPaymentMethods } from '../../../club/payment/method/school-and-camp-payment-methods.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { SchoolPayment } from '../../../club/school/payment/school-payment.ts';
import {
  type OpenedSchoolPlace,
  type PersonPaidFor,
  schoolPlaceToPay,
} from '../../../club/school/payment/school-place-to-pay.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';
import { SchoolCashForm } from './school-cash-form.ts';
import { SchoolTransferForm } from './school-transfer-form.ts';

/** Pays for a place in a school session, either right after the booking or later. */
@Component({
  selector: 'club-school-session-payment-detail',
  imports: [NothingToPay, PageHeader, PayScreen, SchoolCashForm, SchoolTransferForm],
  providers: [PaymentChoice, PaymentParties, AppRecordedPayment, SchoolPayment],
  templateUrl: './school-session-payment-detail.html',
})
export class SchoolSessionPaymentDetail implements OnInit {
  readonly SchoolSession = input<OpenedSchoolPlace>();
  readonly MemberObject = input<PersonPaidFor>();

  /**
   * A method added here also needs a case in `pay`. Without one, a tap on a method that has no
   * payment page would do nothing.
   */
  protected readonly choice = injectPaymentChoice([
    'StripeConnect',
    'Stripe',
    'RealEx',
    'BACS',
    'Cash',
    'Childcare',
  ]);
  private readonly firebase = inject(FirebaseService);
  private readonly navigation = inject(Navigation);
  protected readonly payment = inject(SchoolPayment);

  /** Whether the session accepts childcare vouchers. If its record doesn't say, it does. */
  private readonly allowsVouchers = liveRead(() => {
    // `place()` has no value until `ngOnInit` sets it, and the fallback keeps the destructuring
    // from throwing until then. Without a `$key`, no path is built and nothing is read.
    const { ParentClubKey, $key } = this.payment.place() ?? {};
    return $key && this.firebase.live(`SchoolSession/${ParentClubKey}/${$key}/AllowChildCare`);
  });
  /** The currency of the card account. It applies to all payment methods. */
  private readonly currency = computed(() => {
    const accounts = this.choice.methods() ?? [];
    // If several such accounts are listed, the last one counts. While the methods are still
    // loading there is none, and the currency falls back to an empty string.
    const account = accounts.findLast((one) => one.PaymentGatewayName === 'StripeConnect');
    return gatewayCurrency(account ?? {}) ?? '';
  });
  /** Set when the member pays in cash or by transfer. The page then shows a form to record that. */
  protected readonly offlineMode = signal<'Cash' | 'BACS' | undefined>(undefined);

  protected readonly pay = oneAtATime(async () => {
    // A free place is settled before the method is looked at, so it needs no chosen method.
    if (this.choice.price() === 'free') return this.payment.free();
    const chosen = this.choice.chosen();
    // The place can change while the page is open, so this is checked at each tap, before any
    // payment starts.
    if (!chosen || !(await this.payment.isStillPayable())) return;
    // Any other result ends the tap here, so an online attempt is never followed by a cash,
    // transfer or voucher payment as well.
    if ((await this.payment.online(chosen, this.currency())) !== 'no payment page') return;
    switch (chosen.method.PaymentGatewayName) {
      case 'Cash':
      case 'BACS':
        return this.offlineMode.set(chosen.method.PaymentGatewayName);
      case 'Childcare':
        // The voucher page has its own `SchoolPayment`, so the place, the total and the recipients
        // have to be passed along.
        return this.navigation.push('SclChildcarepaymentPage', {
          sessionDetails: this.payment.place(),
          TotalAmountToPay: chosen.total,
          DiscountAmount: '0.00',
          SubTotalAmountBeforeDiscount: `${this.payment.place()?.SessionFee ?? ''}`,
          SendTo: this.payment.sendTo,
        });
      case 'StripeConnect':
      case 'Stripe':
      case 'RealEx':
        return; // They have a payment page.
    }
  });

  ngOnInit(): void {
    const place = schoolPlaceToPay(this.SchoolSession(), this.MemberObject());
    if (!place) return;
    // `allowsVouchers` builds its path from this place, so it can't start to read before this
    // call.
    this.payment.setPlace(place);
    const { fee } = this.payment;
    this.choice.setOptions({
      activity: place,
      methods: (setups) => {
        // `undefined` means that the methods aren't known yet. A list given now could offer
        // vouchers and then take them away again.
        if (this.allowsVouchers.state() === 'loading') return undefined;
        // Only a stored `false` refuses vouchers. A missing value counts as a yes.
        const takesVouchers = this.allowsVouchers() !== false;
        return schoolAndCampPaymentMethods(setups).filter(
          ({ PaymentGatewayName }) => PaymentGatewayName !== 'Childcare' || takesVouchers,
        );
      },
      // The club can change the fee while the page is open.
      get subtotal() {
        return fee();
      },
      amount: fee,
      keepsDecimals: true,
    });
  }

  /** The place stays booked, but unpaid. */
  protected cancel(): void {
    void this.navigation.pop(2);
  }
}
