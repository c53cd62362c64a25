import { ChangeDetectionStrategy, Component, inject, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { from } from 'rxjs';
import { Platform } from '../../../club/platform/platform-record.ts';
import { keepLast } from '../../../services/cloud/keep-last.ts';
import { whenDrawn } from '../../../phone/drawn.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { HomeRecords } from './home-records.ts';
import { LowerRecords } from './lower-records.ts';
import { SectionOrder } from './section-order.ts';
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

/** The home screen: what the family takes part in, then what the club has to tell. */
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
    PageFooter,
    PageHeader,
    SchoolSessionsSection,
    SessionCountsSection,
    SessionsSection,
    TournamentsSection,
    VideoSection,
  ],
  providers: [HomeRecords, LowerRecords, SectionOrder],
  templateUrl: './dashboard.html',
  styles: `
    /* The last section ends above the buttons that float there, and so does what has the focus. */
    main {
      --above-buttons: calc(88px + env(safe-area-inset-bottom));
      padding-bottom: var(--above-buttons);
      scroll-padding-bottom: var(--above-buttons);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class dashboard {
  protected readonly order = inject(SectionOrder);

  constructor() {
    const injector = inject(Injector);
    from(whenDrawn())
      .pipe(takeUntilDestroyed())
      .subscribe(() => injector.get(LowerRecords));
    inject(Platform).noteCompanyName().pipe(keepLast(), takeUntilDestroyed()).subscribe();
  }
}
