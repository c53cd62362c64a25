/*
 * Shows one bill, which the page receives as an input, and passes it on to the payment page.
 */
import { Component, inject, input } from '@angular/core';
import type { OpenBill } from '../../../club/billing/bill-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The details of a bill, with a button to pay it. */
@Component({
  selector: 'club-billing',
  imports: [Amount, Icon, ListStatus, PageHeader],
  templateUrl: './billing.html',
})
export class BillingPage {
  /**
   * May be missing or incomplete, so the template has to cope with absent fields.
   */
  readonly Bill = input<Partial<OpenBill>>();

  private readonly navigation = inject(Navigation);

  protected payDueAmount(): void {
    // Reads the input at the moment of the tap, so the payment page gets the latest bill.
    void this.navigation.push('BillPaymentPage', { Bill: this.Bill() });
  }
}
