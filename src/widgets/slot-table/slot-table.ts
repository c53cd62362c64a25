import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { Court } from '../../club/court/court-record.ts';
import { SlotHolds } from '../../club/court/slot-holds.ts';
import type { Listed } from '../../services/cloud/database-door.ts';
import type { SlotCell, SlotLine } from './slot-cells.ts';

/**
 * Courts side by side with their slots below them, made by `slotLines`. The names of the courts and
 * the times stay in place while the rest scrolls. What is held is known from the page's `SlotHolds`.
 */
@Component({
  selector: 'club-slot-table',
  templateUrl: './slot-table.html',
  styleUrl: './slot-table.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SlotTable {
  readonly courts = input.required<readonly Listed<Court>[]>();
  readonly lines = input.required<readonly SlotLine[]>();
  readonly tapped = output<SlotCell>();

  protected readonly holds = inject(SlotHolds);
  /** Otherwise each slot shows its own. */
  protected readonly hasTimes = computed(() => this.lines()[0]?.start !== undefined);
}
