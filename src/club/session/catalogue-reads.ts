import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  combineLatest,
  EMPTY,
  filter,
  firstValueFrom,
  from,
  map,
  merge,
  type Observable,
  of,
  shareReplay,
  Subject,
  switchMap,
  take,
} from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { keepLast } from '../../services/cloud/keep-last.ts';
import { PresentRecords } from '../../services/cloud/present-records.ts';
import { injectIsBeforeMember, injectPageShown } from '../../services/navigation/page-visits.ts';
import { type Coach, type CoachFace, coachesPath } from '../coach/coach-record.ts';
import { Coaches } from '../coach/coaches.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type Venue, Venues } from '../venue/venue.ts';
import { activitiesPath, type Activity } from '../venue/activity-record.ts';
import type { CoachSessions } from './catalogue.ts';
import { type SessionMenuEntry, sessionMenuPath, shownEntries } from './session-menu.ts';
import { venueSessionsPath } from './session-record.ts';

/** What the club has listed; null where it refused the read. */
export type Answer<T> = readonly Listed<T>[] | null;

/** How many venues are asked for their sessions at a time. */
const AT_A_TIME = 2;

/** The reads behind one page's catalogue; they end with the page. */
@Injectable()
export class CatalogueReads {
  private readonly firebase = inject(FirebaseService);
  private readonly allVenues = inject(Venues);
  private readonly allCoaches = inject(Coaches);
  private readonly present = inject(PresentRecords);
  private readonly person = inject(SignedInMember).person();
  private readonly parentClubKey = this.person?.parentClubKey ?? '';
  private readonly destroyed = inject(DestroyRef);
  private readonly isBeforeMember = injectIsBeforeMember();
  private readonly shown = injectPageShown();

  private readonly sessionReads = new Map<string, Observable<Listed<CoachSessions>[]>>();
  /** Each ends with the answer of a venue. */
  private readonly answered: Promise<unknown>[] = [];
  /** The keys of venues whose turn has come because the member asks for them. */
  private readonly wanted = new Subject<string>();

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

  /** One read a venue, however often it is asked for. */
  sessions(clubKey: string): Observable<Answer<CoachSessions>> {
    const read = this.sessionReads.get(clubKey) ?? this.sessionsInTurn(clubKey);
    this.sessionReads.set(clubKey, read);
    return read.pipe(
      // The club switches sessions off and deletes none: an emptied list isn't believed at once.
      filter((coaches, index) => index === 0 || coaches.length > 0),
      keepLast<Answer<CoachSessions>>(null),
    );
  }

  /** The member has chosen the venue, whose sessions are read before those of others. */
  askNext(clubKey: string): void {
    this.wanted.next(clubKey);
  }

  /** A big club has megabytes of them, and what the member opens meanwhile can't wait for them all. */
  private sessionsInTurn(clubKey: string): Observable<Listed<CoachSessions>[]> {
    const turn = this.answered.at(-AT_A_TIME);
    const read = this.firebase.getAll<CoachSessions>(
      venueSessionsPath(this.parentClubKey, clubKey),
    );
    const isWanted = this.wanted.pipe(filter((key) => key === clubKey));
    const isTheirTurn = turn
      ? merge(from(turn).pipe(switchMap(() => this.whileShown())), isWanted)
      : of(undefined);
    const sessions = isTheirTurn.pipe(
      take(1),
      switchMap(() => read),
      takeUntilDestroyed(this.destroyed),
      shareReplay(1),
    );
    this.answered.push(firstValueFrom(sessions).catch(() => undefined));
    return sessions;
  }

  /** Emits when the member sees the page. Others have the line for themselves. */
  private whileShown(): Observable<void> {
    return this.isBeforeMember() ? of(undefined) : this.shown;
  }
}
