import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import { DuesToPay, type PaymentPage } from '../../../club/enrolment/payment/dues-to-pay.ts';
import {
  OfflineSessionPayment,
  voucher,
} from '../../../club/enrolment/payment/offline-session-payment.ts';
import type { MailRow } from '../../../club/enrolment/dues/payment-rows.ts';
import type { SelectedDue } from '../../../club/enrolment/dues/selected-dues.ts';
import type { SendTo } from '../../../club/notice/staff-notices.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { injectVoucherForm, VoucherForm } from '../../../widgets/payment/voucher-form.ts';

/** Notes that session dues were paid with a childcare voucher, which the club then looks for. */
@Component({
  selector: 'club-childcarepayment',
  imports: [NothingToPay, PageHeader, VoucherForm],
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
  protected readonly paid = inject(DuesToPay);
  private readonly payment = inject(OfflineSessionPayment);

  protected readonly total = computed(() => this.paid.payment().totals.payable);
  protected readonly form = injectVoucherForm(this.total, (message) =>
    this.payment.pay(voucher, { message }),
  );

  ngOnInit(): void {
    this.paid.open(this);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
