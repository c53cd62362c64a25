import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  Directive,
  inject,
  input,
  TemplateRef,
} from '@angular/core';
import { LazyRows } from './lazy-rows.ts';

interface GivenRows<Row> {
  readonly $implicit: readonly Row[];
}

/** How `<club-virtual-list>` draws some of the rows. */
@Directive({ selector: '[clubVirtualRows]' })
export class VirtualRows<Row> {
  readonly clubVirtualRowsOf = input.required<readonly Row[]>();
  readonly template = inject<TemplateRef<GivenRows<Row>>>(TemplateRef);

  /** By this the compiler knows the rows that the template gets. */
  static ngTemplateContextGuard<Row>(
    rows: VirtualRows<Row>,
    given: unknown,
  ): given is GivenRows<Row>;
  static ngTemplateContextGuard(): boolean {
    return true;
  }
}

/**
 * Keeps a list of a thousand rows quick: it draws some rows at a time, and only those near the
 * screen. The others have their room by the height of a row, in pixels:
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

    /* The margins of the rows count as room that they take. */
    div {
      display: flow-root;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VirtualList {
  readonly rowHeight = input.required<number>();
  /** How many rows are drawn together: as many as fill lines of two and of three columns. */
  readonly atOnce = input(18);

  protected readonly some = contentChild.required<VirtualRows<unknown>>(VirtualRows);
  protected readonly groups = computed(() => {
    const [rows, size] = [this.some().clubVirtualRowsOf(), this.atOnce()];
    const count = Math.ceil(rows.length / size);
    return Array.from({ length: count }, (_, index) =>
      rows.slice(index * size, (index + 1) * size),
    );
  });
}
