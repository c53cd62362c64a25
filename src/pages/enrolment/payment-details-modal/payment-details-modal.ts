import { Component, computed, input } from '@angular/core';
import type { PaidPart } from '../../../club/enrolment/receipt/paid-part.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Receipt } from './receipt.ts';

/** The receipts of the payments for a place in a session, or for a part of it. */
@Component({
  selector: 'club-payment-details-modal',
  imports: [ListStatus, PageHeader, Receipt],
  templateUrl: './payment-details-modal.html',
  styles: `
    club-receipt + club-receipt {
      margin-top: 32px;
    }
  `,
})
export class PaymentDetailsModal {
  /** A place or a part of it, with the key of its latest payment. */
  readonly SessionDetails = input<PaidPart>();
  /** The payments for other installments of the place, the latest first. */
  readonly earlierPayments = input<readonly PaidPart[]>([]);

  protected readonly payments = computed(() => {
    const latest = this.SessionDetails();
    return latest ? [latest, ...this.earlierPayments()] : [];
  });
}
