import { Component, inject, input } from '@angular/core';
import type { FamilyCampPlace } from '../../../club/holiday-camp/basket/family-camp-place.ts';
import type { ListedCamp } from '../../../club/holiday-camp/listed-camp.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { BasketButton } from '../../../widgets/basket-button/basket-button.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { CampBooking } from './camp-booking.ts';

/** A holiday camp, with a form to book sessions for a family member. */
@Component({
  selector: 'club-holiday-camp-details',
  imports: [BasketButton, CampBooking, ListStatus, PageHeader, ShortcutBar],
  template: `
    <club-page-header heading="Camp Details" bell="live">
      <club-basket-button [initialCount]="CartCount()?.length" (click)="gotoBasket()" />
    </club-page-header>
    @if (CampDetails(); as camp) {
      <club-camp-booking [initialCamp]="camp" [allCamps]="AllCamps() ?? []" />
    } @else {
      <main>
        <club-list-status heading="No camp chosen">
          Choose one from the list of holiday camps.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="HolidayCampDetails" />
  `,
})
export class HolidayCampDetails {
  readonly CampDetails = input<ListedCamp>();
  /** All camps of the club. The basket reads the discounts from them. */
  readonly AllCamps = input<readonly ListedCamp[]>();
  /** The places in the basket when the member chose the camp. */
  readonly CartCount = input<readonly FamilyCampPlace[]>();

  private readonly navigation = inject(Navigation);

  protected gotoBasket(): void {
    const AllCamp = this.AllCamps() ?? [];
    void this.navigation.push('HolidayCampBasketDashboard', { AllCamp, View: 2 });
  }
}
