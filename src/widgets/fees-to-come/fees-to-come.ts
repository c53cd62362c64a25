/*
 * Combines a page header, a fixed message and a page footer, and loads nothing itself. The heading
 * goes to the header and the page name to the footer. With `display: contents` the host has no
 * box, so its parts take part in the surrounding layout as if they were direct children.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { PageName } from '../../services/navigation/pages.ts';
import { EmptyList } from '../empty-list/empty-list.ts';
import { PageFooter } from '../page-footer/page-footer.ts';
import { PageHeader } from '../page-header/page-header.ts';

/** A whole page for fees that clubs name in their menus, but can't enter yet. */
@Component({
  selector: 'club-fees-to-come',
  imports: [EmptyList, PageFooter, PageHeader],
  template: `
    <club-page-header [heading]="heading()" bell="live" />
    <main>
      <club-empty-list heading="Nothing here yet" icon="cash">
        Please ask the club for its fees.
      </club-empty-list>
    </main>
    <club-page-footer [page]="page()" />
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FeesToCome {
  readonly heading = input.required<string>();
  readonly page = input.required<PageName>();
}
