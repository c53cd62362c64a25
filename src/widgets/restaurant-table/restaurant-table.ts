/*
 * Shows a table's name with a drawing and its number of seats. A single size, worked out from the
 * seats or else taken from the fallback, chooses both the drawing and the colour of the number.
 */
import { Component, computed, input } from '@angular/core';
import type { Court } from '../../club/court/court-record.ts';
import { tableSize, type TableSize } from '../../club/court/restaurant/table-size.ts';

/** A table of the restaurant: its picture, its name and its seats. */
@Component({
  selector: 'club-restaurant-table',
  template: `
    @if (size(); as size) {
      <img width="64" height="48" [src]="pictures[size]" alt="" />
    }
    <b>{{ table().CourtName }}</b>
    @if (table().Capcity) {
      <span>
        for
        <b [class]="size()">{{ table().Capcity }}</b>
      </span>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 2px;
      justify-items: center;
      color: var(--ink-soft);
      font-size: 0.75rem;
      font-weight: 400;
      text-align: center;
      overflow-wrap: anywhere;
    }

    img {
      width: min(64px, 100%);
      height: auto;
      margin-bottom: 4px;
    }

    b {
      color: var(--ink);
      font-size: 0.8125rem;
      font-weight: 600;
    }

    .small {
      color: #c3362b;
    }

    .middle {
      color: var(--action);
    }

    .large {
      color: var(--paid);
    }
  `,
})
export class RestaurantTable {
  readonly table = input.required<Pick<Court, 'CourtName' | 'Capcity'>>();
  /** The drawing to use if there is none for this number of seats. */
  readonly fallbackSize = input<TableSize>();

  /**
   * The type demands a drawing for each size. The keys are also the class names in the styles,
   * which the compiler doesn't check, so a new size needs a rule there too.
   */
  protected readonly pictures: Readonly<Record<TableSize, string>> = {
    small: 'assets/imgs/Table-red.svg',
    middle: 'assets/imgs/Table_blue.svg',
    large: 'assets/imgs/Table-green.svg',
  };
  /**
   * Undefined if there is no fallback either, and then no drawing appears. A table without a
   * number of seats can still have a drawing through the fallback, but the "for …" text is left
   * out.
   */
  protected readonly size = computed(() => tableSize(this.table().Capcity) ?? this.fallbackSize());
}
