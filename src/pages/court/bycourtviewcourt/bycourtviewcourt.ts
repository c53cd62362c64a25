/*
 * Places the court grid under a header without a menu and passes the stack that the page was
 * opened with on to the grid.
 */
import { Component, input } from '@angular/core';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { CourtGrid } from '../../../widgets/court-grid/court-grid.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The grid of courts as a page of its own. */
@Component({
  selector: 'club-bycourtviewcourt',
  imports: [CourtGrid, PageHeader],
  template: `
    <club-page-header heading="Courts" [menu]="false" />
    <club-court-grid [stack]="rootNavCtrl()" />
  `,
})
export class ByCourtViewCourt {
  /**
   * Can be undefined, and the grid then gets undefined too.
   */
  readonly rootNavCtrl = input<PageStack>();
}
