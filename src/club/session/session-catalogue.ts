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

/** Where the member looks for sessions. */
interface Looked {
  readonly choice: string;
  /** No value until all of them are known. */
  readonly whole: Rows | undefined;
}

/**
 * The sessions that the club offers, and what the member has chosen of them. A page provides one
 * of its own, with its `CatalogueReads`.
 */
@Injectable()
export class SessionCatalogue {
  private readonly reads = inject(CatalogueReads);
  private readonly sessionReads = inject(VenueSessions);
  private readonly today = injectToday();
  private readonly loads = new Subject<void>();

  private readonly venueAnswer = toSignal(this.loads.pipe(switchMap(() => this.reads.venues())));
  readonly venues = derivedRead(
    () => this.venueAnswer() ?? [],
    () => stateOf([this.venueAnswer()]),
  );
  /** The chosen venue's; empty for all of them, as after each load. */
  readonly clubKey = linkedSignal({ source: this.venues, computation: () => '' });

  /** What the chosen venue offers, which is known a moment after the choice. */
  private readonly offered = toSignal(
    toObservable(computed(() => ({ venues: this.venueAnswer(), clubKey: this.clubKey() }))).pipe(
      filter(({ venues }) => venues !== undefined),
      switchMap(({ venues, clubKey }) => this.offerAt(clubKey, venues ?? [])),
    ),
  );
  readonly activities = computed(() => this.offered()?.activities ?? []);

  private readonly activityChoice = linkedSignal({
    source: this.activities,
    computation: ([first]) => ({ key: first?.key ?? '', byMember: false }),
  });
  readonly activityKey = computed(() => this.activityChoice().key);

  /** Those of the activity. Who no longer coaches in it comes only with the member's own choice. */
  readonly coaches = computed(() => {
    const { key, byMember } = this.activityChoice();
    const activity = this.activities().find((offer) => offer.key === key);
    return (activity?.coaches ?? []).filter(({ IsActive }) => byMember || IsActive === true);
  });
  /** The chosen coach's; empty for all of them. */
  readonly coachKey = linkedSignal({ source: this.coaches, computation: () => '' });

  private readonly activityCoaches = computed(() => [
    ...new Map(
      this.activities().flatMap(({ coaches }) => coaches.map((coach) => [coach.CoachKey, coach])),
    ).values(),
  ]);
  private readonly coachKeys = toObservable(
    computed(() => this.activityCoaches().map(({ CoachKey }) => CoachKey), { equal: deepEqual }),
  );
  private readonly coachAnswer = toSignal(
    this.loads.pipe(
      switchMap(() => this.coachKeys),
      switchMap((keys) => this.reads.coaches(keys)),
    ),
  );
  /** Nobody waits for their records: the activities know their names already. */
  private readonly coachFaces = computed(
    () =>
      this.coachAnswer() ??
      this.activityCoaches()
        .filter(({ IsActive }) => IsActive === true)
        .map(({ CoachKey, FirstName }) => ({ $key: CoachKey, FirstName })),
  );
  private readonly sessionAnswers = toSignal(
    toObservable(this.venueAnswer).pipe(
      filter((venues) => venues !== undefined),
      switchMap((venues) =>
        latestOfAll(
          (venues ?? []).map(({ $key }) => this.reads.sessions($key).pipe(startWith(undefined))),
        ),
      ),
    ),
  );

  /** The club's own menu of the ways to its sessions; no value until it is known. */
  readonly menu = toSignal(this.loads.pipe(switchMap(() => this.reads.menu())));

  /** Lists what a venue has answered. A big club has many: each is gone through once for a choice. */
  private readonly listed = computed(() => {
    const names = { venues: this.venues(), coaches: this.coachFaces() };
    const choice = {
      clubKey: this.offered()?.clubKey ?? '',
      activityKey: this.activityKey(),
      coachKey: this.coachKey(),
      coaches: this.coaches(),
    };
    const today = this.today();
    const known = new WeakMap<object, readonly ListedSession[]>();
    return (sessions: readonly WithKey<CoachSessions>[]) => {
      const rows = known.get(sessions) ?? listedSessions({ ...names, sessions }, choice, today);
      known.set(sessions, rows);
      return rows;
    };
  });

