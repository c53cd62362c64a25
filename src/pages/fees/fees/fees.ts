import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MenuGrid } from '../../../widgets/menu-grid/menu-grid.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The third level of the club's menu, which leads to the fees. */
@Component({
  selector: 'club-fees',
  imports: [MenuGrid, PageHeader, ShortcutBar],
  template: `
    <club-page-header heading="Fees" />
    <main>
      <club-menu-grid [level]="3" />
    </main>
    <club-shortcut-bar page="Fees" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Fees {}
