import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { inboxPath, type MemberNotification } from './member-notification.ts';

/** Other programs write these records, so any field can be missing. */
type ReceivedNotification = WithKey<Partial<MemberNotification>>;

/** A person's notifications. */
@Injectable({ providedIn: 'root' })
export class Inbox {
  private readonly firebase = inject(FirebaseService);

  /** The newest first. */
  live(person: PersonKeys): Observable<ReceivedNotification[]> {
    return this.firebase
      .getAll<Partial<MemberNotification>>(inboxPath(person))
      .pipe(map((notifications) => notifications.reverse()));
  }

  /** The bells then stop counting them. Doesn't wait for the database. */
  markRead(person: PersonKeys, notifications: readonly ReceivedNotification[]): void {
    const merges = notifications.map(({ $key }) => ({
      path: `${inboxPath(person)}/${$key}`,
      fields: { Status: 'Read' } satisfies Partial<MemberNotification>,
    }));
    this.firebase
      .updateTogether(merges)
      .catch((error: unknown) => console.error("Couldn't mark the notifications as read", error));
  }
}
