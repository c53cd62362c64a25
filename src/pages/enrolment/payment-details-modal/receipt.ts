import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import type { PaidPart } from '../../../club/enrolment/receipt/paid-part.ts';
import { emptyReceipt, SessionReceipts } from '../../../club/enrolment/receipt/session-receipt.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ReceiptDiscounts } from './receipt-discounts.ts';

/** The receipt of one payment for places in sessions. */
@Component({
  selector: 'club-receipt',
  imports: [Amount, Icon, ReceiptDiscounts],
  templateUrl: './receipt.html',
  styleUrl: './receipt.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Receipt {
  readonly of = input.required<PaidPart>();

  private readonly receipts = inject(SessionReceipts);
  protected readonly receipt = toSignal(
    toObservable(this.of).pipe(switchMap((part) => this.receipts.live(part))),
    { initialValue: emptyReceipt },
  );
}
