import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import {
  combineLatest,
  filter,
  map,
  type Observable,
  of,
  startWith,
  Subject,
  switchMap,
} from 'rxjs';
import { injectToday } from '../../services/calendar/current-time.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { derivedRead, type ReadState } from '../../services/cloud/live-read.ts';
import { deepEqual } from '../../services/lists/deep-equal.ts';
import type { Coach } from '../coach/coach-record.ts';
import type { Venue } from '../venue/venue.ts';
import { CatalogueReads } from './catalogue-reads.ts';
import {
  activityOffers,
  type CoachSessions,
  listedSessions,
  searchSessions,
  sessionsInFinalOrder,
} from './catalogue.ts';
import type { ListedSession } from './listed-session.ts';
import type { Session } from './session-record.ts';
import { VenueSessions } from './venue-sessions.ts';

type Rows = readonly ListedSession[];

interface SearchedList {
  /** The keys of the chosen venue, activity and coach. */
  readonly choice: string;
  /** Undefined until all sessions have loaded. */
  readonly complete: Rows | undefined;
}

/**
 * The club's sessions, and the filters that the member has set. Each page provides its own,
 * together with `CatalogueReads`.
 */
@Injectable()
export class SessionCatalogue {
  private readonly reads = inject(CatalogueReads);
  private readonly sessionReads = inject(VenueSessions);
  private readonly today = injectToday();
  private readonly loads = new Subject<void>();

  private readonly venueResult = toSignal(this.loads.pipe(switchMap(() => this.reads.venues())));
  readonly venues = derivedRead(
    () => this.venueResult() ?? [],
    () => stateOf([this.venueResult()]),
  );
  /** Empty for all venues. Loading the records again resets it. */
  readonly clubKey = linkedSignal({ source: this.venues, computation: () => '' });

  /**
   * The activities of the chosen venue. They arrive a moment after the choice, so this `clubKey`
   * can be the previous one.
   */
  private readonly loadedActivities = toSignal(
    toObservable(computed(() => ({ venues: this.venueResult(), clubKey: this.clubKey() }))).pipe(
      filter(({ venues }) => venues !== undefined),
      switchMap(({ venues, clubKey }) => this.activitiesAt(clubKey, venues ?? [])),
    ),
  );
  readonly activities = computed(() => this.loadedActivities()?.activities ?? []);

  private readonly activityChoice = linkedSignal({
    source: this.activities,
    computation: ([first]) => ({ key: first?.key ?? '', byMember: false }),
  });
  readonly activityKey = computed(() => this.activityChoice().key);

  /** The activity's coaches. Inactive ones are included only if the member chose the activity. */
  readonly coaches = computed(() => {
    const { key, byMember } = this.activityChoice();
    const activity = this.activities().find((offer) => offer.key === key);
    return (activity?.coaches ?? []).filter(({ IsActive }) => byMember || IsActive === true);
  });
  /** Empty for all coaches. */
  readonly coachKey = linkedSignal({ source: this.coaches, computation: () => '' });

  private readonly activityCoaches = computed(() => [
    ...new Map(
      this.activities().flatMap(({ coaches }) => coaches.map((coach) => [coach.CoachKey, coach])),
    ).values(),
  ]);
  private readonly coachKeys = toObservable(
    computed(() => this.activityCoaches().map(({ CoachKey }) => CoachKey), { equal: deepEqual }),
  );
  private readonly coachResult = toSignal(
    this.loads.pipe(
      switchMap(() => this.coachKeys),
      switchMap((keys) => this.reads.coaches(keys)),
    ),
  );
  /** Until the coaches' records have loaded, their names come from the activities. */
  private readonly coachSummaries = computed(
    () =>
      this.coachResult() ??
      this.activityCoaches()
        .filter(({ IsActive }) => IsActive === true)
        .map(({ CoachKey, FirstName }) => ({ $key: CoachKey, FirstName })),
  );
  private readonly sessionResults = toSignal(
    toObservable(this.venueResult).pipe(
      filter((venues) => venues !== undefined),
      switchMap((venues) =>
        latestOfAll(
          (venues ?? []).map(({ $key }) => this.reads.sessions($key).pipe(startWith(undefined))),
        ),
      ),
    ),
  );

  /** The club's menu of the list's screens. Undefined until it has loaded. */
  readonly menu = toSignal(this.loads.pipe(switchMap(() => this.reads.menu())));

