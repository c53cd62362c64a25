import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import { DuesToPay, type PaymentPage } from '../../../club/enrolment/dues/dues-to-pay.ts';
import {
  OfflineSessionPayment,
  voucher,
} from '../../../club/enrolment/dues/offline-session-payment.ts';
import type { MailRow } from '../../../club/enrolment/dues/payment-rows.ts';
import type { SelectedDue } from '../../../club/enrolment/dues/selected-dues.ts';
import type { SendTo } from '../../../club/notice/staff-notices.ts';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import { paymentMessage } from '../../../club/payment/payment-message.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { injectForm, type Sent } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { OfflineForm } from '../../../widgets/payment/offline-form.ts';

/** Notes that session dues were paid with a childcare voucher, which the club then looks for. */
@Component({
  selector: 'club-childcarepayment',
  imports: [NothingToPay, OfflineForm, PageHeader],
  providers: [DuesToPay, OfflineSessionPayment, PaymentParties, RecordedPayment],
  templateUrl: './childcarepayment.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChildcarepaymentPage implements OnInit, PaymentPage {
  readonly sessionDetails = input<readonly SelectedDue[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  readonly SubTotalAmountBeforeDiscount = input('0.00');
  readonly DiscountAmount = input('0.00');
  readonly TotalAmountToPay = input('0.00');
  readonly SendTo = input<SendTo>();
  readonly IsPayNow = input(false);

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  protected readonly paid = inject(DuesToPay);
  private readonly parties = inject(PaymentParties);
  private readonly payment = inject(OfflineSessionPayment);

  protected readonly instruction = computed(
    () =>
      this.parties.club().parentClub?.ChildcareVoucherInstruction ||
      'Please pay using the information given by your coach and update in the App.',
  );

  protected readonly form = injectForm({
    start: () => ({ message: '' }),
    send: ({ message }) => this.pay(message),
  });

  ngOnInit(): void {
    this.paid.open(this);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  private async pay(additional: string): Promise<Sent<'message'>> {
    const question = 'Please pay using the information given by your coach and update the App.';
    if (!(await haveYouPaid(this.overlays, question))) return false;
    const noted = paymentMessage('Childcare', this.paid.payment().totals.payable, today());
    const message = [noted, additional].filter(Boolean).join('\n');
    await this.payment.pay(voucher, { message });
  }
}
