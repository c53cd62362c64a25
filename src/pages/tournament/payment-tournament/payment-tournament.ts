import { ChangeDetectionStrategy, Component, inject, input, type OnInit } from '@angular/core';
import { nobodyToTell } from '../../../club/notice/staff-notices.ts';
import { PaymentChoice } from '../../../club/payment/choice/payment-choice.ts';
import { RecordedPayment } from '../../../club/payment/recorded-payment.ts';
import { ServicePayment } from '../../../club/payment/service-payment.ts';
import type { EntryToPay } from '../../../club/tournament/entry-record.ts';
import { chargedCards, entryMethods } from '../../../club/tournament/payment/entry-methods.ts';
import { EntryPayment } from '../../../club/tournament/payment/entry-payment.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { injectCashForm } from '../../../widgets/payment/cash-form.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { OnlineOrCash } from '../../../widgets/payment/online-or-cash.ts';

/** Pays for somebody's entry in a tournament, be it a new one or due since long. */
@Component({
  selector: 'club-payment-tournament',
  imports: [NothingToPay, OnlineOrCash, PageHeader],
  providers: [EntryPayment, PaymentChoice, RecordedPayment, ServicePayment],
  templateUrl: './payment-tournament.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentTournamentPage implements OnInit {
  readonly TournamentMemberObj = input<Partial<EntryToPay>>();
  /** Who plays. */
  readonly SelectedMemberKey = input<string>();

  private readonly choice = inject(PaymentChoice);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  protected readonly payment = inject(EntryPayment);

  protected readonly pay = oneAtATime(async () => {
    const chosen = this.choice.chosen();
    switch (chosen?.method.PaymentGatewayName) {
      case undefined:
        return;
      case 'StripeConnect':
        return this.payment.byCard(chosen!);
      case 'BACS':
        return this.navigation.push('TournamentBacs', {
          TournamentMemberObj: this.TournamentMemberObj(),
          SelectedMemberKey: this.SelectedMemberKey(),
          SendTo: nobodyToTell(),
        });
      default:
        this.overlays.toast('Please select another payment mode', { kind: 'error' });
    }
  });

  protected readonly cash = injectCashForm(
    () => ({ message: '', payTo: '' }),
    ({ message, payTo }) =>
      this.payment.offline(
        { mode: 'Cash', message, cashPayTo: payTo },
        { text: 'Cash payment successfully done.Thank you', duration: 3000 },
      ),
    'Are you sure, you want to submit?',
  );

  ngOnInit(): void {
    this.payment.open(this.TournamentMemberObj(), this.SelectedMemberKey());
    const fee = this.payment.entry()?.TotalAmount;
    this.choice.show({
      activity: this.payment.activity(),
      methods: entryMethods,
      chargedCards,
      dues: fee,
      amount: () => fee,
    });
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
