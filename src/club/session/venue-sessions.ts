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

/** How many venues are followed from the start, and how many more begin at a time. */
const AT_A_TIME = 2;

/**
 * The sessions of each venue as they change, for as long as the page lives. A big club has megabytes
 * of them, and what the member opens meanwhile can't wait for them all: its other venues are shown as
 * they are at the moment, and followed one after the other.
 */
@Injectable()
export class VenueSessions {
  private readonly firebase = inject(FirebaseService);
  private readonly parentClubKey = inject(SignedInMember).person()?.parentClubKey ?? '';
  private readonly destroyed = inject(DestroyRef);
  private readonly isPageVisible = injectIsPageVisible();
  private readonly shown = injectPageVisits();

  private readonly reads = new Map<string, Observable<Sessions>>();
  /** Each ends with the answer of a venue. */
  private readonly answered: Promise<unknown>[] = [];
  /** The keys of venues whose turn has come because the member asks for them. */
  private readonly wanted = new Subject<string>();
  private momentary: Promise<Record<string, unknown> | null | undefined> | undefined;

  /** One read a venue, however often it is asked for. */
  at(clubKey: string): Observable<Sessions> {
    const read = this.reads.get(clubKey) ?? this.open(clubKey);
    this.reads.set(clubKey, read);
    return read;
  }

  /** The member has chosen the venue, which is followed before others. */
  prioritise(clubKey: string): void {
    this.wanted.next(clubKey);
  }

  private open(clubKey: string): Observable<Sessions> {
    const before = this.answered.at(-AT_A_TIME);
    const live = (before ? this.turnOf(clubKey, before) : of(undefined)).pipe(
      switchMap(() => this.firebase.getAll<CoachSessions>(this.pathOf(clubKey))),
      takeUntilDestroyed(this.destroyed),
      shareReplay(1),
    );
    this.answered.push(firstValueFrom(live).catch(() => undefined));
    return before ? live.pipe(beginWith(this.presentAt(clubKey)), shareReplay(1)) : live;
  }

  /** Comes while the member sees the page. Others have the line for themselves. */
  private turnOf(clubKey: string, before: Promise<unknown>): Observable<unknown> {
    const isTheirTurn = from(Promise.all([before, this.present()])).pipe(
      switchMap(() => (this.isPageVisible() ? of(undefined) : this.shown)),
    );
    return merge(isTheirTurn, this.wanted.pipe(filter((key) => key === clubKey))).pipe(take(1));
  }

  private presentAt(clubKey: string): Observable<Sessions> {
    return from(this.present()).pipe(
      filter((venues) => venues !== undefined),
      map((venues) => asList(venues?.[clubKey])),
    );
  }

  /** All venues in one request. No value where it fails: they come without it, only later. */
  private present() {
    this.momentary ??= this.firebase
      .fetchCompressed<Record<string, unknown>>(this.pathOf(''))
      .catch(() => undefined);
    return this.momentary;
  }

  private pathOf(clubKey: string): string {
    return venueSessionsPath(this.parentClubKey, clubKey);
  }
}
