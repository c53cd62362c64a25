/*
 * Turns an amount into text through `ClubCurrency` and shows nothing else.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { AnyAmount } from '../../club/money/money.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';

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
})
export class Amount {
  readonly of = input.required<AnyAmount>();

  private readonly currency = inject(ClubCurrency);
  /**
   * Signals that `format` reads count as dependencies too, so the text is worked out again when
   * one of them changes, not just when `of` does.
   */
  protected readonly text = computed(() => this.currency.format(this.of()));
}
