/*
 * Takes the payment for one tournament entry online or in cash, or confirms it if it costs
 * nothing. On start the page gives the entry to its payment service, then tells the payment choice
 * what the entry costs and which methods may be used. A tap on Pay follows the chosen method, and
 * the cash form has its own way to submit. The services are provided by the component, so each
 * opened page has its own entry and choice.
 */
import { Component, inject, input, type OnInit } from '@angular/core';
import { noRecipients } from '../../../club/notification/staff-notifier.ts';
import { AppRecordedPayment } from '../../../club/payment/app-recorded-payment.ts';
import { injectPaymentChoice, PaymentChoice } from '../../../club/payment/method/payment-choice.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import type { EntryToPay } from '../../../club/tournament/entry-record.ts';
import { EntryPayment } from '../../../club/tournament/payment/entry-payment.ts';
import {
  chargedCards,
  tournamentPaymentMethods,
} from '../../../club/tournament/payment/tournament-payment-methods.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { injectCashForm } from '../../../widgets/payment/cash-form.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { OnlineOrCash } from '../../../widgets/payment/online-or-cash.ts';

/** Pays for an entry in a tournament. It can be new, or entered earlier but still unpaid. */
@Component({
  selector: 'club-payment-tournament',
  imports: [NothingToPay, OnlineOrCash, PageHeader],
  providers: [EntryPayment, PaymentChoice, AppRecordedPayment, PlatformRecordedPayment],
  templateUrl: './payment-tournament.html',
})
export class PaymentTournamentPage implements OnInit {
  /**
   * Partial, because the page can be opened with an entry that lacks fields such as the price.
   */
  readonly TournamentMemberObj = input<Partial<EntryToPay>>();
  /** The key of the player. */
  readonly SelectedMemberKey = input<string>();

  private readonly choice = injectPaymentChoice(['StripeConnect', 'BACS']);
  private readonly navigation = inject(Navigation);
  protected readonly payment = inject(EntryPayment);

  /**
   * Every branch returns its promise, so the wrapper can tell when a payment has really ended.
   */
  protected readonly pay = oneAtATime(async () => {
    // Has to come before the check for a chosen method. A free entry offers no choices, so that
    // check would end the tap without saving anything.
    if (this.choice.price() === 'free') return this.payment.free();
    const chosen = this.choice.chosen();
    if (!chosen) return;
    switch (chosen.method.PaymentGatewayName) {
      case 'StripeConnect':
        return this.payment.byCard(chosen);
      case 'BACS':
        // A bank transfer continues on another page, so the entry is checked again before leaving
        // this one. If it can't be paid any more, the tap ends here.
        if (!(await this.payment.isStillPayable())) return;
        return this.navigation.push('TournamentBacs', {
          TournamentMemberObj: this.TournamentMemberObj(),
          SelectedMemberKey: this.SelectedMemberKey(),
          SendTo: noRecipients(),
        });
    }
  });

  /**
   * Takes the starting values, what to do on submit and the question to confirm first.
   */
  protected readonly cash = injectCashForm(
    () => ({ message: '', payTo: '' }),
    ({ message, payTo, ...rest }) => {
      // Has an effect only when compiling: a field added to the form but not unpacked above causes
      // a type error, so it can't be lost unnoticed.
      rest satisfies NoFieldsLeft;
      return this.payment.offline(
        { mode: 'Cash', message, cashPayTo: payTo },
        { text: 'Cash payment successfully made. Thank you.', duration: 3000 },
      );
    },
    'Are you sure you want to submit?',
  );

  /**
   * The inputs have their values by now, which they don't while the fields are initialised.
   * `setEntry` goes first because the fee, the activity and the payables are all read from the
   * payment afterwards.
   */
  ngOnInit(): void {
    this.payment.setEntry(this.TournamentMemberObj(), this.SelectedMemberKey());
    // Null stands for an entry without a price, which is different from a price of zero.
    const fee = this.payment.entry()?.TotalAmount ?? null;
    // The fee is fixed here, but `amount` is a function, so the payables are looked at each time
    // it's called. With a fee of 12.00 it gives undefined while the list is empty and 12.00 after
    // that.
    this.choice.setOptions({
      activity: this.payment.activity(),
      methods: tournamentPaymentMethods,
      chargedCards,
      subtotal: fee,
      // The payment needs to know where the entry is stored.
      amount: () => (this.payment.payables().length ? fee : undefined),
    });
  }

  protected cancel(): void {
    void this.navigation.pop();
  }
}
