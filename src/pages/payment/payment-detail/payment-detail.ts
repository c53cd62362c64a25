import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap, take } from 'rxjs';
import { differenceText } from '../../../club/money/money.ts';
import { PaymentChoice } from '../../../club/payment/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { DuePricing } from '../../../club/enrolment/dues/due-prices.ts';
import { receiptLines, staffLines } from '../../../club/enrolment/dues/due-texts.ts';
import { monthlyDiscount } from '../../../club/enrolment/dues/monthly-discount.ts';
import { OnlineSessionPayment } from '../../../club/enrolment/dues/online-session-payment.ts';
import type { MailRow } from '../../../club/enrolment/dues/payment-rows.ts';
import type { SelectedDue } from '../../../club/enrolment/dues/selected-dues.ts';
import type { SelectedPlace } from '../../../club/enrolment/dues/selected-place.ts';
import { sessionPaymentMethods } from '../../../club/enrolment/dues/session-payment-methods.ts';
import { sessionSwitches } from '../../../club/enrolment/dues/session-switches.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';
import { CashPayment } from './cash-payment.ts';

/** Pays the dues for terms, months and installments that were chosen on the page before. */
@Component({
  selector: 'club-payment-detail',
  imports: [CashPayment, PageHeader, PayScreen],
  providers: [OnlineSessionPayment, PaymentChoice, PaymentParties],
  templateUrl: './payment-detail.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentDetail implements OnInit {
  /** All dues of the selection; those with `IsSelected` are paid. */
  readonly sessionDetails = input<readonly SelectedDue[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  readonly SelectedSession = input<SelectedPlace>({});
  readonly Description = input('');
  /** Before the discounts of the selection. */
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');
  /** The place is given together with the payment. */
  readonly IsPayNow = input(false);

  protected readonly choice = inject(PaymentChoice);
  private readonly navigation = inject(Navigation);
  private readonly online = inject(OnlineSessionPayment);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly pricing = inject(DuePricing);

  private readonly kind = computed(() => paymentKind(this.sessionDetails()[0] ?? {}));
  private readonly isPayNow = computed(() => this.IsPayNow() && this.kind() === 'term');

  private readonly monthlyDiscounts = toSignal(
    toObservable(this.kind).pipe(
      take(1),
      switchMap((kind) => {
        if (kind !== 'monthly') return EMPTY;
        const discounts = this.pricing.forMonths(this.SelectedSession());
        return this.overlays.whileReading('Please wait', discounts);
      }),
    ),
    { initialValue: [] },
  );
  private readonly monthlyDiscount = computed(() => {
    const months = this.sessionDetails().filter(({ IsSelected }) => IsSelected).length;
    return monthlyDiscount(this.monthlyDiscounts(), months, this.TotalAmountToPay());
  });
  protected readonly lines = computed(() => {
    const discount = this.monthlyDiscount();
    return [
      { name: 'Amount', amount: this.TotalAmountToPay() },
      ...(discount ? [{ name: 'Discount', amount: discount, isDiscount: true }] : []),
    ];
  });

  /** Fills while the member chooses how to pay. */
  private readonly sendTo = this.parties.staffToTell(sessionSwitches, (currencySymbol) =>
    staffLines(this.sessionDetails(), this.SessionDetailsForMailPurpose(), currencySymbol),
  );

  protected readonly isPayingCash = signal(false);
  protected readonly cashDues = computed(() => ({
    dues: this.sessionDetails(),
    total: this.choice.total(),
    subTotal: this.TotalAmountToPay(),
    isPayNow: this.isPayNow(),
    sendTo: this.sendTo,
  }));
  protected readonly cashMessage = signal('I will be paying cash on the first day of attendance');
  protected readonly cashPayTo = signal('');

  protected readonly pay = oneAtATime(async () => {
    switch (this.choice.method()?.PaymentGatewayName) {
      case 'BACS':
        return this.navigation.push('PayThroughBACS', this.paymentElsewhere());
      case 'Cash':
        return this.isPayingCash.set(await this.payOnline());
      case 'StripeConnect':
      case 'RealEx':
      case 'paytm':
        return this.payOnline();
      default:
        this.overlays.toast('Please select another payment mode', { kind: 'error' });
    }
  });

  ngOnInit(): void {
    const [due] = this.sessionDetails();
    if (!due) return;
    this.parties.show(due);
    this.choice.show({
      activity: due,
      methods: (setups) =>
        sessionPaymentMethods(setups, this.kind(), this.SelectedSession().AllowChildCare === true),
      dues: this.SubTotalAmountBeforeDiscount(),
      amount: () => differenceText(this.TotalAmountToPay(), this.monthlyDiscount()),
    });
  }

  private async payOnline(): Promise<boolean> {
    const method = this.choice.method();
    if (!method) return false;
    const [dues, mailRows] = [this.sessionDetails(), this.SessionDetailsForMailPurpose()];
    return this.online.pay({
      dues,
      place: this.SelectedSession(),
      description: this.Description(),
      method,
      cardTypeName: this.choice.cardTypeName(),
      full: this.SubTotalAmountBeforeDiscount(),
      discount: this.DiscountAmount(),
      subTotal: this.TotalAmountToPay(),
      surcharge: this.choice.surcharge(),
      total: this.choice.total(),
      isPayNow: this.isPayNow(),
      receiptLines: receiptLines(dues, mailRows),
      sendTo: this.sendTo,
    });
  }

  /** For the page that takes over. */
  private paymentElsewhere() {
    return {
      sessionDetails: this.sessionDetails(),
      SessionDetailsForMailPurpose: this.SessionDetailsForMailPurpose(),
      SubTotalAmountBeforeDiscount: this.SubTotalAmountBeforeDiscount(),
      DiscountAmount: this.DiscountAmount(),
      TotalAmountToPay: this.TotalAmountToPay(),
      SendTo: this.sendTo,
      IsPayNow: this.isPayNow(),
    };
  }
}
