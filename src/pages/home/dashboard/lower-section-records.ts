import { computed, inject, Injectable, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { defer, EMPTY, map, type Observable, of, startWith, switchMap, take } from 'rxjs';
import { Bills } from '../../../club/billing/bills.ts';
import { Coaches } from '../../../club/coach/coaches.ts';
import { MemberEvents } from '../../../club/event/event-bookings.ts';
import type { SignedInPerson } from '../../../club/member/signed-in-member.ts';
import { ClubNews } from '../../../club/news/club-news.ts';
import { OfferCounts } from '../../../club/parent-club/offer-counts.ts';
import { Promotions } from '../../../club/promotion/promotions.ts';
import { type LiveRead, liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { injectPageVisits } from '../../../services/navigation/page-visits.ts';
import { ChallengeService } from '../../../services/web/challenge-service.ts';
import { HomeRecords } from './home-records.ts';

/**
 * Records for the lower sections of the home screen. All of them are requested at once, while the
 * upper sections are still loading. A signal is undefined until its record has been read.
 */
@Injectable()
export class LowerSectionRecords {
  private readonly records = inject(HomeRecords);
  private readonly visits = injectPageVisits().pipe(startWith(undefined));

  private readonly events = inject(MemberEvents);
  /** Events that the member has tickets for. */
  readonly bookings = this.live((member) => this.events.bookings(member));

  private readonly offers = inject(OfferCounts);
  /** How many sessions and camps the club offers. */
  readonly groupSessions = this.atEachVisit((member) => this.offers.groupSessions(member));
  readonly schoolSessions = this.atEachVisit((member) => this.offers.schoolSessions(member));
  readonly holidayCamps = this.atEachVisit((member) => this.offers.holidayCamps(member));

  private readonly coaches = inject(Coaches);
  /**
   * Only read once. The coaches' records contain everyone whom they teach, so they change all the
   * time.
   */
  readonly team = this.live(({ parentClubKey }) => this.coaches.team(parentClubKey).pipe(take(1)));

  private readonly billing = inject(Bills);
  readonly bills = this.live((member) => this.billing.openBills(member));

  private readonly promotions = inject(Promotions);
  /** The club's offers. Empty if the home screen's banner is switched off. */
  readonly promoted = this.live((member) =>
    defer(() => this.promotions.banner('dashboard')).pipe(
      switchMap((banner) => (banner ? this.promotions.offers(member) : of([]))),
    ),
  );

  private readonly news = inject(ClubNews);
  readonly headline = this.live(({ parentClubKey }) => this.news.headline(parentClubKey));
  readonly headlineVideo = this.live(({ parentClubKey }) => this.news.headlineVideo(parentClubKey));

  private readonly childKeys = computed(
    () => (this.records.family() ?? []).slice(1).map(({ key }) => key),
    { equal: (before, now) => before.join() === now.join() },
  );
  private readonly challenges = inject(ChallengeService);
  /** How many of the children's completed challenges the parent still has to approve. */
  readonly pendingApprovals = toSignal(
    toObservable(this.childKeys).pipe(
      switchMap((keys) => this.visits.pipe(map(() => keys))),
      switchMap((keys) =>
        keys.length
          ? defer(() => this.challenges.pendingCount(keys)).pipe(retryOnRevisit())
          : of(0),
      ),
    ),
  );

  private live<T>(read: (member: SignedInPerson) => Observable<T>): Signal<T | undefined> {
    const { member } = this.records;
    return toSignal(member ? read(member).pipe(retryOnRevisit()) : EMPTY);
  }

  private atEachVisit(
    count: (member: SignedInPerson) => Promise<number>,
  ): LiveRead<number | undefined> {
    const { member } = this.records;
    return liveRead(() => member && defer(() => count(member)));
  }
}
