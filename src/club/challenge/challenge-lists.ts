/*
 * Wraps calls to the challenge service in observables that also tell the parent how each call
 * went. Challenges and leaderboards first pass a login check, which remembers the children that
 * have a login; pending approvals skip it. A failed service call shows a toast and still reaches
 * the subscriber as an error. A login check that fails with an `HttpError` gives an empty list
 * instead.
 */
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

/** Reads the challenges of a parent's children, and shows a toast with the outcome. */
@Injectable()
export class ChallengeLists {
  private readonly nest = inject(NestQvkids);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(ChallengeService);
  /** Children whose login has been found, so it needn't be checked again. */
  private readonly players = new Set<string>();

  /** The completed levels of these children that are waiting for approval. */
  pending(childKeys: readonly string[]): Observable<readonly PendingApproval[]> {
    return defer(() => this.service.pendingApprovals(childKeys)).pipe(
      tap({
        // Zero is falsy, so the toast appears only for an empty list. `tap` doesn't change the
        // stream: the subscriber still receives that list, or the error.
        next: ({ length }) => length || this.showError('No pending approvals'),
        error: () => this.showError('There was a problem. Please try again.'),
      }),
    );
  }

  challenges(childKey: string): Observable<readonly ChallengeModel[]> {
    return this.ofPlayer(
      childKey,
      'No challenges found',
      this.withTexts(() => this.service.challenges(childKey), {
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
    const query = {
      ParentClubKey: parentClubKey,
      ClubKey: clubKey,
      Duration,
      ActivityKey: '',
      MemberKey: childKey,
    };
    return this.ofPlayer(
      childKey,
      'No leaderboard found',
      this.withTexts(() => this.service.leaderboard(query), {
        waiting: 'Fetching leaderboard...',
        done: 'Leaderboard fetched',
        failed: 'Leaderboards fetch failed',
      }),
    );
  }

  /** Empty if the child has no login for the kids' app. */
  private ofPlayer<Row>(
    childKey: string,
    emptyText: string,
    rows: Observable<readonly Row[]>,
  ): Observable<readonly Row[]> {
    // Only children with a login are remembered. One without is looked up again on the next call,
    // so a login created in the meantime is noticed.
    if (this.players.has(childKey)) return rows;
    // A null login and an object without keys both count as no login. The `catchError` stands
    // before the `switchMap`, so it handles the login check alone; if loading the rows fails, only
    // the text from `withTexts` is shown, not "Login not found" as well.
    return defer(() => this.nest.loginStatus(childKey)).pipe(
      map((login) => Object.keys(login ?? {}).length > 0),
      tap((isPlayer) => (isPlayer ? this.players.add(childKey) : this.showError(emptyText))),
      catchError((failure: unknown) => {
        this.showError('Login not found');
        // After an `HttpError` the stream goes on as if the child had no login, and ends with an
        // empty list. Other failures are passed on to the subscriber.
        if (failure instanceof HttpError) return of(false);
        throw failure;
      }),
      switchMap((isPlayer) => (isPlayer ? rows : of([]))),
    );
  }

  private withTexts<Result>(
    request: () => Promise<Result>,
    texts: { readonly waiting: string; readonly done: string; readonly failed: string },
  ): Observable<Result> {
    // `defer` calls `request` on subscription. `challenges` and `leaderboard` build this
    // observable before the login is known, so a promise created right here would query the
    // service even for a child without a login.
    return this.overlays.withLoaderWhileReading(texts.waiting, defer(request)).pipe(
      tap({
        next: () => this.overlays.toast(texts.done, { duration: 2500 }),
        error: () => this.showError(texts.failed),
      }),
    );
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
