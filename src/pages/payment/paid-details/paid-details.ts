/*
 * Turns a paid place and its stored payments into a list of lines and a total. The place gives the
 * payment keys, the keys start a live read, and the place and the payments together are worked
 * into one breakdown that both the lines and the total use. A change to the place or to a payment
 * therefore updates the page by itself.
 */
import { Component, computed, inject, input } from '@angular/core';
import { combineLatest } from 'rxjs';
import { SessionPayments } from '../../../club/enrolment/payment/session-payments.ts';
import {
  type PaidPlace,
  paymentKeys,
  placePayment,
} from '../../../club/enrolment/receipt/paid-place.ts';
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
})
export class PaidDetails {
  readonly paidInformation = input<PaidPlace>();

  private readonly navigation = inject(Navigation);
  private readonly payments = inject(SessionPayments);
  protected readonly requests = liveRead(() => {
    const keys = paymentKeys(this.paidInformation() ?? {});
    // combineLatest completes without a value when given an empty list, so a place without keys
    // starts no read at all.
    return keys.length ? combineLatest(keys.map((key) => this.payments.live(key))) : undefined;
  });
  /**
   * Until the payments arrive this works with an empty list, so the page can already show what the
   * place itself knows.
   */
  private readonly payment = computed(() =>
    placePayment(this.paidInformation() ?? {}, this.requests() ?? []),
  );
  /** Shown once the payments have loaded, because they contain card charges and discounts. */
  protected readonly amountPaid = computed(() =>
    this.requests.state() === 'loaded' ? `${this.payment().amount ?? ''}` : '',
  );
  /**
   * The order here is the order on screen. Lines without a text or amount are dropped, while a
   * numeric 0 would stay. A discount without a name becomes plain "Discount : ".
   */
  protected readonly lines = computed(() => {
    const { paidOn, mode, fee, cardCharges, discounts, parts = [] } = this.payment();
    return [
      { name: 'Payment Date : ', text: paidOn },
      { name: 'Description : ', text: this.paidInformation()?.SessionName },
      { name: 'Session Fee : ', amount: fee },
      { name: 'Payment Mode : ', text: mode },
      { name: 'Credit Card Charges: ', amount: cardCharges },
      ...parts.map(({ name, amount }) => ({ name: `${name} : `, amount })),
      ...discounts.map(({ name, amount }) => ({
        name: [name, 'Discount : '].filter(Boolean).join(' '),
        amount,
      })),
    ].filter(({ text, amount }) => (text ?? amount ?? '') !== '');
  });

  protected cancelPaidDetails(): void {
    void this.navigation.pop();
  }
}
