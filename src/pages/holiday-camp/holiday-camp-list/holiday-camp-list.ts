import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { inBasket } from '../../../club/holiday-camp/basket/family-camp-place.ts';
import { injectFamilyCamps } from '../../../club/holiday-camp/basket/family-camps.ts';
import { Camps } from '../../../club/holiday-camp/camps.ts';
import { type ListedCamp, searchCamps } from '../../../club/holiday-camp/listed-camp.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { AppEvents } from '../../../services/app-events.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { BasketButton } from '../../../widgets/basket-button/basket-button.ts';
import { Field } from '../../../widgets/field/field.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PlaceCard } from '../../../widgets/place-card/place-card.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { VirtualList, VirtualRows } from '../../../widgets/virtual-list/virtual-list.ts';

/** The club's holiday camps, sorted by start date. */
@Component({
  selector: 'club-holiday-camp-list',
  imports: [
    BasketButton,
    Field,
    Icon,
    ListStatus,
    PageHeader,
    PlaceCard,
    ShortcutBar,
    VirtualList,
    VirtualRows,
  ],
  templateUrl: './holiday-camp-list.html',
  styleUrl: './holiday-camp-list.css',
})
export class HolidayCampList {
  /** The page stack that contains the tabs. Only set if this page is a tab. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly allCamps = inject(Camps);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly places = injectFamilyCamps();
  private readonly today = injectToday();

  /**
   * The latest camps. Only these are passed to other pages, because they have the current
   * discounts.
   */
  private readonly current = liveRead(
    // Reading `today` reloads the list on another day, without the camps that have ended.
    () => this.member && this.today() && this.allCamps.listed(this.member.parentClubKey),
  );
  private readonly cached = toSignal(
    this.member ? this.allCamps.cached(this.member.parentClubKey).pipe(retryOnRevisit()) : EMPTY,
  );
  protected readonly camps = derivedRead(
    () => this.current() ?? this.cached(),
    () => (this.cached() ? 'loaded' : this.current.state()),
  );
  /** The search results. If the club's camps change, all of them show again. */
  protected readonly shown = linkedSignal<readonly ListedCamp[]>(() => this.camps() ?? []);
  protected readonly cards = computed(() => this.shown().map(campCard));
  private readonly basket = computed(() => inBasket(this.places()));

  constructor() {
    inject(AppEvents)
      .on('GoToBasketPageEvent:Created')
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        // Only the page in the tab reacts to the button on the tab bar.
        if (this.rootNavCtrl()) this.gotoBasket();
      });
  }

  protected search(text: string): void {
    this.shown.set(searchCamps(text, this.camps() ?? []));
  }

  protected gotoDetails(camp: ListedCamp): void {
    void this.stack.push('HolidayCampDetails', {
      CampDetails: camp,
      AllCamps: this.current() ?? [],
      CartCount: this.basket(),
    });
  }

  protected gotoBasket(): void {
    // All camps, not only the search results, because the basket reads the discounts from them.
    void this.stack.push('HolidayCampBasketDashboard', { AllCamp: this.current() ?? [], View: 1 });
  }

  private get stack(): Pick<PageStack, 'push'> {
    return this.rootNavCtrl() ?? this.navigation;
  }
}

function campCard(camp: ListedCamp) {
  const { CampName, AgeGroup, NoOfSessions, Activities } = camp;
  const sessions = NoOfSessions === undefined ? '' : `${NoOfSessions} Session(s)`;
  return {
    camp,
    when: [dateText(camp.StartDate, 'D'), dateText(camp.StartDate, 'MMM'), camp.StartTime],
    name: withDetail(CampName, AgeGroup),
    what: [camp.VenueName, camp.CampDateMonth, [Activities, sessions].filter(Boolean).join(' · ')],
  };
}
