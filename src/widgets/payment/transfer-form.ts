import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  output,
} from '@angular/core';
import type { Amount } from '../../club/money/money.ts';
import type { ActivityKeys } from '../../club/payment/method/payment-setup.ts';
import { type Form, injectForm, type SubmitResult } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { BankAccount } from './bank-account.ts';
import { OfflinePaymentForm } from './offline-payment-form.ts';

/** The club's account, and a message about the transfer: `<club-transfer-form [form]="form" … />`. */
@Component({
  selector: 'club-transfer-form',
  imports: [BankAccount, OfflinePaymentForm],
  template: `
    <club-offline-payment-form
      [form]="form()"
      [amount]="amount()"
      [asStored]="asStored()"
      (cancelled)="cancelled.emit()"
    >
      <club-bank-account [activity]="activity()" />
      @if (asksToPayFirst()) {
        <p note class="muted">Please <b>Submit</b> after you have paid via online banking</p>
      }
    </club-offline-payment-form>
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TransferForm {
  readonly form = input.required<Form<{ message: string }>>();
  readonly amount = input.required<Amount>();
  /** Leaves the number of decimals as it is. */
  readonly asStored = input(false, { transform: booleanAttribute });
  readonly activity = input.required<ActivityKeys | undefined>();
  readonly asksToPayFirst = input(false, { transform: booleanAttribute });
  readonly cancelled = output();
}

/** Notes the transfer once the member is sure. */
export function injectTransferForm(
  question: string,
  note: (message: string) => Promise<unknown>,
): Form<{ message: string }> {
  const overlays = inject(Overlays);
  return injectForm({
    initialValues: () => ({ message: '' }),
    send: async ({ message }): Promise<SubmitResult<'message'>> => {
      if (!(await overlays.confirm('BACS Pay', question))) return false;
      await note(message);
    },
  });
}
