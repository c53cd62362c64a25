/*
 * Puts the home screen together from its sections and provides the services that they share.
 * HomeRecords, LowerSectionRecords and SectionReveal are provided here, so each dashboard has its
 * own set, which ends with it. The sections register with SectionReveal, which lets them appear
 * from the top down. The constructor leaves the lower sections' records until the first paint and
 * starts loading the company's name.
 */
import { Component, inject, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { from } from 'rxjs';
import { Platform } from '../../../club/platform/platform-record.ts';
import { afterPaint } from '../../../phone/after-paint.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { HomeRecords } from './home-records.ts';
import { LowerSectionRecords } from './lower-section-records.ts';
import { SectionReveal } from './section-reveal.ts';
import { BillsSection } from './sections/bills/bills-section.ts';
import { EventsSection } from './sections/events/events-section.ts';
import { FloatingButtons } from './sections/floating/floating-buttons.ts';
import { HolidayCampsSection } from './sections/holiday-camps/holiday-camps-section.ts';
import { LoyaltyCardSection } from './sections/loyalty-card/loyalty-card-section.ts';
import { MyProfileSection } from './sections/my-profile/my-profile-section.ts';
import { NewsSection } from './sections/news/news-section.ts';
import { OurTeamSection } from './sections/our-team/our-team-section.ts';
import { BannerSection } from './sections/promotions/banner-section.ts';
import { OffersSection } from './sections/promotions/offers-section.ts';
import { SchoolSessionsSection } from './sections/school-sessions/school-sessions-section.ts';
import { SessionCountsSection } from './sections/session-counts/session-counts-section.ts';
import { SessionsSection } from './sections/sessions/sessions-section.ts';
import { TournamentsSection } from './sections/tournaments/tournaments-section.ts';
import { VideoSection } from './sections/video/video-section.ts';

/** The home screen: what the family has booked, then the club's news and offers. */
@Component({
  selector: 'club-dashboard',
  imports: [
    BannerSection,
    BillsSection,
    EventsSection,
    FloatingButtons,
    HolidayCampsSection,
    LoyaltyCardSection,
    MyProfileSection,
    NewsSection,
    OffersSection,
    OurTeamSection,
    PageHeader,
    SchoolSessionsSection,
    SessionCountsSection,
    SessionsSection,
    ShortcutBar,
    TournamentsSection,
    VideoSection,
  ],
  providers: [HomeRecords, LowerSectionRecords, SectionReveal],
  templateUrl: './dashboard.html',
  styles: `
    /* Leaves room for the floating buttons, also when the page scrolls to what has the focus. */
    main {
      --above-buttons: calc(88px + env(safe-area-inset-bottom));
      padding-bottom: var(--above-buttons);
      scroll-padding-bottom: var(--above-buttons);
    }
  `,
})
export class dashboard {
  /**
   * The same instance that the sections register with, since both get it from this component's
   * providers.
   */
  protected readonly reveal = inject(SectionReveal);

  constructor() {
    // Kept for the callback below, which runs after construction, when inject() no longer works.
    const injector = inject(Injector);
    // Getting the service is enough to start its reads, because its fields subscribe as it is
    // constructed. If a section has asked for it earlier, this returns the same instance. If the
    // page closes before the paint, nothing is created.
    from(afterPaint())
      .pipe(takeUntilDestroyed())
      .subscribe(() => injector.get(LowerSectionRecords));
    // No section waits for this. The subscription only starts the work and ends with the page.
    inject(Platform).saveCompanyName().pipe(retryOnRevisit(), takeUntilDestroyed()).subscribe();
  }
}
