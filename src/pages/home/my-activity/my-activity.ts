import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MenuGrid } from '../../../widgets/menu-grid/menu-grid.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The second level of the club's menu. */
@Component({
  selector: 'club-my-activity',
  imports: [MenuGrid, PageFooter, PageHeader],
  template: `
    <club-page-header heading="My Activity" />
    <main>
      <club-menu-grid [level]="2" />
    </main>
    <club-page-footer page="MyActivity" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MyActivity {}
