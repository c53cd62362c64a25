import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
} from '@angular/core';
import {
  moneyText,
  normalisedAmount,
  type Amount as RecordedAmount,
} from '../../club/money/money.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';
import { asText } from '../../services/cloud/parse-record.ts';

/**
 * An amount in the club's currency, "£1,234.50": `<club-amount [of]="session.SessionFee" />`. Without
 * an amount it shows nothing.
 */
@Component({
  selector: 'club-amount',
  template: `{{ text() }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Amount {
  readonly of = input.required<RecordedAmount>();
  /** Leaves the number of decimals as the record has it. */
  readonly asStored = input(false, { transform: booleanAttribute });

  private readonly currency = inject(ClubCurrency).current;
  protected readonly text = computed(() => {
    // Something that is no number shows as the club has written it.
    const money = this.asStored() ? undefined : moneyText(this.of());
    const amount = money?.replace(/\B(?=(\d{3})+\.)/g, ',') ?? normalisedAmount(asText(this.of()));
    return amount === '' ? '' : `${this.currency()?.CurrencySymbol ?? ''}${amount}`;
  });
}
