import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  Directive,
  inject,
  input,
  inputBinding,
  TemplateRef,
  ViewContainerRef,
} from '@angular/core';
import { NearScreen } from './near-screen.ts';

interface SomeRows<Row> {
  readonly $implicit: readonly Row[];
}

/**
 * Keeps a list of a thousand rows quick: it draws some rows at a time, and only those near the
 * screen. The others have their room by the height of a row, in pixels:
 *
 *     <ul *clubLongList="let some of sessions(); rowHeight: 108">
 *       @for (session of some; track session.Key) { … }
 *     </ul>
 */
@Directive({ selector: '[clubLongList]' })
export class LongList<Row> {
  readonly clubLongListOf = input.required<readonly Row[]>();
  readonly clubLongListRowHeight = input.required<number>();
  /** How many rows are drawn together: as many as fill lines of two and of three columns. */
  readonly clubLongListAtOnce = input(18);

  constructor() {
    const template = inject<TemplateRef<SomeRows<Row>>>(TemplateRef);
    inject(ViewContainerRef).createComponent(RowGroups<Row>, {
      bindings: [
        inputBinding('rows', this.clubLongListOf),
        inputBinding('rowHeight', this.clubLongListRowHeight),
        inputBinding('atOnce', this.clubLongListAtOnce),
        inputBinding('template', () => template),
      ],
    });
  }

  /** By this the compiler knows the rows that the template gets. */
  static ngTemplateContextGuard<Row>(list: LongList<Row>, given: unknown): given is SomeRows<Row>;
  static ngTemplateContextGuard(): boolean {
    return true;
  }
}

@Component({
  selector: 'club-row-groups',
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
          <ng-container *ngTemplateOutlet="template(); context: { $implicit: group }" />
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
class RowGroups<Row> {
  readonly rows = input.required<readonly Row[]>();
  readonly rowHeight = input.required<number>();
  readonly atOnce = input.required<number>();
  readonly template = input.required<TemplateRef<SomeRows<Row>>>();

  protected readonly groups = computed(() => {
    const [rows, size] = [this.rows(), this.atOnce()];
    const count = Math.ceil(rows.length / size);
    return Array.from({ length: count }, (_, place) =>
      rows.slice(place * size, (place + 1) * size),
    );
  });
}
