import { Component, computed, inject, input } from '@angular/core';
import { ClubMenu } from '../../club/menu/club-menu.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { MenuIcon } from '../menu-icon/menu-icon.ts';

/**
 * Shows one level of the club's menu as tiles that open pages. Its content shows if there are none.
 */
@Component({
  selector: 'club-menu-grid',
  imports: [ListStatus, MenuIcon],
  template: `
    @for (entry of entries(); track entry) {
      <button type="button" class="card" (click)="navigation.pushNamed(entry.Component)">
        <span class="icon">
          @if (entry.Icon) {
            <club-menu-icon [name]="entry.Icon" />
          }
          @if (unread() && entry.Component === 'NotificationDetails') {
            <span class="badge">{{ unread() }}</span>
          }
        </span>
        {{ entry.Title }}
      </button>
    } @empty {
      <club-list-status heading="Nothing here yet" icon="note">
        <ng-content>The club hasn't added any pages to this menu.</ng-content>
      </club-list-status>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 8.5rem), 1fr));
      gap: var(--gap);
    }

    .card {
      display: grid;
      gap: 10px;
      place-items: center;
      align-content: center;
      margin: 0;
      padding: 22px 10px;
      font-weight: 600;
      text-align: center;
    }

    .icon {
      position: relative;
      color: var(--action);
    }

    .icon:empty {
      display: none;
    }

    club-menu-icon {
      width: 2rem;
    }

    .badge {
      top: -6px;
      inset-inline-start: 1.25rem;
    }
  `,
})
export class MenuGrid {
  readonly level = input.required<1 | 2 | 3>();
  /** The number of unread notifications, shown on the tile for the inbox. */
  readonly unread = input(0);

  private readonly menu = inject(ClubMenu).entries;
  protected readonly navigation = inject(Navigation);
  protected readonly entries = computed(() =>
    this.menu().filter(({ Level }) => Number(Level) === this.level()),
  );
}
