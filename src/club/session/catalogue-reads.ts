import { inject, Injectable } from '@angular/core';
import { combineLatest, EMPTY, filter, map, type Observable, of, take } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { asList } from '../../services/cloud/parse-record.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import type { Coach, CoachSummary } from '../coach/coach-record.ts';
import { Coaches } from '../coach/coaches.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { activitiesPath, type Activity } from '../venue/activity-record.ts';
import { type Venue, Venues } from '../venue/venue.ts';
import type { CoachSessions } from './catalogue.ts';
import { type SessionMenuEntry, sessionMenuPath, visibleMenuEntries } from './session-menu.ts';
import { VenueSessions } from './venue-sessions.ts';

/** Null if the database refused the read. */
export type ListOrRefusal<T> = readonly WithKey<T>[] | null;

/** Reads what `SessionCatalogue` needs. Each page provides its own, and its reads end with it. */
@Injectable()
export class CatalogueReads {
  private readonly firebase = inject(FirebaseService);
  private readonly allVenues = inject(Venues);
  private readonly allCoaches = inject(Coaches);
  private readonly freshRecords = inject(FreshRecords);
  private readonly venueSessions = inject(VenueSessions);
  private readonly person = inject(SignedInMember).person();
  private readonly parentClubKey = this.person?.parentClubKey ?? '';

  /** Empty for a school member, who uses the school's sessions instead. */
  venues(): Observable<ListOrRefusal<Venue>> {
    if (this.person?.kind === 'school member') return of([]);
    return this.allVenues
      .enabled(this.parentClubKey)
      .pipe(take(1), retryOnRevisit<ListOrRefusal<Venue>>(null));
  }

  menu(): Observable<WithKey<SessionMenuEntry>[]> {
    if (this.person?.kind === 'school member') return EMPTY;
    return this.firebase
      .getAll<SessionMenuEntry>(sessionMenuPath(this.parentClubKey))
      .pipe(take(1), map(visibleMenuEntries), retryOnRevisit());
  }

  /** Leaves out coaches who are no longer active. */
  coaches(coachKeys: readonly string[]): Observable<readonly WithKey<CoachSummary>[]> {
    const summaries = coachKeys.map((key) =>
      this.allCoaches
        .summary(this.parentClubKey, key)
        .pipe(take(1), retryOnRevisit<WithKey<CoachSummary> | undefined>(undefined)),
    );
    return combineLatest(summaries).pipe(
      map((all) => all.filter((summary) => summary !== undefined)),
    );
  }

  /** An empty record if the coach is no longer active. Undefined if the database doesn't respond. */
  async coach(coachKey: string): Promise<Partial<WithKey<Coach>> | undefined> {
    const source = this.allCoaches.one(this.parentClubKey, coachKey);
    const records = await this.freshRecords.read([source]);
    if (!records) return undefined;
    const [coach] = records;
    return coach?.IsActive === true ? { ...coach, $key: coachKey } : {};
  }

  activities(clubKey: string): Observable<ListOrRefusal<Activity>> {
    return this.firebase
      .getAll<Activity>(activitiesPath(this.parentClubKey, clubKey))
      .pipe(retryOnRevisit<ListOrRefusal<Activity>>(null));
  }

  /** The activities of all these venues. They are read once, not live. */
  allActivities(venues: readonly WithKey<Venue>[]): Observable<ListOrRefusal<Activity>> {
    if (!venues.length) return of([]);
    return this.firebase.live<Record<string, object>>(activitiesPath(this.parentClubKey, '')).pipe(
      take(1),
      map((byVenue) => venues.flatMap(({ $key }) => asList<Activity>(byVenue?.[$key]))),
      retryOnRevisit<ListOrRefusal<Activity>>(null),
    );
  }

  sessions(clubKey: string): Observable<ListOrRefusal<CoachSessions>> {
    return this.venueSessions.at(clubKey).pipe(
      // The club only switches sessions off. A list that suddenly becomes empty must be wrong.
      filter((coaches, index) => index === 0 || coaches.length > 0),
      retryOnRevisit<ListOrRefusal<CoachSessions>>(null),
    );
  }
}
