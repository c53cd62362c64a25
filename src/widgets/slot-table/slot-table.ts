import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { SlotHolds } from '../../club/court/slot-holds.ts';
import { TableFace } from '../table-face/table-face.ts';
import type { ShownSlot, SlotCell, SlotHead, SlotLine } from './slot-cells.ts';

/**
 * Courts or days side by side with their slots below them, made by `slotLines`. The heads and the
 * times stay in place while the rest scrolls. What is held is known from the page's `SlotHolds`.
 */
@Component({
  selector: 'club-slot-table',
  imports: [TableFace],
  templateUrl: './slot-table.html',
  styleUrl: './slot-table.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SlotTable<Slot extends ShownSlot> {
  readonly heads = input.required<readonly SlotHead[]>();
  readonly lines = input.required<readonly SlotLine<Slot>[]>();
  readonly tapped = output<SlotCell<Slot>>();

  protected readonly holds = inject(SlotHolds);
  /** Otherwise each slot shows its own. */
  protected readonly hasTimes = computed(() => this.lines()[0]?.start !== undefined);
}
