import { ChangeDetectionStrategy, Component, inject, input, type OnInit } from '@angular/core';
import { BillPayment } from '../../../club/billing/bill-payment.ts';
import type { OpenBill } from '../../../club/billing/bill-record.ts';
import { ChargedPayment } from '../../../club/payment/charged-payment.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { injectForm, type Sent } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { BankAccount } from '../../../widgets/payment/bank-account.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { OfflineForm } from '../../../widgets/payment/offline-form.ts';

/** Shows the club's account, and notes the transfer for a bill. */
@Component({
  selector: 'club-billpaymentbacs',
  imports: [BankAccount, NothingToPay, OfflineForm, PageHeader],
  providers: [BillPayment, ChargedPayment, PaymentParties, RecordedPayment],
  template: `
    <club-page-header heading="Bank Transfer" />
    @if (payment.bill(); as bill) {
      <club-offline-form [form]="form" [amount]="bill.TotalAmount" asStored (cancelled)="cancel()">
        <club-bank-account [activity]="payment.activity()" />
      </club-offline-form>
    } @else {
      <club-nothing-to-pay>Your family's bills are on the home screen.</club-nothing-to-pay>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BillPaymentBacs implements OnInit {
  readonly Bill = input<Partial<OpenBill>>();

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  protected readonly payment = inject(BillPayment);

  protected readonly form = injectForm({
    start: () => ({ message: '' }),
    send: async ({ message }): Promise<Sent<'message'>> => {
      const question = 'Are you sure, you want to make the payment?';
      if (!(await this.overlays.confirm('BACS Pay', question))) return false;
      const success = { text: 'BACS payment successfully done, Thank you', duration: 5000 };
      await this.payment.offline('BACS', success, message);
    },
  });

  ngOnInit(): void {
    this.payment.open(this.Bill());
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
