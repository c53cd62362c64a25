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
import { NearScreen } from './near-screen.ts';

interface GivenRows<Row> {
  readonly $implicit: readonly Row[];
}

/** How `<club-long-list>` draws some of the rows. */
@Directive({ selector: '[clubSomeRows]' })
export class SomeRows<Row> {
  readonly clubSomeRowsOf = input.required<readonly Row[]>();
  readonly template = inject<TemplateRef<GivenRows<Row>>>(TemplateRef);

  /** By this the compiler knows the rows that the template gets. */
  static ngTemplateContextGuard<Row>(rows: SomeRows<Row>, given: unknown): given is GivenRows<Row>;
  static ngTemplateContextGuard(): boolean {
    return true;
  }
}

/**
 * Keeps a list of a thousand rows quick: it draws some rows at a time, and only those near the
 * screen. The others have their room by the height of a row, in pixels:
 *
 *     <club-long-list [rowHeight]="108">
 *       <ul *clubSomeRows="let some of sessions()">
 *         @for (session of some; track session.Key) { … }
 *       </ul>
 *     </club-long-list>
 */
@Component({
  selector: 'club-long-list',
  imports: [NearScreen, NgTemplateOutlet],
  template: `
    @for (group of groups(); track $index) {
      <div
        #near="clubNearScreen"
        clubNearScreen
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
export class LongList {
  readonly rowHeight = input.required<number>();
  /** How many rows are drawn together: as many as fill lines of two and of three columns. */
  readonly atOnce = input(18);

  protected readonly some = contentChild.required<SomeRows<unknown>>(SomeRows);
  protected readonly groups = computed(() => {
    const [rows, size] = [this.some().clubSomeRowsOf(), this.atOnce()];
    const count = Math.ceil(rows.length / size);
    return Array.from({ length: count }, (_, place) =>
      rows.slice(place * size, (place + 1) * size),
    );
  });
}
