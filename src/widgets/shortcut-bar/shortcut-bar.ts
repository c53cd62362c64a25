/*
 * Renders four shortcut buttons if the shared settings have tabs turned off. A click goes to
 * `open`, which compares the target with the current page and then either pushes it or makes it
 * the new root.
 */
import { Component, inject, input } from '@angular/core';
import { Navigation } from '../../services/navigation/navigation.ts';
import type { PageName } from '../../services/navigation/pages.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { Icon } from '../icon/icon.ts';

/** The shortcuts that replace the stack's pages. All others open above them. */
const replacing: Partial<Record<PageName, readonly PageName[]>> = {
  SessionQuery: ['dashboard', 'CoachList'],
  HolidayCampQuery: ['dashboard', 'CoachList'],
};

/**
 * Shortcuts in the footer: `<club-shortcut-bar page="Attendance" />`. They only show in the layout
 * without tabs, which no club uses any more.
 */
@Component({
  selector: 'club-shortcut-bar',
  imports: [Icon],
  template: `
    @if (isShowFooter) {
      <nav class="footer" aria-label="Shortcuts">
        @for (shortcut of shortcuts; track shortcut.page) {
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="shortcut.name"
            (click)="open(shortcut.page)"
          >
            <club-icon [name]="shortcut.icon" />
          </button>
        }
      </nav>
    }
  `,
  styles: `
    nav {
      justify-content: space-around;
    }
  `,
})
export class ShortcutBar {
  /** The current page. */
  readonly page = input.required<PageName>();

  private readonly navigation = inject(Navigation);
  /**
   * Read once during construction, so a later change of the setting doesn't show or hide a bar
   * that already exists.
   */
  protected readonly isShowFooter = !inject(SharedServices).getScrollableTabView();
  /**
   * `as const` keeps each `page` a literal type, which the template needs to pass it to `open` as
   * a `PageName`.
   */
  protected readonly shortcuts = [
    { page: 'dashboard', name: 'Home', icon: 'home' },
    { page: 'SessionList', name: 'Sessions', icon: 'calendar' },
    { page: 'CoachList', name: 'Coaches', icon: 'person' },
    { page: 'DashboardMenu', name: 'Menu', icon: 'apps' },
  ] as const;

  protected open(page: PageName): void {
    // Otherwise, a tap on the current page's own shortcut would open that page a second time.
    if (page === this.page()) return;
    // The menu always becomes the root. Other targets do so only if listed for the current page:
    // from "SessionQuery", "CoachList" replaces the stack but "SessionList" is pushed. A page
    // without an entry, such as "Attendance", gives undefined, so its targets are pushed.
    const replaces = page === 'DashboardMenu' || replacing[this.page()]?.includes(page);
    void (replaces ? this.navigation.setRoot(page) : this.navigation.push(page));
  }
}
