import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { PersonKeys } from '../../club/member/person-record.ts';
import type { NoticeCount } from '../../club/notification/unread-notifications.ts';
import { CLOSE_OVERLAY, injectGoBack, Navigation } from '../../services/navigation/navigation.ts';
import { Bell } from '../bell/bell.ts';
import { Icon } from '../icon/icon.ts';

/**
 * The bar at the top of a page: the way back, the club's logo, the page's name, and the bell and
 * the menu at the right. Where the page lies in a modal, the way back closes it. A tab's first page
 * shows none of it, since the tabs have their own.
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
  /** What members call the page. */
  readonly heading = input.required<string>();
  /** How the bell counts; without it there is no bell. */
  readonly bell = input<NoticeCount>();
  readonly bellWithEvents = input(false, { transform: booleanAttribute });
  readonly bellShowsZero = input(false, { transform: booleanAttribute });
  /** Whose notices the bell counts, when not the signed-in member's. */
  readonly bellFor = input<PersonKeys>();
  /** Whether there is a way back; not while something on the page has one of its own. */
  readonly back = input(true);
  /** Whether the menu opens from here. */
  readonly menu = input(true);
  /** Over the tabs, whose titles name the page to the eye, it has the whole logo and no way back. */
  readonly ofTabs = input(false, { transform: booleanAttribute });

  private readonly navigation = inject(Navigation);
  protected readonly goBack = injectGoBack();

  /** A page that the app was opened for has none below it, and leads to the start. */
  protected readonly leadsHome =
    !inject(CLOSE_OVERLAY, { optional: true }) && this.navigation.isFirst;
  protected readonly isBelowTabs = this.leadsHome && this.navigation.isInTab;

  protected presentPopover(tap: Event): void {
    void this.navigation.openPopover('PopoverPage', tap);
  }
}
