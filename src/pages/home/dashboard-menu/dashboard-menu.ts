/*
 * Shows the first level of the club's menu to a signed-in member, with a live number of unread
 * notifications.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { UnreadNotifications } from '../../../club/notification/unread-notifications.ts';
import { MenuGrid } from '../../../widgets/menu-grid/menu-grid.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The first level of the club's menu. */
@Component({
  selector: 'club-dashboard-menu',
  imports: [MenuGrid, PageHeader],
  template: `
    <club-page-header heading="Menu" bell="never" />
    <main>
      @if (member) {
        <club-menu-grid [level]="1" [unread]="notificationList()" />
      }
    </main>
  `,
})
export class DashboardMenu {
  /**
   * Taken once, when the component is created. Without a member the template leaves out the grid.
   */
  protected readonly member = inject(SignedInMember).person();
  /**
   * Stays 0 without a member, as EMPTY completes without a value.
   */
  protected readonly notificationList = toSignal(
    this.member ? inject(UnreadNotifications).count(this.member, 'live') : EMPTY,
    { initialValue: 0 },
  );
}
