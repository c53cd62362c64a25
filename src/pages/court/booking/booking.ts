import { Component, inject, input } from '@angular/core';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { CourtGrid } from '../../../widgets/court-grid/court-grid.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The grid of courts, with a button for the booking history. */
@Component({
  selector: 'club-booking',
  imports: [CourtGrid, Icon, PageHeader],
  template: `
    <club-page-header heading="Courts" [menu]="false" />
    <club-court-grid [stack]="rootNavCtrl()">
      <button
        type="button"
        class="icon-button round"
        aria-label="Booking History"
        (click)="goToHistory()"
      >
        <club-icon name="history" />
      </button>
    </club-court-grid>
  `,
})
export class BookingPage {
  /** The stack that contains the tab bar. Undefined if a menu has opened the page. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly navigation = inject(Navigation);

  protected goToHistory(): void {
    void (this.rootNavCtrl() ?? this.navigation).push('ViewcourthistoryPage');
  }
}
