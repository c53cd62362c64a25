/*
 * Reads, raises and resets the unread count that is stored with each of a member's groups. `live`
 * and `reset` take the key of the member's own record for the group, while `increment` takes the
 * key of the group itself and has to look that record up first.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type MemberGroup, unreadCountsPath } from './chat-record.ts';

/** How many messages of a group each member hasn't read. */
@Injectable({ providedIn: 'root' })
export class UnreadCounts {
  private readonly firebase = inject(FirebaseService);

  live(memberKey: string, memberGroupKey: string): Observable<number | null> {
    return this.firebase.live(`${unreadCountsPath(memberKey)}/${memberGroupKey}/ReadCount`);
  }

  /** Does nothing if the member has no count for this group. */
  async increment(memberKey: string, groupKey: string): Promise<void> {
    // The sender of a message knows the group's key but not the key of each member's record, hence
    // the query by `GroupKey`.
    const ofGroup = { orderByChild: 'GroupKey', equalTo: groupKey };
    const counts = this.firebase.getAllWithQuery<MemberGroup>(unreadCountsPath(memberKey), ofGroup);
    // Uses the first match. An empty list leaves `count` undefined, and nothing is written.
    const [count] = await firstValueFrom(counts);
    if (count)
      await this.firebase.increase(`${unreadCountsPath(memberKey)}/${count.$key}/ReadCount`);
  }

  async reset(memberKey: string, memberGroupKey: string): Promise<void> {
    const read: Partial<MemberGroup> = { ReadCount: 0 };
    await this.firebase.update(memberGroupKey, unreadCountsPath(memberKey), read);
  }
}
