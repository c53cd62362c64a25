import { booleanAttribute, Component, inject, input } from '@angular/core';
import type { PersonKeys } from '../../club/member/person-record.ts';
import type { UnreadCountMode } from '../../club/notification/unread-notifications.ts';
import { BackSteps } from '../../services/navigation/back-steps.ts';
import { CLOSE_OVERLAY, injectGoBack, Navigation } from '../../services/navigation/navigation.ts';
import { ignoreDoubleTap } from '../../services/taps/double-tap.ts';
import { Bell } from '../bell/bell.ts';
import { Icon } from '../icon/icon.ts';

/**
 * The bar at the top of a page: the back button, the club's logo, the heading, the bell and the
 * menu. In a modal, the back button closes it. The first page of a tab has no header, because the
 * tab bar has one. The component's content goes before the bell. Use buttons with the class
 * `icon-button`.
 */
@Component({
  selector: 'club-page-header',
  imports: [Bell, Icon],
  templateUrl: './page-header.html',
  styleUrl: './page-header.css',
})
export class PageHeader {
  /** What members call the page. */
  readonly heading = input.required<string>();
  /** How the bell counts. Without this, there is no bell. */
  readonly bell = input<UnreadCountMode>();
  readonly bellWithEvents = input(false, { transform: booleanAttribute });
  readonly bellShowsZero = input(false, { transform: booleanAttribute });
  /** Whose notifications the bell counts. The default is the signed-in member. */
  readonly bellFor = input<PersonKeys>();
  /** Set this to false while something on the page has a back button of its own. */
  readonly back = input(true);
  readonly menu = input(true);
  /** For the tab bar. Shows the whole logo in place of the heading, and no back button. */
  readonly ofTabs = input(false, { transform: booleanAttribute });

  private readonly navigation = inject(Navigation);
  private readonly backSteps = inject(BackSteps);
  private readonly leavePage = injectGoBack();
  private readonly isFirst = this.navigation.isFirst;

  /** If the app was opened with this page, there is no page to go back to. */
  protected readonly leadsHome = !inject(CLOSE_OVERLAY, { optional: true }) && this.isFirst;
  protected readonly isBelowTabs = this.leadsHome && this.navigation.isInTab;

  /** Like the phone's back button. But a modal closes, and "Home" leads home. */
  protected goBack(): void {
    const step = this.isFirst ? undefined : this.backSteps.next();
    if (!step) return void this.leavePage();
    step();
    ignoreDoubleTap(); // the second half would leave the page
  }

  protected presentPopover(tap: Event): void {
    void this.navigation.openPopover('PopoverPage', 'Menu', tap);
  }
}
