/*
 * Turns the payment it is given into a live receipt for the template, by passing it to
 * SessionReceipts inside a live read.
 */
import { Component, inject, input } from '@angular/core';
import type { PaidPart } from '../../../club/enrolment/receipt/paid-part.ts';
import { SessionReceipts } from '../../../club/enrolment/receipt/session-receipt.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { ReceiptDiscounts } from './receipt-discounts.ts';

/** The receipt of one payment for places in sessions. */
@Component({
  selector: 'club-receipt',
  imports: [Amount, Icon, ListStatus, ReceiptDiscounts],
  templateUrl: './receipt.html',
  styleUrl: './receipt.css',
})
export class Receipt {
  readonly of = input.required<PaidPart>();

  private readonly receipts = inject(SessionReceipts);
  /**
   * The input is read inside the callback, not while the field is initialised, since a required
   * input throws if it is read before the parent has set it.
   */
  protected readonly receipt = liveRead(() => this.receipts.live(this.of()));
}
