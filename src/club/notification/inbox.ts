import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { inboxPath, type MemberNotification } from './member-notification.ts';

/** As the club's programs have written it. */
type ReceivedNotice = WithKey<Partial<MemberNotification>>;

/** What a person has been told. */
@Injectable({ providedIn: 'root' })
export class Inbox {
  private readonly firebase = inject(FirebaseService);

  /** The newest first. */
  live(person: PersonKeys): Observable<ReceivedNotice[]> {
    return this.firebase
      .getAll<Partial<MemberNotification>>(inboxPath(person))
      .pipe(map((notices) => notices.reverse()));
  }

  /** Bells no longer count them. Nobody waits for it. */
  markRead(person: PersonKeys, notices: readonly ReceivedNotice[]): void {
    const merges = notices.map(({ $key }) => ({
      path: `${inboxPath(person)}/${$key}`,
      fields: { Status: 'Read' } satisfies Partial<MemberNotification>,
    }));
    this.firebase
      .updateTogether(merges)
      .catch((error: unknown) => console.error('Notices stay unread', error));
  }
}
