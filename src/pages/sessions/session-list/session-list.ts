/*
 * Keeps track of the current menu entry and screen, and turns the choice of an activity, category
 * or venue into a filter on the catalogue before it switches to the sessions. The catalogue is
 * provided here, and SessionScreen injects it without a provider of its own, so both work on the
 * same filters. One read of the counts feeds the activity cards, the select options and the
 * category cards. Without a parent club key, the catalogue isn't loaded and no counts are
 * requested.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { defer, map, switchMap } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { CatalogueReads } from '../../../club/session/catalogue-reads.ts';
import { SessionCatalogue } from '../../../club/session/session-catalogue.ts';
import {
  type ListScreen,
  screenOf,
  type SessionMenuEntry,
} from '../../../club/session/session-menu.ts';
import { VenueSessions } from '../../../club/session/venue-sessions.ts';
import { LocatedVenues } from '../../../club/venue/located-venues.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { BottomNav } from '../../../widgets/bottom-nav/bottom-nav.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Select } from '../../../widgets/select/select.ts';
import { ActivityCards } from './activity-cards.ts';
import { SessionScreen } from './session-screen.ts';
import { VenueScreen } from './venue-screen.ts';

/**
 * The club's sessions. The club's menu can add screens to find them by venue, category or activity.
 */
@Component({
  selector: 'club-session-list',
  imports: [ActivityCards, BottomNav, PageHeader, Select, SessionScreen, VenueScreen],
  providers: [CatalogueReads, SessionCatalogue, VenueSessions],
  templateUrl: './session-list.html',
})
export class SessionList {
  /**
   * This instance comes from the providers above, so its filters last as long as this page does.
   */
  protected readonly catalogue = inject(SessionCatalogue);
  private readonly nest = inject(NestSession);
  private readonly locatedVenues = inject(LocatedVenues);
  /**
   * Read once, when the page is created. The methods below don't notice a later change of member.
   */
  private readonly parentClubKey = inject(SignedInMember).person()?.parentClubKey;

  protected readonly menu = this.catalogue.menu;
  /**
   * Goes back to the first entry whenever the menu changes. Until then, the entry set by navigate
   * stays.
   */
  protected readonly entry = linkedSignal(() => this.menu()?.[0]);
  /**
   * Starts with the first entry of the menu. If the sessions are showing, they stay when the menu
   * is read again.
   */
  protected readonly screen = linkedSignal<SessionMenuEntry[] | undefined, ListScreen | undefined>({
    source: this.menu,
    // On the first run there is no earlier value, so the first entry decides. While the menu is
    // undefined, so is the screen, unless the sessions are already showing.
    computation: (menu, before) =>
      before?.value === 'sessions' ? 'sessions' : menu && screenOf(menu[0]),
  });

  /** The number of sessions in each activity and category. */
  protected readonly counts = liveRead(
    () => this.parentClubKey && this.readCounts(this.parentClubKey),
  );
  /**
   * Undefined until the counts arrive, which keeps waiting apart from an empty list. A card has no
   * picture as long as the catalogue has no activity with its key.
   */
  protected readonly activityCards = computed(() =>
    this.counts()?.map(({ ActivityKey, ActivityName, sessionCount }) => ({
      key: ActivityKey,
      name: ActivityName,
      sessionCount,
      picture: this.catalogue.activities().find(({ key }) => key === ActivityKey)?.picture,
    })),
  );
  protected readonly activityOptions = computed(() =>
    (this.activityCards() ?? []).map(({ key, name }) => ({ value: key, label: name })),
  );
  /** The activity whose categories show. */
  protected readonly activityKey = linkedSignal(() => this.counts()?.[0]?.ActivityKey ?? '');
  /**
   * An activity can come without categories, and then adds no cards.
   */
  protected readonly categoryCards = computed(() =>
    this.counts()
      ?.filter(({ ActivityKey }) => ActivityKey === this.activityKey())
      .flatMap(({ category }) => category ?? [])
      .map(({ ActivityCategoryKey, ActivityCategoryName, sessionCount }) => ({
        key: ActivityCategoryKey,
        name: ActivityCategoryName,
        sessionCount,
      })),
  );

  /**
   * When the venues change, switchMap drops the locating that is still running, so a late answer
   * for the old venues can't replace the new ones.
   */
  protected readonly venues = toSignal(
    toObservable(this.catalogue.venues).pipe(
      switchMap((venues) => this.locatedVenues.locate(this.parentClubKey ?? '', venues)),
    ),
    { initialValue: [] },
  );

  /**
   * The revisits and takeUntilDestroyed need the injection context, so this has to stay in the
   * constructor. The first load is explicit, and each revisit then loads again.
   */
  constructor() {
    if (!this.parentClubKey) return;
    this.catalogue.load();
    injectPageRevisits()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.catalogue.load());
  }

  protected navigate(entry: WithKey<SessionMenuEntry>): void {
    this.entry.set(entry);
    this.screen.set(screenOf(entry));
    // The linked signal would keep an activity picked earlier until the counts change, so it's put
    // back to the first one by hand.
    this.activityKey.set(this.counts()?.[0]?.ActivityKey ?? '');
    this.catalogue.resetFilters();
  }

  protected selectActivity(activityKey: string): void {
    this.catalogue.chooseActivity(activityKey);
    this.screen.set('sessions');
  }

  protected selectCategory(categoryKey: string): void {
    // A category is chosen together with the activity whose cards are showing.
    this.catalogue.chooseCategory(this.activityKey(), categoryKey);
    this.screen.set('sessions');
  }

  protected filterByVenue(clubKey: string): void {
    this.catalogue.clubKey.set(clubKey);
    this.screen.set('sessions');
  }

  private readCounts(parentClubKey: string) {
    // With defer, the request is made at each subscription, not once when the observable is built.
    // An answer without data counts as an empty list.
    return defer(() => this.nest.counts(parentClubKey)).pipe(map(({ data }) => data ?? []));
  }
}
