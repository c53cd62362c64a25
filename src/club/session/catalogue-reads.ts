import { inject, Injectable } from '@angular/core';
import { combineLatest, EMPTY, filter, map, type Observable, of, take } from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { keepLast } from '../../services/cloud/keep-last.ts';
import { PresentRecords } from '../../services/cloud/present-records.ts';
import { listed } from '../../services/cloud/read-record.ts';
import { type Coach, type CoachFace, coachesPath } from '../coach/coach-record.ts';
import { Coaches } from '../coach/coaches.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type Venue, Venues } from '../venue/venue.ts';
import { activitiesPath, type Activity } from '../venue/activity-record.ts';
import type { CoachSessions } from './catalogue.ts';
import { type SessionMenuEntry, sessionMenuPath, shownEntries } from './session-menu.ts';
import { VenueSessions } from './venue-sessions.ts';

/** What the club has listed; null where it refused the read. */
export type Answer<T> = readonly Listed<T>[] | null;

/** The reads behind one page's catalogue; they end with the page. */
@Injectable()
export class CatalogueReads {
  private readonly firebase = inject(FirebaseService);
  private readonly allVenues = inject(Venues);
  private readonly allCoaches = inject(Coaches);
  private readonly present = inject(PresentRecords);
  private readonly venueSessions = inject(VenueSessions);
  private readonly person = inject(SignedInMember).person();
  private readonly parentClubKey = this.person?.parentClubKey ?? '';

  /** None for a school member, who takes part in the sessions of the school. */
  venues(): Observable<Answer<Venue>> {
    if (this.person?.kind === 'school member') return of([]);
    return this.allVenues.enabled(this.parentClubKey).pipe(take(1), keepLast<Answer<Venue>>(null));
  }

  menu(): Observable<Listed<SessionMenuEntry>[]> {
    if (this.person?.kind === 'school member') return EMPTY;
    return this.firebase
      .getAll<SessionMenuEntry>(sessionMenuPath(this.parentClubKey))
      .pipe(take(1), map(shownEntries), keepLast());
  }

  /** Those of them who coach now. */
  coaches(coachKeys: readonly string[]): Observable<readonly Listed<CoachFace>[]> {
    const faces = coachKeys.map((key) =>
      this.allCoaches
        .face(this.parentClubKey, key)
        .pipe(take(1), keepLast<Listed<CoachFace> | undefined>(undefined)),
    );
    return combineLatest(faces).pipe(map((known) => known.filter((face) => face !== undefined)));
  }

  /** The whole record, null where there is none. No value when the club gives no answer. */
  coach(coachKey: string): Promise<Coach | null | undefined> {
    return this.present.readOne(`${coachesPath(this.parentClubKey)}/${coachKey}`);
  }

  activities(clubKey: string): Observable<Answer<Activity>> {
    return this.firebase
      .getAll<Activity>(activitiesPath(this.parentClubKey, clubKey))
      .pipe(keepLast<Answer<Activity>>(null));
  }

  /** What these venues offer at the moment. */
  allActivities(venues: readonly Listed<Venue>[]): Observable<Answer<Activity>> {
    if (!venues.length) return of([]);
    return this.firebase.live<Record<string, object>>(activitiesPath(this.parentClubKey, '')).pipe(
      take(1),
      map((byVenue) => venues.flatMap(({ $key }) => listed<Activity>(byVenue?.[$key]))),
      keepLast<Answer<Activity>>(null),
    );
  }

  sessions(clubKey: string): Observable<Answer<CoachSessions>> {
    return this.venueSessions.at(clubKey).pipe(
      // The club switches sessions off and deletes none: an emptied list isn't believed at once.
      filter((coaches, index) => index === 0 || coaches.length > 0),
      keepLast<Answer<CoachSessions>>(null),
    );
  }
}
