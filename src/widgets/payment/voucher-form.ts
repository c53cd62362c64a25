/*
 * Puts the club's voucher instruction into the shared form for offline payments, and creates the
 * form object that the page passes to it. On submit, the member first confirms the payment. Then a
 * summary and the member's own message are joined and go to `record`, whose result becomes the
 * result of the form.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { Amount } from '../../club/money/money.ts';
import { haveYouPaid } from '../../club/payment/have-you-paid.ts';
import { PaymentParties } from '../../club/payment/payment-parties.ts';
import { injectPaymentMessage } from '../../club/payment/request/payment-message.ts';
import { type Form, injectForm, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { OfflinePaymentForm } from './offline-payment-form.ts';

/**
 * A form for a payment by childcare voucher, with the club's instructions. The page provides
 * `PaymentParties`:
 * `<club-voucher-form [form]="form" [amount]="total()" (cancelled)="cancel()" />`.
 */
@Component({
  selector: 'club-voucher-form',
  imports: [OfflinePaymentForm],
  template: `
    <club-offline-payment-form
      [form]="form()"
      [amount]="amount()"
      placeholder=" Additional information"
      (cancelled)="cancelled.emit()"
    >
      <section class="card">
        <h2>Instruction</h2>
        {{ instruction() }}
      </section>
    </club-offline-payment-form>
  `,
  styles: ':host { display: contents; }',
})
export class VoucherForm {
  /** Create it with `injectVoucherForm`. */
  readonly form = input.required<Form<{ message: string }>>();
  readonly amount = input.required<Amount>();
  readonly cancelled = output();

  private readonly parties = inject(PaymentParties);
  /**
   * `||` rather than `??`, so an empty instruction also gets the default text, as does a missing
   * parent club.
   */
  protected readonly instruction = computed(
    () =>
      this.parties.club().parentClub?.ChildcareVoucherInstruction ||
      'Please pay using the information given by your coach and update in the App.',
  );
}

/** After the member has confirmed the payment, `record` gets the message for the club. */
export function injectVoucherForm(
  amount: () => string,
  record: (message: string) => Promise<SubmitResult>,
): Form<{ message: string }> {
  // Both services are injected here and not in `send`, which runs later, outside the injection
  // context. So call this function from a field initialiser or a constructor.
  const overlays = inject(Overlays);
  const paymentMessage = injectPaymentMessage();
  return injectForm({
    initialValues: () => ({ message: '' }),
    send: async ({ message }) => {
      const question = 'Please pay using the information given by your coach and update the App.';
      // Without a confirmation, `record` is never called.
      if (!(await haveYouPaid(overlays, question))) return stopped;
      // `amount` is called at submit time, so the summary has the total of that moment.
      const summary = paymentMessage('Childcare', amount());
      // Empty parts are dropped, so without a message the text is the summary alone, with no line
      // break after it.
      return record([summary, message].filter(Boolean).join('\n'));
    },
  });
}
