import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
} from '@angular/core';
import { moneyText, type Amount as RecordedAmount } from '../../club/money/money.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';

/** An amount in the club's currency, "£12.50": `<club-amount [of]="session.SessionFee" />`. */
@Component({
  selector: 'club-amount',
  template: `{{ currency()?.CurrencySymbol }}{{ text() }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Amount {
  readonly of = input.required<RecordedAmount>();
  /** Leaves the number of decimals as the record has it. */
  readonly asStored = input(false, { transform: booleanAttribute });

  protected readonly currency = inject(ClubCurrency).current;
  /** Something that is no number shows as the club has written it. */
  protected readonly text = computed(
    () => (this.asStored() ? undefined : moneyText(this.of())) ?? this.of(),
  );
}
