import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MenuGrid } from '../../../widgets/menu-grid/menu-grid.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The third level of the club's menu: what the club asks for what. */
@Component({
  selector: 'club-fees',
  imports: [MenuGrid, PageFooter, PageHeader],
  template: `
    <club-page-header heading="Fees" />
    <main>
      <club-menu-grid [level]="3" />
    </main>
    <club-page-footer page="Fees" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Fees {}
