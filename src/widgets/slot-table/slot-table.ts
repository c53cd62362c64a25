import { Component, computed, inject, input, output, signal } from '@angular/core';
import { SlotHolds } from '../../club/court/slots/slot-holds.ts';
import { RestaurantTable } from '../restaurant-table/restaurant-table.ts';
import type { ShownSlot, SlotCell, SlotHeader, SlotRow } from './slot-cells.ts';

/** How many rows and columns each key moves the focus. */
const steps: Readonly<Record<string, readonly [number, number]>> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

/**
 * Courts or days side by side, with their slots below them. `slotRows` creates the rows. The
 * headers and the times stay in place while the rest scrolls. The page's `SlotHolds` knows which
 * slots are held. The Tab key stops at only one slot, and the arrow keys move the focus from there.
 */
@Component({
  selector: 'club-slot-table',
  imports: [RestaurantTable],
  templateUrl: './slot-table.html',
  styleUrl: './slot-table.css',
})
export class SlotTable<Slot extends ShownSlot> {
  readonly headers = input.required<readonly SlotHeader[]>();
  readonly rows = input.required<readonly SlotRow<Slot>[]>();
  readonly tapped = output<SlotCell<Slot>>();

  protected readonly holds = inject(SlotHolds);
  /** Whether the rows have common times. Otherwise, each slot shows its own. */
  protected readonly hasTimes = computed(() => this.rows()[0]?.start !== undefined);

  /** The slot that last had the focus, as a key from `cellKey`. */
  protected readonly lastFocused = signal<string | undefined>(undefined);
  protected readonly tabStop = computed(() => {
    const slots = this.rows().flatMap(({ cells }) => cells.filter((cell) => isSlot(cell)));
    const stop =
      slots.find((slot) => cellKey(slot) === this.lastFocused()) ??
      slots.find(({ state }) => state === 'free') ??
      slots[0];
    return stop && cellKey(stop);
  });
  /** With these keys, a slot keeps its button and the focus when past slots disappear. */
  protected readonly rowKey = rowKey;
  protected readonly cellKey = cellKey;

  protected moveFocus(event: KeyboardEvent, table: HTMLTableElement): void {
    const step = steps[event.key];
    const cell = (event.target as Element).closest('td');
    if (!step || !cell) return;
    let line = (cell.parentElement as HTMLTableRowElement).rowIndex;
    let column = cell.cellIndex;
    let next: HTMLTableCellElement | undefined;
    do {
      line += step[0];
      column += step[1];
      next = table.rows[line]?.cells[column];
    } while (next && !next.querySelector('button'));
    if (!next) return;
    event.preventDefault();
    const slot = next.querySelector('button')!;
    slot.focus();
    // Browsers can leave a slot with the focus partly behind the headers or the times.
    slot.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }
}

function isSlot<Slot extends ShownSlot>(cell: SlotRow<Slot>['cells'][number]) {
  return typeof cell === 'object';
}

/** Undefined for a cell without a slot. */
function cellKey(cell: SlotRow['cells'][number]): string | undefined {
  return isSlot(cell) ? `${cell.court.$key} ${cell.day} ${cell.start}` : undefined;
}

/** Undefined for a row without slots. */
function rowKey({ start, cells }: SlotRow): string | undefined {
  return start || cells.map(cellKey).find(Boolean);
}
