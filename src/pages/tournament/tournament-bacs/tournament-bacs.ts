import { ChangeDetectionStrategy, Component, inject, input, type OnInit } from '@angular/core';
import type { SendTo } from '../../../club/notice/staff-notices.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { ServicePayment } from '../../../club/payment/service-payment.ts';
import type { EntryToPay } from '../../../club/tournament/entry-record.ts';
import { EntryPayment } from '../../../club/tournament/payment/entry-payment.ts';
import { injectForm, type Sent } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { BankAccount } from '../../../widgets/payment/bank-account.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { OfflineForm } from '../../../widgets/payment/offline-form.ts';

/** Shows the club's account, and notes the transfer for somebody's entry in a tournament. */
@Component({
  selector: 'club-tournament-bacs',
  imports: [BankAccount, NothingToPay, OfflineForm, PageHeader],
  providers: [EntryPayment, RecordedPayment, ServicePayment],
  template: `
    <club-page-header heading="Bank Transfer" />
    @if (payment.entry(); as entry) {
      <club-offline-form [form]="form" [amount]="entry.TotalAmount" (cancelled)="cancel()">
        <club-bank-account [activity]="payment.activity()" />
      </club-offline-form>
    } @else {
      <club-nothing-to-pay>Your family's tournaments are on the home screen.</club-nothing-to-pay>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TournamentBacs implements OnInit {
  readonly TournamentMemberObj = input<Partial<EntryToPay>>();
  /** Who plays. */
  readonly SelectedMemberKey = input<string>();
  /** The club's staff hear of no payment for a tournament. */
  readonly SendTo = input<SendTo>();

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  protected readonly payment = inject(EntryPayment);

  protected readonly form = injectForm({
    start: () => ({ message: '' }),
    send: async ({ message }): Promise<Sent<'message'>> => {
      const isSure = await this.overlays.confirm('BACS Pay', 'Are you sure, you want to submit?');
      if (!isSure) return false;
      await this.payment.offline(
        { mode: 'BACS', message },
        { text: 'BACS payment successfully done, Thank you', duration: 5000 },
      );
    },
  });

  ngOnInit(): void {
    this.payment.open(this.TournamentMemberObj(), this.SelectedMemberKey());
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
