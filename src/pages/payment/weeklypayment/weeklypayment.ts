import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  type OnInit,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import { receiptLines, staffLines } from '../../../club/enrolment/payment/due-texts.ts';
import type { MailRow } from '../../../club/enrolment/dues/payment-rows.ts';
import type { SelectedDue } from '../../../club/enrolment/dues/selected-dues.ts';
import type { SelectedPlace } from '../../../club/enrolment/dues/selected-place.ts';
import { payablesWithOffers } from '../../../club/enrolment/payment/payables-with-offers.ts';
import { sessionPayables } from '../../../club/enrolment/payment/session-payables.ts';
import { sessionSwitches } from '../../../club/enrolment/payment/session-switches.ts';
import { bookingOf, type WeeklyOrder } from '../../../club/enrolment/weekly/weekly-order.ts';
import { weeklyPaymentMethods } from '../../../club/enrolment/weekly/weekly-payment-methods.ts';
import { WeeklyPayment } from '../../../club/enrolment/weekly/weekly-payment.ts';
import { WeeklyWaysToPay } from '../../../club/enrolment/weekly/weekly-ways-to-pay.ts';
import { areYouSure } from '../../../club/payment/are-you-sure.ts';
import { PaymentChoice, type PaymentMethod } from '../../../club/payment/choice/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { ServicePayment } from '../../../club/payment/service-payment.ts';
import { WalletMethod } from '../../../club/wallet/wallet-method.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaidPanel } from '../../../widgets/payment/paid-panel.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';

/** Pays the dates of a weekly session that were chosen on the page before. */
@Component({
  selector: 'club-weeklypayment',
  imports: [NothingToPay, PageHeader, PaidPanel, PayScreen],
  providers: [PaymentChoice, PaymentParties, ServicePayment, WalletMethod, WeeklyPayment],
  templateUrl: './weeklypayment.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WeeklypaymentPage implements OnInit {
  /** One for each date. */
  readonly sessionDetails = input<readonly SelectedDue[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  /** The person's place, or the session in which the dates are booked with the payment. */
  readonly SelectedSession = input<SelectedPlace>({});
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');

  private readonly choice = inject(PaymentChoice);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  protected readonly payment = inject(ServicePayment);
  private readonly wallet = inject(WalletMethod);
  private readonly waysToPay = inject(WeeklyWaysToPay);
  private readonly weeklyPayment = inject(WeeklyPayment);

  private readonly allowed = toSignal(
    toObservable(this.SelectedSession).pipe(switchMap((place) => this.waysToPay.of(place))),
  );
  protected readonly lines = computed(() => [{ name: 'Amount', amount: this.TotalAmountToPay() }]);
  /** Whether "Pay" has been tapped for cash, which is handed over and only noted here. */
  protected readonly isPayingCash = linkedSignal({
    source: () => this.choice.method()?.$key,
    computation: () => false,
  });
  /** For the bank-transfer page; it fills while the member chooses how to pay. */
  private readonly sendTo = this.parties.staffToTell(sessionSwitches, (currencySymbol) =>
    staffLines(this.sessionDetails(), this.SessionDetailsForMailPurpose(), currencySymbol),
  );

  protected readonly dates = computed(() => sessionPayables(this.sessionDetails()));

  protected readonly pay = oneAtATime(async () => {
    const method = this.choice.method();
    if (!method) {
      return this.overlays.toast('Please select another payment mode', { kind: 'error' });
    }
    this.isPayingCash.set(method.PaymentGatewayName === 'Cash');
    if (!(await areYouSure(this.overlays, method.PaymentGatewayName))) return;
    if (!(await this.payment.areOpen(payablesWithOffers(this.dates())))) return;
    switch (method.PaymentGatewayName) {
      case 'BACS':
        return this.payByTransfer(method);
      case 'StripeConnect':
        return this.weeklyPayment.byCard(this.order(method, 'Online'), this.dates());
      case 'Cash':
        return this.weeklyPayment.onTheSpot(this.order(method, 'Cash'), this.dates());
      case 'CashTopup':
        return this.weeklyPayment.onTheSpot(this.order(method, 'Wallet'), this.dates());
    }
  });

  ngOnInit(): void {
    const [due] = this.sessionDetails();
    if (!due) return;
    this.parties.show(due);
    this.wallet.show('weekly sessions');
    this.choice.show({
      activity: due,
      methods: (setups) => {
        const [allowed, wallet] = [this.allowed(), this.wallet.isOffered()];
        if (!allowed || wallet === undefined) return undefined;
        return weeklyPaymentMethods(setups, { ...allowed, wallet });
      },
      noteOn: ({ PaymentGatewayName }) =>
        PaymentGatewayName === 'CashTopup'
          ? this.wallet.noteOn(this.TotalAmountToPay())
          : undefined,
      dues: this.SubTotalAmountBeforeDiscount(),
      amount: () => this.TotalAmountToPay(),
    });
  }

  private order(method: PaymentMethod, receiptMethod: string): WeeklyOrder {
    const [dues, place] = [this.sessionDetails(), this.SelectedSession()];
    return {
      booking: bookingOf(dues, place, method.$key),
      parentClubKey: dues[0]?.ParentClubKey ?? '',
      clubKey: dues[0]?.ClubKey ?? '',
      discounts: place.Discount ?? [],
      receipt: {
        method: receiptMethod,
        dues: this.SubTotalAmountBeforeDiscount(),
        discount: this.DiscountAmount(),
        charges: this.choice.surcharge(),
        total: this.choice.total(),
        lines: receiptLines(dues, this.SessionDetailsForMailPurpose()),
      },
    };
  }

  private payByTransfer(method: PaymentMethod): Promise<boolean> {
    const [dues, place] = [this.sessionDetails(), this.SelectedSession()];
    return this.navigation.push('PayThroughBACS', {
      SelectedSession: place,
      sessionDetails: dues,
      SessionDetailsForMailPurpose: this.SessionDetailsForMailPurpose(),
      SubTotalAmountBeforeDiscount: this.SubTotalAmountBeforeDiscount(),
      DiscountAmount: this.DiscountAmount(),
      TotalAmountToPay: this.TotalAmountToPay(),
      SendTo: this.sendTo,
      ClubKey: dues[0]?.ClubKey ?? '',
      OtherDets: bookingOf(dues, place, method.$key),
    });
  }
}
