import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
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
import { beginWith } from '../../services/cloud/begin-with.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asList } from '../../services/cloud/parse-record.ts';
import { injectIsPageVisible, injectPageVisits } from '../../services/navigation/page-visits.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import type { CoachSessions } from './catalogue.ts';
import { venueSessionsPath } from './session-record.ts';

type Sessions = WithKey<CoachSessions>[];

/** How many venues load at the same time. */
const AT_A_TIME = 2;

/**
 * The live sessions of each venue, until the page is destroyed. A big club has megabytes of them,
 * which would delay everything else that the member opens. So only the first venues load at once.
 * The others start with a snapshot, and their live reads follow one after another.
 */
@Injectable()
export class VenueSessions {
  private readonly firebase = inject(FirebaseService);
  private readonly parentClubKey = inject(SignedInMember).person()?.parentClubKey ?? '';
  private readonly destroyed = inject(DestroyRef);
  private readonly isPageVisible = injectIsPageVisible();
  private readonly pageVisits = injectPageVisits();

  private readonly reads = new Map<string, Observable<Sessions>>();
  /** One for each venue, resolved when its live sessions have arrived. */
  private readonly loaded: Promise<unknown>[] = [];
  /** Keys of venues that the member has chosen. They don't wait for the venues before them. */
  private readonly prioritised = new Subject<string>();
  private snapshot: Promise<Record<string, unknown> | null | undefined> | undefined;

  /** All callers share one read for each venue. */
  at(clubKey: string): Observable<Sessions> {
    const read = this.reads.get(clubKey) ?? this.open(clubKey);
    this.reads.set(clubKey, read);
    return read;
  }

  /** Starts the venue's live read at once, because the member has chosen it. */
  prioritise(clubKey: string): void {
    this.prioritised.next(clubKey);
  }

  private open(clubKey: string): Observable<Sessions> {
    const before = this.loaded.at(-AT_A_TIME);
    const live = (before ? this.waitForTurn(clubKey, before) : of(undefined)).pipe(
      switchMap(() => this.firebase.getAll<CoachSessions>(this.pathOf(clubKey))),
      takeUntilDestroyed(this.destroyed),
      shareReplay(1),
    );
    this.loaded.push(firstValueFrom(live).catch(() => undefined));
    return before ? live.pipe(beginWith(this.snapshotAt(clubKey)), shareReplay(1)) : live;
  }

  /**
   * Emits once when the venue can load. It waits while the page is hidden, so that the visible page
   * has the connection to itself.
   */
  private waitForTurn(clubKey: string, before: Promise<unknown>): Observable<unknown> {
    const turn = from(Promise.all([before, this.fetchSnapshot()])).pipe(
      switchMap(() => (this.isPageVisible() ? of(undefined) : this.pageVisits)),
    );
    return merge(turn, this.prioritised.pipe(filter((key) => key === clubKey))).pipe(take(1));
  }

  private snapshotAt(clubKey: string): Observable<Sessions> {
    return from(this.fetchSnapshot()).pipe(
      filter((venues) => venues !== undefined),
      map((venues) => asList(venues?.[clubKey])),
    );
  }

  /**
   * All venues in one request. Undefined if it fails. Then only the live reads bring the sessions.
   */
  private fetchSnapshot() {
    this.snapshot ??= this.firebase
      .fetchCompressed<Record<string, unknown>>(this.pathOf(''))
      .catch(() => undefined);
    return this.snapshot;
  }

  private pathOf(clubKey: string): string {
    return venueSessionsPath(this.parentClubKey, clubKey);
  }
}
