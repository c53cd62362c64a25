import { Component, computed, inject, input } from '@angular/core';
import { CampRemoval } from '../../../club/holiday-camp/basket/camp-removal.ts';
import { payableTogether } from '../../../club/holiday-camp/basket/checkout-camp.ts';
import {
  type FamilyCampPlace,
  inBasket,
} from '../../../club/holiday-camp/basket/family-camp-place.ts';
import { injectFamilyCamps } from '../../../club/holiday-camp/basket/family-camps.ts';
import { Camps } from '../../../club/holiday-camp/camps.ts';
import type { ListedCamp } from '../../../club/holiday-camp/listed-camp.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The family's unpaid places in holiday camps. */
@Component({
  selector: 'club-holiday-camp-basket-dashboard',
  imports: [Amount, Icon, ListStatus, PageHeader, ShortcutBar],
  providers: [CampRemoval],
  templateUrl: './holiday-camp-basket-dashboard.html',
  styleUrl: './holiday-camp-basket-dashboard.css',
})
export class HolidayCampBasketDashboard {
  /** The club's camps, from the page that opened the basket. They contain the discounts. */
  readonly AllCamp = input<readonly ListedCamp[]>([]);
  /**
   * 2 when a camp's page opened the basket. Removing a camp then closes that page too, because it
   * would still show the camp as booked.
   */
  readonly View = input<number>();

  private readonly navigation = inject(Navigation);
  private readonly removal = inject(CampRemoval);

  private readonly family = injectFamilyCamps();
  private readonly member = inject(SignedInMember).person();
  private readonly allCamps = inject(Camps);
  private readonly listed = liveRead(
    () => this.member && this.allCamps.listed(this.member.parentClubKey),
  );
  /** Undefined if the latest camps can't be read, and the page was opened without any. */
  private readonly camps = computed(
    () => this.listed() ?? (this.AllCamp().length ? this.AllCamp() : undefined),
  );
  /**
   * False until everything that decides the discounts has loaded: the camps, and the places of the
   * whole family.
   */
  protected readonly canPay = computed(
    () =>
      this.camps() !== undefined &&
      [this.listed, this.family].every(({ state }) => state() !== 'loading'),
  );
  protected readonly basket = derivedRead(
    () => inBasket(this.family()),
    () => (this.camps() ? this.family.state() : this.listed.state()),
  );
  protected readonly isRemoving = this.removal.remove.isRunning;
  protected readonly withDetail = withDetail;

  /** For screen readers: "Summer Camp, Mia Hartley". */
  protected nameOf({ CampName, UserName }: FamilyCampPlace): string {
    return [CampName, UserName].filter(Boolean).join(', ');
  }

  protected showEnrolledDetails(place: FamilyCampPlace): void {
    void this.navigation.push('BookedCampDetails', { CampDetails: place });
  }

  protected remove(place: FamilyCampPlace): void {
    void this.removal.remove(place, this.View() === 2 ? 2 : 1);
  }

  protected gotoPaymentMember(place: FamilyCampPlace): void {
    const CampList = payableTogether(place, this.family(), this.camps() ?? [], today());
    void this.navigation.push('HolidayCampBasket', { CampList });
  }
}
