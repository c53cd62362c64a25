import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
} from '@angular/core';
import Big from 'big.js';
import {
  type Amount as RecordedAmount,
  type AnyAmount,
  moneyText,
  normalisedAmount,
} from '../../club/money/money.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';
import { asText } from '../../services/cloud/parse-record.ts';

/**
 * An amount in the club's currency, such as "£1,234.50":
 * `<club-amount [of]="session.SessionFee" />`.
 */
@Component({
  selector: 'club-amount',
  template: `{{ text() }}`,
  styles: `
    :host {
      overflow-wrap: break-word; /* only between words */
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Amount {
  /** Calculated amounts are shown in whole pence. */
  readonly of = input.required<RecordedAmount, AnyAmount>({
    transform: (amount) => (amount instanceof Big ? moneyText(amount) : amount),
  });
  /** Keeps the number of decimals from the record. */
  readonly asStored = input(false, { transform: booleanAttribute });

  private readonly currency = inject(ClubCurrency).current;
  protected readonly text = computed(() => {
    // Text such as "Free" stays as it is.
    const money = this.asStored() ? undefined : moneyText(this.of());
    const amount = money?.replace(/\B(?=(\d{3})+\.)/g, ',') ?? normalisedAmount(asText(this.of()));
    return amount === '' ? '' : `${this.currency()?.CurrencySymbol ?? ''}${amount}`;
  });
}
