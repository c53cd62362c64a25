import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { FamilyCamp } from '../../../club/holiday-camp/basket/family-camp.ts';
import type { ListedCamp } from '../../../club/holiday-camp/listed-camp.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { BasketButton } from '../../../widgets/basket-button/basket-button.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { CampBooking } from './camp-booking.ts';

/** A holiday camp, for the member to book sessions of it for somebody of the family. */
@Component({
  selector: 'club-holiday-camp-details',
  imports: [BasketButton, CampBooking, EmptyList, PageFooter, PageHeader],
  template: `
    <club-page-header heading="Camp Details" bell="live">
      <club-basket-button [counted]="CartCount()?.length ?? 0" (click)="gotoBasket()" />
    </club-page-header>
    @if (CampDetails(); as camp) {
      <club-camp-booking [opened]="camp" [allCamps]="AllCamps() ?? []" />
    } @else {
      <main>
        <club-empty-list heading="No camp chosen">
          Choose one from the list of holiday camps.
        </club-empty-list>
      </main>
    }
    <club-page-footer page="HolidayCampDetails" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HolidayCampDetails {
  readonly CampDetails = input<ListedCamp>();
  /** All that the club offers. The basket finds the discounts in them. */
  readonly AllCamps = input<readonly ListedCamp[]>();
  /** What waited in the basket when the member chose the camp. */
  readonly CartCount = input<readonly FamilyCamp[]>();

  private readonly navigation = inject(Navigation);

  protected gotoBasket(): void {
    const AllCamp = this.AllCamps() ?? [];
    void this.navigation.push('HolidayCampBasketDashboard', { AllCamp, View: 2 });
  }
}