  /** What each venue adds to the list. Where the member has chosen one, nobody waits for the others. */
  private readonly venueSessions = computed(() => {
    const chosen = this.offered()?.clubKey;
    return this.sessionAnswers()?.map((answer, index) => {
      const isLeftOut = chosen && chosen !== this.venues()[index]?.$key;
      return answer ? this.listed()(answer) : isLeftOut ? [] : answer;
    });
  });

  /** A big club's come venue after venue. Those show first that stay where they are. */
  readonly sessions = derivedRead(
    () => sessionsInFinalOrder(this.venueSessions() ?? []),
    () =>
      stateOf([
        this.venueAnswer(),
        this.offered()?.answer,
        ...(this.venueSessions() ?? [undefined]),
      ]),
  );

  /** What the member looks for among them: all, until a search or a category narrows them. */
  private readonly narrowing = linkedSignal<Looked, (sessions: Rows) => Rows>({
    source: () => ({
      choice: [this.clubKey(), this.activityKey(), this.coachKey()].join(),
      whole: this.sessions.state() === 'answered' ? this.sessions() : undefined,
    }),
    // It lasts until the list changes, and isn't lost while that is still on its way.
    computation: ({ choice }, before) =>
      before && !before.source.whole && before.source.choice === choice
        ? before.value
        : (sessions) => sessions,
  });
  /** Those that show. */
  readonly shown = computed(() => this.narrowing()(this.sessions()));

  /** Reads the club's records anew and returns to the first choices. */
  load(): void {
    this.loads.next();
  }

  chooseActivity(key: string): void {
    this.activityChoice.set({ key, byMember: true });
  }

  chooseCategory(activityKey: string, categoryKey: string): void {
    this.chooseActivity(activityKey);
    this.narrowing.set((sessions) =>
      sessions.filter(({ ActivityCategoryKey }) => ActivityCategoryKey === categoryKey),
    );
  }

  resetFilters(): void {
    this.clubKey.set('');
    this.activityChoice.set({ key: this.activities()[0]?.key ?? '', byMember: false });
  }

  search(text: string): void {
    this.narrowing.set((sessions) => searchSessions(sessions, text));
  }

  /**
   * The record of who coaches the session, an empty one when they do no more. Everybody whom they
   * coach lies in it, so it is read only here. No value when the club gives no answer.
   */
  async coachOf({ CoachKey }: Session): Promise<Partial<WithKey<Coach>> | undefined> {
    const coach = await this.reads.coach(CoachKey);
    if (coach === undefined) return undefined;
    return coach?.IsActive === true ? { ...coach, $key: CoachKey } : {};
  }

  /** The records that the pages opened from a session are given. */
  activityCoachOf({ CoachKey }: Session) {
    return this.coaches().find((coach) => coach.CoachKey === CoachKey);
  }

  venueOf({ ClubKey }: Session) {
    return this.venues().find(({ $key }) => $key === ClubKey);
  }

  /** Those of all venues are read once; a chosen one is followed. */
  private offerAt(clubKey: string, venues: readonly WithKey<Venue>[]) {
    if (clubKey) this.sessionReads.prioritise(clubKey);
    const read = clubKey ? this.reads.activities(clubKey) : this.reads.allActivities(venues);
    return read.pipe(
      map((answer) => ({ clubKey, answer, activities: activityOffers(answer ?? []) })),
    );
  }
}

/** Null stands for a refusal, and no value for an answer to come. */
function stateOf(answers: readonly unknown[]): ReadState {
  if (answers.includes(null)) return 'refused';
  return answers.includes(undefined) ? 'waiting' : 'answered';
}

/** Emits nothing before each of them has. */
function latestOfAll<T>(reads: readonly Observable<T>[]): Observable<readonly T[]> {
  return reads.length ? combineLatest(reads) : of([]);
}
