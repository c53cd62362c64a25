import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import type { Amount } from '../../club/money/money.ts';
import { bankDetailLines, ClubBankDetails } from '../../club/payment/method/bank-details.ts';
import type { ActivityKeys } from '../../club/payment/method/payment-setup.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { type Form, injectForm, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { BankAccount } from './bank-account.ts';
import { OfflinePaymentForm } from './offline-payment-form.ts';

/**
 * A form for a bank transfer. Shows the club's account: `<club-transfer-form [form]="form" … />`.
 * Nobody can have paid to an unknown account, so the form can't be submitted then. The content goes
 * above the account.
 */
@Component({
  selector: 'club-transfer-form',
  imports: [BankAccount, OfflinePaymentForm],
  template: `
    <club-offline-payment-form
      [form]="form()"
      [amount]="amount()"
      [canSubmit]="!isAccountMissing() || worksWithoutAccount()"
      (cancelled)="cancelled.emit()"
    >
      <ng-content />
      <club-bank-account [lines]="lines()">
        @if (isAccountMissing()) {
          Ask the club for its account.
        }
      </club-bank-account>
      @if (asksToPayFirst() && !isAccountMissing()) {
        <p note class="muted">Please <b>Submit</b> after you have paid via online banking</p>
      }
    </club-offline-payment-form>
  `,
  styles: ':host { display: contents; }',
})
export class TransferForm {
  readonly form = input.required<Form<{ message: string }>>();
  readonly amount = input.required<Amount>();
  readonly activity = input.required<ActivityKeys | undefined>();
  readonly asksToPayFirst = input(false, { transform: booleanAttribute });
  /** Lets members submit the form if the club has told them its account in another way. */
  readonly worksWithoutAccount = input(false, { transform: booleanAttribute });
  readonly cancelled = output();

  private readonly bankDetails = inject(ClubBankDetails);
  private readonly details = liveRead(() => {
    const activity = this.activity();
    return activity && this.bankDetails.of(activity);
  });
  protected readonly lines = computed(() => bankDetailLines(this.details()));
  protected readonly isAccountMissing = computed(
    () => this.details.state() === 'loaded' && !this.lines().length,
  );
}

/** Calls `record` after the member has confirmed the transfer. */
export function injectTransferForm(
  question: string,
  record: (message: string) => Promise<SubmitResult>,
): Form<{ message: string }> {
  const overlays = inject(Overlays);
  return injectForm({
    initialValues: () => ({ message: '' }),
    send: async ({ message }) => {
      if (!(await overlays.confirm('BACS Pay', question))) return stopped;
      return record(message);
    },
  });
}
