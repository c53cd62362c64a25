import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { type BillCharging, BillPayment } from '../../../club/billing/bill-payment.ts';
import type { OpenBill } from '../../../club/billing/bill-record.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { emptyCard } from '../../../club/payment/card/card-details.ts';
import { ChargedPayment } from '../../../club/payment/charged-payment.ts';
import { type ChosenMethod, PaymentChoice } from '../../../club/payment/choice/payment-choice.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { gatewayAccount } from '../../../club/payment/choice/payment-setup.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { injectForm } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { injectCashForm } from '../../../widgets/payment/cash-form.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { OnlineOrCash } from '../../../widgets/payment/online-or-cash.ts';
import { PaidPanel } from '../../../widgets/payment/paid-panel.ts';

/** Pays a bill by card or in cash, or leads on to the bank transfer. */
@Component({
  selector: 'club-billpayment',
  imports: [CardScreen, NothingToPay, OnlineOrCash, PageHeader, PaidPanel],
  providers: [BillPayment, ChargedPayment, PaymentChoice, PaymentParties, RecordedPayment],
  templateUrl: './billpayment.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BillPaymentPage implements OnInit {
  readonly Bill = input<Partial<OpenBill>>();

  private readonly choice = inject(PaymentChoice);
  private readonly currency = inject(ClubCurrency).current;
  private readonly navigation = inject(Navigation);
  private readonly parties = inject(PaymentParties);
  protected readonly charged = inject(ChargedPayment);
  protected readonly payment = inject(BillPayment);

  protected readonly currencySymbol = computed(() => this.currency()?.CurrencySymbol ?? '');
  /** What the card will be charged with, as it stood when the member went on to enter it. */
  protected readonly charging = signal<BillCharging | undefined>(undefined);

  protected readonly pay = oneAtATime(async () => {
    const chosen = this.choice.chosen();
    const name = chosen?.method.PaymentGatewayName;
    if (name === 'BACS') await this.navigation.push('BillPaymentBacs', { Bill: this.Bill() });
    if (name === 'Stripe' && (await this.payment.isOpen())) this.openStripePaymentScreen(chosen!);
  });

  /** The card service checks it all. */
  protected readonly card = injectForm({
    start: () => emptyCard,
    faultTime: 2000,
    send: async (card) => {
      const charging = this.charging();
      return charging ? this.payment.byCard(card, charging) : false;
    },
  });

  protected readonly cash = injectCashForm(
    () => ({ message: '', payTo: '' }),
    () =>
      this.payment.offline('Cash', {
        text: 'Cash payment successfully done.Thank you',
        duration: 3000,
      }),
    'Are you sure, you want to submit?',
  );

  ngOnInit(): void {
    this.payment.open(this.Bill());
    const bill = this.payment.bill();
    if (!bill) return;
    this.choice.show({
      activity: this.payment.activity(),
      methods: (setups) => setups,
      noteOn: ({ PaymentGatewayName: name }) =>
        name === 'BACS' || name === 'Stripe'
          ? undefined
          : { text: 'Not for bills. Please choose another way.', isHindrance: false },
      dues: bill.TotalAmount,
      amount: () => bill.TotalAmount,
      asStored: true,
    });
  }

  protected closeStripePaymentScreen(): void {
    this.charging.set(undefined);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  private openStripePaymentScreen({ surcharge, total }: ChosenMethod): void {
    const accounts = this.choice.methods() ?? [];
    const account = accounts.findLast((one) => one.PaymentGatewayName === 'Stripe');
    this.card.entries.AccountHolderName.value.set(fullName(this.parties.payer() ?? {}));
    this.charging.set({ account: gatewayAccount(account), surcharge, total });
  }
}