  /**
   * Turns a venue's sessions into rows. A big club has many, so the rows are cached for each venue
   * until a filter changes.
   */
  private readonly rowsOf = computed(() => {
    const names = { venues: this.venues(), coaches: this.coachSummaries() };
    const choice = {
      clubKey: this.loadedActivities()?.clubKey ?? '',
      activityKey: this.activityKey(),
      coachKey: this.coachKey(),
      coaches: this.coaches(),
    };
    const today = this.today();
    const cache = new WeakMap<object, readonly ListedSession[]>();
    return (sessions: readonly WithKey<CoachSessions>[]) => {
      const rows = cache.get(sessions) ?? listedSessions({ ...names, sessions }, choice, today);
      cache.set(sessions, rows);
      return rows;
    };
  });

  /**
   * The rows of each venue, undefined while they load. If the member has chosen a venue, the others
   * are empty, so that the list doesn't wait for them.
   */
  private readonly venueSessions = computed(() => {
    const chosen = this.loadedActivities()?.clubKey;
    return this.sessionResults()?.map((result, index) => {
      const isLeftOut = chosen && chosen !== this.venues()[index]?.$key;
      return result ? this.rowsOf()(result) : isLeftOut ? [] : result;
    });
  });

  /** A big club's sessions load venue by venue. At first, only rows that won't move are listed. */
  readonly sessions = derivedRead(
    () => sessionsInFinalOrder(this.venueSessions() ?? []),
    () =>
      stateOf([
        this.venueResult(),
        this.loadedActivities()?.result,
        ...(this.venueSessions() ?? [undefined]),
      ]),
  );

  /** The search or the category filter. It keeps all sessions if neither is set. */
  private readonly rowFilter = linkedSignal<SearchedList, (sessions: Rows) => Rows>({
    source: () => ({
      choice: [this.clubKey(), this.activityKey(), this.coachKey()].join(),
      complete: this.sessions.state() === 'loaded' ? this.sessions() : undefined,
    }),
    // Keeps the filter while the list is still loading, and clears it when the list changes later.
    computation: ({ choice }, before) =>
      before && !before.source.complete && before.source.choice === choice
        ? before.value
        : (sessions) => sessions,
  });
  /** The sessions that match the search or the category. */
  readonly shown = computed(() => this.rowFilter()(this.sessions()));

  /** Reads the club's records again and resets the filters. */
  load(): void {
    this.loads.next();
  }

  chooseActivity(key: string): void {
    this.activityChoice.set({ key, byMember: true });
  }

  chooseCategory(activityKey: string, categoryKey: string): void {
    this.chooseActivity(activityKey);
    this.rowFilter.set((sessions) =>
      sessions.filter(({ ActivityCategoryKey }) => ActivityCategoryKey === categoryKey),
    );
  }

  resetFilters(): void {
    this.clubKey.set('');
    this.activityChoice.set({ key: this.activities()[0]?.key ?? '', byMember: false });
  }

  search(text: string): void {
    this.rowFilter.set((sessions) => searchSessions(sessions, text));
  }

  /**
   * The session's coach, or an empty record if they are no longer active. Undefined if the database
   * doesn't respond.
   */
  coachOf({ CoachKey }: Session): Promise<Partial<WithKey<Coach>> | undefined> {
    return this.reads.coach(CoachKey);
  }

  /** The pages that are opened from a session need its coach and its venue as parameters. */
  activityCoachOf({ CoachKey }: Session) {
    return this.coaches().find((coach) => coach.CoachKey === CoachKey);
  }

  venueOf({ ClubKey }: Session) {
    return this.venues().find(({ $key }) => $key === ClubKey);
  }

  /** Live for a chosen venue. For all venues, the activities are read once. */
  private activitiesAt(clubKey: string, venues: readonly WithKey<Venue>[]) {
    if (clubKey) this.sessionReads.prioritise(clubKey);
    const read = clubKey ? this.reads.activities(clubKey) : this.reads.allActivities(venues);
    return read.pipe(
      map((result) => ({ clubKey, result, activities: activityOffers(result ?? []) })),
    );
  }
}

/** Null means that a read was refused, undefined that it hasn't finished. */
function stateOf(results: readonly unknown[]): ReadState {
  if (results.includes(null)) return 'failed';
  return results.includes(undefined) ? 'loading' : 'loaded';
}

/** Like `combineLatest`, but emits an empty list if there are no reads. */
function latestOfAll<T>(reads: readonly Observable<T>[]): Observable<readonly T[]> {
  return reads.length ? combineLatest(reads) : of([]);
}
