import { ChangeDetectionStrategy, Component, inject, input, model, output } from '@angular/core';
import type { Amount } from '../../club/money/money.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { Select } from '../select/select.ts';
import { OfflineForm } from './offline-form.ts';

/** Whom the member gives cash to, and a message about it. Emits once all is there and confirmed. */
@Component({
  selector: 'club-cash-form',
  imports: [OfflineForm, Select],
  template: `
    <club-offline-form
      [amount]="amount()"
      [(message)]="message"
      [isSubmitting]="isSubmitting()"
      (cancelled)="cancelled.emit()"
      (submitted)="submit()"
    >
      <club-select label="Handed over to" [options]="receivers" [(value)]="payTo" />
    </club-offline-form>
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CashForm {
  readonly amount = input.required<Amount>();
  readonly message = model('');
  readonly payTo = model('');
  readonly isSubmitting = input(false);
  readonly submitted = output();
  readonly cancelled = output();

  private readonly overlays = inject(Overlays);
  protected readonly receivers = [{ value: 'Coach', label: 'Coach' }];

  protected async submit(): Promise<void> {
    const isSure = await this.overlays.confirm('Cash Pay', 'Are you sure you want to submit?');
    if (!isSure) return;
    const fault = this.fault();
    if (fault) this.overlays.toast(fault, { kind: 'error', duration: 3000 });
    else this.submitted.emit();
  }

  private fault(): string | undefined {
    if (!this.message()) return 'Please fill the comment field';
    return this.payTo() ? undefined : 'Please select handed over to';
  }
}
