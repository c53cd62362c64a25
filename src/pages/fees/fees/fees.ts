import { Component } from '@angular/core';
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
      <club-menu-grid [level]="3">
        The club hasn't added any price lists to this menu. Please ask at reception.
      </club-menu-grid>
    </main>
    <club-shortcut-bar page="Fees" />
  `,
})
export class Fees {}
