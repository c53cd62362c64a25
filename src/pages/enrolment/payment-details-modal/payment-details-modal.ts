import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import type { PaidPart } from '../../../club/enrolment/receipt/paid-part.ts';
import { emptyReceipt, SessionReceipts } from '../../../club/enrolment/receipt/session-receipt.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ReceiptDiscounts } from './receipt-discounts.ts';

/** The receipt of a payment for places in sessions. */
@Component({
  selector: 'club-payment-details-modal',
  imports: [Amount, Icon, ListStatus, PageHeader, ReceiptDiscounts],
  templateUrl: './payment-details-modal.html',
  styleUrl: './payment-details-modal.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentDetailsModal {
  /** A place or a part of it, with the key of its payment. */
  readonly SessionDetails = input<PaidPart>();

  private readonly receipts = inject(SessionReceipts);
  protected readonly receipt = toSignal(
    toObservable(this.SessionDetails).pipe(
      switchMap((paid) => this.receipts.live(paid?.TransactionNo)),
    ),
    { initialValue: emptyReceipt },
  );
}
