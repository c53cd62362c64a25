import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  contentChild,
  Directive,
  inject,
  input,
  TemplateRef,
} from '@angular/core';
import { LazyRows } from './lazy-rows.ts';

interface RowsContext<Row> {
  readonly $implicit: readonly Row[];
}

/** The template with which `<club-virtual-list>` draws a group of rows. */
@Directive({ selector: '[clubVirtualRows]' })
export class VirtualRows<Row> {
  readonly clubVirtualRowsOf = input.required<readonly Row[]>();
  readonly template = inject<TemplateRef<RowsContext<Row>>>(TemplateRef);

  /** Tells the compiler the type of the rows in the template. */
  static ngTemplateContextGuard<Row>(
    rows: VirtualRows<Row>,
    context: unknown,
  ): context is RowsContext<Row>;
  static ngTemplateContextGuard(): boolean {
    return true;
  }
}

/**
 * Keeps long lists fast. It draws the rows in groups, and only those near the screen. For the
 * others, it reserves space by the height of a row, in pixels:
 *
 *     <club-virtual-list [rowHeight]="108">
 *       <ul *clubVirtualRows="let some of sessions()">
 *         @for (session of some; track session.Key) { … }
 *       </ul>
 *     </club-virtual-list>
 */
@Component({
  selector: 'club-virtual-list',
  imports: [LazyRows, NgTemplateOutlet],
  template: `
    @for (group of groups(); track $index) {
      <div
        #near="clubLazyRows"
        clubLazyRows
        [isFirst]="$first"
        [expectedHeight]="group.length * rowHeight()"
      >
        @if (near.isDrawn()) {
          <ng-container *ngTemplateOutlet="some().template; context: { $implicit: group }" />
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    /* Includes the margins of the rows in the height. */
    div {
      display: flow-root;
    }
  `,
})
export class VirtualList {
  readonly rowHeight = input.required<number>();
  /** The number of rows in a group. 18 fills complete lines of two and of three columns. */
  readonly groupSize = input(18);

  protected readonly some = contentChild.required<VirtualRows<unknown>>(VirtualRows);
  protected readonly groups = computed(() => {
    const [rows, size] = [this.some().clubVirtualRowsOf(), this.groupSize()];
    const count = Math.ceil(rows.length / size);
    return Array.from({ length: count }, (_, index) =>
      rows.slice(index * size, (index + 1) * size),
    );
  });
}
