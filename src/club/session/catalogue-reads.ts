import { inject, Injectable } from '@angular/core';
import { combineLatest, EMPTY, filter, map, type Observable, of, take } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { asList } from '../../services/cloud/parse-record.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { type Coach, coachesPath, type CoachSummary } from '../coach/coach-record.ts';
import { Coaches } from '../coach/coaches.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { activitiesPath, type Activity } from '../venue/activity-record.ts';
import { type Venue, Venues } from '../venue/venue.ts';
import type { CoachSessions } from './catalogue.ts';
import { type SessionMenuEntry, sessionMenuPath, visibleMenuEntries } from './session-menu.ts';
import { VenueSessions } from './venue-sessions.ts';

/** What the club has listed; null where it refused the read. */
export type ListOrRefusal<T> = readonly WithKey<T>[] | null;

/** The reads behind one page's catalogue; they end with the page. */
@Injectable()
export class CatalogueReads {
  private readonly firebase = inject(FirebaseService);
  private readonly allVenues = inject(Venues);
  private readonly allCoaches = inject(Coaches);
  private readonly freshRecords = inject(FreshRecords);
  private readonly venueSessions = inject(VenueSessions);
  private readonly person = inject(SignedInMember).person();
  private readonly parentClubKey = this.person?.parentClubKey ?? '';

  /** None for a school member, who takes part in the sessions of the school. */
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

  /** Those of them who coach now. */
  coaches(coachKeys: readonly string[]): Observable<readonly WithKey<CoachSummary>[]> {
    const faces = coachKeys.map((key) =>
      this.allCoaches
        .summary(this.parentClubKey, key)
        .pipe(take(1), retryOnRevisit<WithKey<CoachSummary> | undefined>(undefined)),
    );
    return combineLatest(faces).pipe(map((known) => known.filter((face) => face !== undefined)));
  }

  /** The whole record, null where there is none. No value when the club gives no answer. */
  coach(coachKey: string): Promise<Coach | null | undefined> {
    return this.freshRecords.readOne(`${coachesPath(this.parentClubKey)}/${coachKey}`);
  }

  activities(clubKey: string): Observable<ListOrRefusal<Activity>> {
    return this.firebase
      .getAll<Activity>(activitiesPath(this.parentClubKey, clubKey))
      .pipe(retryOnRevisit<ListOrRefusal<Activity>>(null));
  }

  /** What these venues offer at the moment. */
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
      // The club switches sessions off and deletes none: an emptied list isn't believed at once.
      filter((coaches, index) => index === 0 || coaches.length > 0),
      retryOnRevisit<ListOrRefusal<CoachSessions>>(null),
    );
  }
}
