/*
 * Adds up the unread notifications in a member's inbox for sessions and, on request, the one for
 * events. The mode decides how long each inbox is read and whether its number may rise again.
 */
import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  EMPTY,
  map,
  type Observable,
  of,
  scan,
  startWith,
  switchMap,
  take,
} from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { inboxPath, type MemberNotification, unreadCount } from './member-notification.ts';

/**
 * When a page counts unread notifications: live, once when it opens, again at each visit, or never.
 * With "once", reading them still lowers the number.
 */
export type UnreadCountMode = 'live' | 'once' | 'each-visit' | 'never';

@Injectable({ providedIn: 'root' })
export class UnreadNotifications {
  private readonly firebase = inject(FirebaseService);

  count(
    person: PersonKeys,
    when: UnreadCountMode,
    { withEvents = false, visitsAgain = EMPTY as Observable<void> } = {},
  ): Observable<number> {
    // Completes without a value, so the caller gets no number, not even 0.
    if (when === 'never') return EMPTY;
    const read = (inbox: string) => {
      const unread = this.unread(inbox);
      if (when === 'each-visit') return unread.pipe(take(1));
      // Keeps the lowest count so far for each inbox: 5, 3, 4 comes out as 5, 3, 3.
      return when === 'once' ? unread.pipe(scan((least, now) => Math.min(least, now))) : unread;
    };
    // `combineLatest` waits for a value from both. Starting with 0 lets the sessions' count show
    // before the events are read.
    const events = withEvents ? read(inboxPath(person, 'Event')).pipe(startWith(0)) : of(0);
    const all = combineLatest([read(inboxPath(person)), events]).pipe(
      map(([ofSessions, ofEvents]) => ofSessions + ofEvents),
    );
    if (when !== 'each-visit') return all;
    // The first visit counts without a signal from `visitsAgain`. Each later signal drops the
    // previous read and starts a new one.
    return visitsAgain.pipe(
      startWith(undefined),
      switchMap(() => all),
    );
  }

  private unread(inbox: string): Observable<number> {
    return this.firebase.getAll<MemberNotification>(inbox).pipe(map(unreadCount), retryOnRevisit());
  }
}
