import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { PersonKeys } from '../../club/member/person-record.ts';
import type { BellMode } from '../../club/notice/unread-notices.ts';
import { CLOSE_OVERLAY, Navigation } from '../../services/navigation/navigation.ts';
import { Bell } from '../bell/bell.ts';
import { Icon } from '../icon/icon.ts';

/**
 * The bar at the top of a page: the way back, the title, and the bell and the menu at the right.
 * Where the page lies in a modal, the way back closes it. A tab's first page shows none of it, since
 * the tabs have their own.
 * Further buttons, of the class `icon-button`, are its content and stand before the bell.
 */
@Component({
  selector: 'club-page-header',
  imports: [Bell, Icon],
  templateUrl: './page-header.html',
  styleUrl: './page-header.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PageHeader {
  /** The page's title; without one the club's logo stands there. */
  readonly heading = input<string>();
  /** How the bell counts; without it there is no bell. */
  readonly bell = input<BellMode>();
  /** Whose notices the bell counts, when not the signed-in member's. */
  readonly bellFor = input<PersonKeys>();
  /** Whether the menu opens from here. */
  readonly menu = input(true);
  /** Whether a way back is offered. The page that holds the tabs has none. */
  readonly back = input(true);

  protected readonly closeOverlay = inject(CLOSE_OVERLAY, { optional: true });
  private readonly navigation = inject(Navigation);

  /** A page that the app was opened for has none below it, and leads to the start. */
  protected readonly leadsHome = this.navigation.isFirst;
  protected readonly isBelowTabs = !this.closeOverlay && this.leadsHome && this.navigation.isInTab;

  protected goBack(): void {
    void this.navigation.pop();
  }

  protected goHome(): void {
    void this.navigation.reset();
  }

  protected presentPopover(tap: Event): void {
    void this.navigation.openPopover('PopoverPage', tap);
  }
}
