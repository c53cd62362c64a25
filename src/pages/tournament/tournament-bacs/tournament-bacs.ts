/*
 * Shows a transfer form for a tournament entry that an earlier page has passed in. On init, the
 * page hands the entry and the player's key to EntryPayment, whose entry() then decides between
 * the form and a note that there's nothing to pay. Submitting the form calls offline on the same
 * object, with the member's message and the toast for a successful payment.
 */
import { Component, inject, input, type OnInit } from '@angular/core';
import type { SendTo } from '../../../club/notification/staff-notifier.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import type { EntryToPay } from '../../../club/tournament/entry-record.ts';
import { EntryPayment } from '../../../club/tournament/payment/entry-payment.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { injectTransferForm, TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** Shows the club's bank account, and records the transfer for an entry in a tournament. */
@Component({
  selector: 'club-tournament-bacs',
  imports: [NothingToPay, PageHeader, TransferForm],
  providers: [EntryPayment, AppRecordedPayment, PlatformRecordedPayment],
  template: `
    <club-page-header heading="Bank Transfer" />
    @if (payment.entry(); as entry) {
      <club-transfer-form
        [form]="form"
        [amount]="entry.TotalAmount"
        [activity]="payment.activity()"
        (cancelled)="cancel()"
      />
    } @else {
      <club-nothing-to-pay>Your family's tournaments are on the home screen.</club-nothing-to-pay>
    }
  `,
})
export class TournamentBacs implements OnInit {
  readonly TournamentMemberObj = input<Partial<EntryToPay>>();
  /** The key of the player. */
  readonly SelectedMemberKey = input<string>();
  /** The page doesn't need it, because staff aren't notified of payments for tournaments. */
  readonly SendTo = input<SendTo>();

  private readonly navigation = inject(Navigation);
  /**
   * Provided by this component, so each opened page has its own entry to pay.
   */
  protected readonly payment = inject(EntryPayment);

  protected readonly form = injectTransferForm('Are you sure you want to submit?', (message) =>
    this.payment.offline(
      { mode: 'BACS', message },
      { text: 'BACS payment successfully done, Thank you', duration: 5000 },
    ),
  );

  /**
   * The inputs have no values yet while the fields are initialized, so the entry can't be set any
   * earlier than here.
   */
  ngOnInit(): void {
    this.payment.setEntry(this.TournamentMemberObj(), this.SelectedMemberKey());
  }

  /**
   * Only leaves the page. A transfer is recorded just by the form's callback above.
   */
  protected cancel(): void {
    void this.navigation.pop();
  }
}
