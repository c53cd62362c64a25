import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

/** In place of a list without entries: what is missing and, as its content, what to do about it. */
@Component({
  selector: 'club-empty-list',
  imports: [Icon],
  template: `
    <club-icon [name]="icon()" />
    <b>{{ heading() }}</b>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      padding: 56px 24px;
      color: var(--ink-soft);
      text-align: center;
    }

    club-icon {
      width: 64px;
      margin-bottom: 14px;
      color: var(--edge);
      stroke-width: 1.2;
    }

    b {
      display: block;
      margin-bottom: 6px;
      color: var(--ink);
      font: var(--heading);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmptyList {
  readonly heading = input.required<string>();
  readonly icon = input<IconName>('calendar');
}
