import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import { paymentMessage } from '../../../club/payment/request/payment-message.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { DuesToPay, type PaymentPage } from '../../../club/enrolment/payment/dues-to-pay.ts';
import { payablesWithOffers } from '../../../club/enrolment/payment/payables-with-offers.ts';
import { receiptLines } from '../../../club/enrolment/payment/due-texts.ts';
import {
  bankTransfer,
  OfflineSessionPayment,
} from '../../../club/enrolment/payment/offline-session-payment.ts';
import type { MailRow } from '../../../club/enrolment/dues/payment-rows.ts';
import type { SelectedDue } from '../../../club/enrolment/dues/selected-dues.ts';
import type { SelectedPlace } from '../../../club/enrolment/dues/selected-place.ts';
import type { SendTo } from '../../../club/notice/staff-notices.ts';
import type { WeeklyBooking } from '../../../club/enrolment/weekly/weekly-order.ts';
import { WeeklyPayment } from '../../../club/enrolment/weekly/weekly-payment.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ServicePayment } from '../../../club/payment/service-payment.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { injectForm, type Sent } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** Shows the club's account, and notes the payment once the member has made the transfer. */
@Component({
  selector: 'club-pay-through-bacs',
  imports: [NothingToPay, PageHeader, TransferForm],
  providers: [
    DuesToPay,
    OfflineSessionPayment,
    PaymentParties,
    RecordedPayment,
    ServicePayment,
    WeeklyPayment,
  ],
  templateUrl: './pay-through-bacs.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PayThroughBACS implements OnInit, PaymentPage {
  readonly sessionDetails = input<readonly SelectedDue[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');
  readonly SendTo = input<SendTo>();
  readonly IsPayNow = input(false);
  /** The weekly session, the dates to book in it and their club; only for those. */
  readonly SelectedSession = input<SelectedPlace>({});
  readonly OtherDets = input<WeeklyBooking>();
  readonly ClubKey = input('');

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly parentClubKey = inject(SignedInMember).person()?.parentClubKey;
  protected readonly paid = inject(DuesToPay);
  private readonly payment = inject(OfflineSessionPayment);
  private readonly servicePayment = inject(ServicePayment);
  private readonly weeklyPayment = inject(WeeklyPayment);

  protected readonly firstDue = computed(() => this.sessionDetails()[0]);

  protected readonly form = injectForm({
    start: () => ({
      message: paymentMessage('BACS', this.paid.payment().totals.payable, today()),
    }),
    send: ({ message }) => this.pay(message),
    faultTime: 5000,
  });

  ngOnInit(): void {
    this.paid.open(this);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  private async pay(message: string): Promise<Sent<'message'>> {
    if (!(await haveYouPaid(this.overlays))) return false;
    if (this.firstDue()?.PaymentOption === 102) await this.payWeekly();
    else if (!message) return { field: 'message', message: 'Please fill the comment field' };
    else await this.payment.pay(bankTransfer, { message });
  }

  private async payWeekly(): Promise<void> {
    const booking = this.OtherDets();
    const dates = payablesWithOffers(this.paid.payables());
    if (!booking || !(await this.servicePayment.areOpen(dates))) return;
    await this.weeklyPayment.byTransfer({
      booking,
      parentClubKey: this.parentClubKey ?? '',
      clubKey: this.ClubKey(),
      discounts: this.SelectedSession().Discount ?? [],
      receipt: {
        method: 'BACS',
        dues: this.SubTotalAmountBeforeDiscount(),
        discount: this.DiscountAmount(),
        charges: '0.00',
        total: this.TotalAmountToPay(),
        lines: receiptLines(this.sessionDetails(), this.SessionDetailsForMailPurpose()),
      },
    });
  }
}
