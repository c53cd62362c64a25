/*
 * Combines a page header, a fixed message and a shortcut bar, and loads nothing itself. Its two
 * inputs are only passed on, the heading to the header and the page to the bar. With `display:
 * contents` the host has no box, so the parts take part directly in the layout around it.
 */
import { Component, input } from '@angular/core';
import type { PageName } from '../../services/navigation/pages.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { PageHeader } from '../page-header/page-header.ts';
import { ShortcutBar } from '../shortcut-bar/shortcut-bar.ts';

/** An empty page. Clubs can add these fees to their menus, but can't enter any yet. */
@Component({
  selector: 'club-fees-placeholder',
  imports: [ListStatus, PageHeader, ShortcutBar],
  template: `
    <club-page-header [heading]="heading()" bell="live" />
    <main>
      <club-list-status heading="Nothing here yet" icon="cash">
        Please ask the club about its fees.
      </club-list-status>
    </main>
    <club-shortcut-bar [page]="page()" />
  `,
  styles: ':host { display: contents; }',
})
export class FeesPlaceholder {
  readonly heading = input.required<string>();
  readonly page = input.required<PageName>();
}
