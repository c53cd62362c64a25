import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, type Observable, of, switchMap, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';
import {
  type ChallengeModel,
  ChallengeService,
  type LeaderboardDuration,
  type LeaderboardModel,
  type PendingApproval,
} from '../../services/web/challenge-service.ts';
import { NestQvkids } from '../../services/web/nest/nest-qvkids.ts';
import { HttpError } from '../../services/web/web-requests.ts';
import type { PersonKeys } from '../member/person-record.ts';

/** What a parent reads of the children's challenges. The parent is told what came of it each time. */
@Injectable()
export class ChallengeLists {
  private readonly nest = inject(NestQvkids);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(ChallengeService);
  /** The children whose login was found: nobody takes it away. */
  private readonly players = new Set<string>();

  /** The completed levels of all these children that wait for approval. */
  pending(childKeys: readonly string[]): Observable<readonly PendingApproval[]> {
    return defer(() => this.service.pendingApprovals(childKeys)).pipe(
      tap({
        next: ({ length }) => length || this.tellFailure('No pending approvals'),
        error: () => this.tellFailure('There is some problem,Please try again'),
      }),
    );
  }

  challenges(childKey: string): Observable<readonly ChallengeModel[]> {
    return this.ofPlayer(
      childKey,
      'No challenges found',
      this.told(() => this.service.challenges(childKey), {
        waiting: 'Fetching challenges...',
        done: 'Challenges fetched',
        failed: 'Challenges fetch failed',
      }),
    );
  }

  leaderboard(
    { parentClubKey, clubKey }: PersonKeys,
    childKey: string,
    Duration: LeaderboardDuration,
  ): Observable<readonly LeaderboardModel[]> {
    const asked = {
      ParentClubKey: parentClubKey,
      ClubKey: clubKey,
      Duration,
      ActivityKey: '',
      MemberKey: childKey,
    };
    return this.ofPlayer(
      childKey,
      'No leaderboard found',
      this.told(() => this.service.leaderboard(asked), {
        waiting: 'Fetching leaderboard...',
        done: 'Leaderboard fetched',
        failed: 'Leaderboards fetch failed',
      }),
    );
  }

  /** A child without a login in the kids' app has none of it. */
  private ofPlayer<Row>(
    childKey: string,
    nothing: string,
    rows: Observable<readonly Row[]>,
  ): Observable<readonly Row[]> {
    if (this.players.has(childKey)) return rows;
    return defer(() => this.nest.loginStatus(childKey)).pipe(
      map((login) => Object.keys(login ?? {}).length > 0),
      tap((isPlayer) => (isPlayer ? this.players.add(childKey) : this.tellFailure(nothing))),
      catchError((failure: unknown) => {
        this.tellFailure('Login not found');
        if (failure instanceof HttpError) return of(false);
        throw failure;
      }),
      switchMap((isPlayer) => (isPlayer ? rows : of([]))),
    );
  }

  private told<Answer>(
    ask: () => Promise<Answer>,
    texts: { readonly waiting: string; readonly done: string; readonly failed: string },
  ): Observable<Answer> {
    return this.overlays.withLoaderWhileReading(texts.waiting, defer(ask)).pipe(
      tap({
        next: () => this.overlays.toast(texts.done, { duration: 2500 }),
        error: () => this.tellFailure(texts.failed),
      }),
    );
  }

  private tellFailure(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
