/*
 * Collects a receiver and a message for a cash payment. The page creates the form with
 * `injectCashForm` and hands it to `CashForm`, which binds `payTo` to the select and leaves the
 * message and the buttons to the offline payment form. On sending, control goes from the question
 * through `cashChecks` to the page's own `pay`.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { Amount } from '../../club/money/money.ts';
import { type Check, firstError } from '../../services/forms/checks.ts';
import {
  type Form,
  type FormOptions,
  injectForm,
  stopped,
  type SubmitResult,
} from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { Select } from '../select/select.ts';
import { OfflinePaymentForm } from './offline-payment-form.ts';

/** What the member enters about a cash payment. `payTo` is who received the money. */
export interface CashHandedOver {
  readonly message: string;
  readonly payTo: string;
}

/** A form for a cash payment: `<club-cash-form [form]="form" … />`. */
@Component({
  selector: 'club-cash-form',
  imports: [OfflinePaymentForm, Select],
  template: `
    <club-offline-payment-form [form]="form()" [amount]="amount()" (cancelled)="cancelled.emit()">
      <club-select label="Handed over to" [options]="options()" [field]="form().fields.payTo" />
    </club-offline-payment-form>
  `,
  styles: ':host { display: contents; }',
})
export class CashForm {
  /** Create it with `injectCashForm`. */
  readonly form = input.required<Form<CashHandedOver>>();
  readonly amount = input.required<Amount>();
  readonly receivers = input(['Coach']);
  readonly cancelled = output();

  /**
   * The receiver's name is both value and label, so `payTo` holds the text on the screen, such as
   * "Coach".
   */
  protected readonly options = computed(() =>
    this.receivers().map((receiver) => ({ value: receiver, label: receiver })),
  );
}

export function cashChecks({
  message,
  payTo,
}: CashHandedOver): readonly Check<keyof CashHandedOver>[] {
  return [
    ['message', 'Please fill the comment field', () => message],
    ['payTo', 'Please select who you handed the cash to', () => payTo],
  ];
}

/** Asks for confirmation and checks the fields before it calls `pay`. */
export function injectCashForm(
  initialValues: FormOptions<CashHandedOver>['initialValues'],
  pay: (cash: CashHandedOver) => Promise<SubmitResult>,
  question = 'Are you sure you want to submit?',
): Form<CashHandedOver> {
  // Injected here because `send` runs later, outside the injection context. For the same reason,
  // call this function from a constructor or a field initializer.
  const overlays = inject(Overlays);
  return injectForm<CashHandedOver>({
    initialValues,
    send: async (cash) => {
      const isSure = await overlays.confirm('Cash Pay', question);
      // A refusal ends here, before the checks and before `pay`.
      if (!isSure) return stopped;
      // An error becomes the result, and `pay` isn't called. It runs only if `firstError` gives
      // null or undefined.
      return (await firstError(cashChecks(cash))) ?? pay(cash);
    },
    errorDuration: 3000,
  });
}
