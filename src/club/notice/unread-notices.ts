import { inject, Injectable } from '@angular/core';
import { combineLatest, EMPTY, map, type Observable, startWith, switchMap, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { keepLast } from '../../services/cloud/keep-last.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { inboxPath, type MemberNotification, unreadCount } from './member-notification.ts';

/**
 * How a page's bell counts: as the inbox changes, once, or anew at each visit to the page; on the
 * dashboard with the notices of events; or not at all.
 */
export type BellMode =
  | 'live'
  | 'live-with-zero'
  | 'once-with-zero'
  | 'each-visit'
  | 'each-visit-with-events'
  | 'without-number';

/** How many of a person's notices wait to be read. */
@Injectable({ providedIn: 'root' })
export class UnreadNotices {
  private readonly firebase = inject(FirebaseService);

  count(person: PersonKeys, mode: BellMode, visitsAgain: Observable<void>): Observable<number> {
    const sessions = this.unread(inboxPath(person));
    const atEachVisit = (count: Observable<number>) =>
      visitsAgain.pipe(
        startWith(undefined),
        switchMap(() => count),
      );
    switch (mode) {
      case 'live':
      case 'live-with-zero':
        return sessions;
      case 'once-with-zero':
        return sessions.pipe(take(1));
      case 'each-visit':
        return atEachVisit(sessions.pipe(take(1)));
      case 'each-visit-with-events': {
        const events = this.unread(inboxPath(person, 'Event')).pipe(take(1), startWith(0));
        const both = combineLatest([sessions.pipe(take(1)), events]);
        return atEachVisit(both.pipe(map(([ofSessions, ofEvents]) => ofSessions + ofEvents)));
      }
      case 'without-number':
        return EMPTY;
    }
  }

  private unread(inbox: string): Observable<number> {
    return this.firebase.getAll<MemberNotification>(inbox).pipe(map(unreadCount), keepLast());
  }
}
