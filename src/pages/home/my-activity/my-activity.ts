import { Component } from '@angular/core';
import { MenuGrid } from '../../../widgets/menu-grid/menu-grid.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The second level of the club's menu. */
@Component({
  selector: 'club-my-activity',
  imports: [MenuGrid, PageHeader, ShortcutBar],
  template: `
    <club-page-header heading="My Activity" />
    <main>
      <club-menu-grid [level]="2" />
    </main>
    <club-shortcut-bar page="MyActivity" />
  `,
})
export class MyActivity {}
