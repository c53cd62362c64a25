import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SessionPayments } from '../../../club/enrolment/payment/session-payments.ts';
import { type PaidPlace, placePayment } from '../../../club/enrolment/receipt/paid-place.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** How one place in a session was paid. */
@Component({
  selector: 'club-paid-details',
  imports: [Amount, ListStatus, PageHeader, ShortcutBar],
  templateUrl: './paid-details.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaidDetails {
  readonly paidInformation = input<PaidPlace>();

  private readonly navigation = inject(Navigation);
  private readonly payments = inject(SessionPayments);
  protected readonly request = liveRead(() => {
    const key = this.paidInformation()?.TransactionNo;
    return key ? this.payments.live(key) : undefined;
  });
  private readonly payment = computed(() =>
    placePayment(this.paidInformation() ?? {}, this.request()),
  );
  protected readonly amountPaid = computed(() => `${this.payment().amount ?? ''}`);
  protected readonly lines = computed(() => {
    const { SessionName, SessionFee } = this.paidInformation() ?? {};
    const { paidOn, mode, cardCharges, discounts, parts = [] } = this.payment();
    return [
      { name: 'Payment Date : ', text: paidOn },
      { name: 'Description : ', text: SessionName },
      { name: 'Session Fee : ', amount: SessionFee },
      { name: 'Payment Mode : ', text: mode },
      { name: 'Credit Card Charges: ', amount: cardCharges },
      ...parts.map(({ name, amount }) => ({ name: `${name} : `, amount })),
      ...discounts.map(({ name, amount }) => ({ name: `${name} Discount : `, amount })),
    ].filter(({ text, amount }) => (text ?? amount ?? '') !== '');
  });

  protected cancelPaidDetails(): void {
    void this.navigation.pop();
  }
}
