/*
 * Drives the club's landing page from two live reads, the parent club and its menu entries. An
 * update of the club looks up its picture and starts the timer that closes the menu, while
 * arriving entries open it. A chosen entry leads to a web page or to a tab of the app. The
 * member's club key is taken once, when the page is created, and without it neither read starts.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { defer, delay, filter, switchMap } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { type LandingMenuEntry, webPageOf } from '../../../club/menu/landing-menu-entry.ts';
import { LandingMenu } from '../../../club/menu/landing-menu.ts';
import { LandingPicture } from '../../../club/parent-club/landing-picture.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { Promotions } from '../../../club/promotion/promotions.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';
import { PromotionBanner } from '../../../widgets/promotion-slides/promotion-banner.ts';
import { VenueMaps } from './venue-maps.ts';

/** The menu opens by itself, and closes again after this many milliseconds. */
const MENU_DURATION = 5000;

/** The club's landing page: a picture or a list of venues, and a menu. */
@Component({
  selector: 'club-vanue',
  imports: [Icon, ListStatus, PageHeader, Picture, PromotionBanner, VenueMaps],
  templateUrl: './vanue.html',
  styleUrl: './vanue.css',
})
export class VanuePage {
  private readonly browser = inject(InAppBrowser);
  private readonly firebase = inject(FirebaseService);
  private readonly landingMenu = inject(LandingMenu);
  private readonly navigation = inject(Navigation);
  private readonly pictures = inject(LandingPicture);
  private readonly promotions = inject(Promotions);
  protected readonly parentClubKey = inject(SignedInMember).person()?.parentClubKey;

  protected readonly parentClub = liveRead(
    () => this.parentClubKey && this.firebase.live<ParentClub>(parentClubPath(this.parentClubKey)),
  );
  /**
   * Leaves out the time before the club has arrived, so `pictures.of` gets a real record.
   * `toObservable` replays its latest value, so the picture and the timer can both subscribe. For
   * the picture, `switchMap` drops the lookup for an earlier record when a newer one arrives.
   */
  private readonly updates = toObservable(this.parentClub).pipe(filter((club) => !!club));
  /** Undefined while it is being read, empty if the club has none. */
  protected readonly landingImage = toSignal(
    this.updates.pipe(switchMap((club) => this.pictures.of(club))),
  );
  /**
   * `defer` calls `banner` anew for each subscription, so a retry makes a fresh attempt instead of
   * repeating the outcome of the first.
   */
  protected readonly banner = toSignal(
    defer(() => this.promotions.banner('home')).pipe(retryOnRevisit()),
  );

  /**
   * Separate from the read of the club, so the entries may arrive before or after it.
   */
  protected readonly menu = liveRead(
    () => this.parentClubKey && this.landingMenu.live(this.parentClubKey),
  );
  /** Opens each time the club's entries arrive. */
  protected readonly isMenuOpen = linkedSignal(() => this.menu() !== undefined);

  /**
   * Closes the menu some time after the club's record arrives. The time runs from that record, not
   * from the entries: entries that come one second later are shown for four of the five seconds.
   * `takeUntilDestroyed` stands after `delay`, so leaving the page also cancels a close that is
   * still waiting, and it needs the constructor's injection context.
   */
  constructor() {
    this.updates
      .pipe(delay(MENU_DURATION), takeUntilDestroyed())
      .subscribe(() => this.isMenuOpen.set(false));
  }

  /**
   * Works as a switch: a tap while the menu is open closes it. The choice lasts until the entries
   * change or the timer fires.
   */
  protected openMenu(): void {
    this.isMenuOpen.update((isOpen) => !isOpen);
  }

  protected gotoMenu(entry: LandingMenuEntry): void {
    this.isMenuOpen.set(false); // so that it is closed when the member comes back
    const address = webPageOf(entry);
    // A page of the app wins over an address if an entry has both. The browser opens only for an
    // entry with a usable address and no `Component`; what remains goes to `openTab`, even without
    // a page name.
    if (address && !entry.Component) this.browser.open(address, entry.DisplayName);
    else void this.navigation.openTab(entry.Component ?? '');
  }
}
