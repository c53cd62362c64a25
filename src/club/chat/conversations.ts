import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  connect,
  map,
  type Observable,
  of,
  scan,
  startWith,
  switchMap,
  take,
} from 'rxjs';
import type { KeyRange } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { type GroupMessage, messagesPath } from './chat-record.ts';
import { inConversation } from './shown-message.ts';

/** How many messages are read at once: more than two screens of a phone. */
const AT_ONCE = 30;

export interface ShownMessage extends GroupMessage {
  readonly MessageKey: string;
}

/** Some messages in their order. It stays the same object as long as none of them changes. */
interface ConversationPart {
  /** The key before which it ends. */
  readonly end: string;
  readonly messages: readonly ShownMessage[];
  /** Whether there can be more before it, if it is the first part. */
  readonly isFull: boolean;
}

export interface Conversation {
  readonly earlier: readonly ConversationPart[];
  /** Those that have come since it was opened. */
  readonly latest: readonly ShownMessage[];
}

/**
 * Reads a group's messages from the newest back, in parts: a group can have thousands, of which a
 * member mostly looks at the last few.
 */
@Injectable({ providedIn: 'root' })
export class Conversations {
  private readonly firebase = inject(FirebaseService);

  /** Each time `wantsEarlier` emits, one more part comes before the others. */
  live(groupKey: string, wantsEarlier: Observable<void>): Observable<Conversation> {
    const path = messagesPath(groupKey);
    const opening = this.firebase.newKey();
    return combineLatest({
      earlier: this.before(opening, path, wantsEarlier),
      latest: this.messages(path, { after: opening }),
    });
  }

  private before(
    end: string,
    path: string,
    wantsEarlier: Observable<void>,
  ): Observable<readonly ConversationPart[]> {
    const older = ([first, ...others]: readonly ShownMessage[]) =>
      first && others.length + 1 >= AT_ONCE
        ? wantsEarlier.pipe(
            take(1),
            switchMap(() => this.before(first.MessageKey, path, wantsEarlier)),
            startWith([]),
          )
        : of([]);
    return this.messages(path, { before: end, last: AT_ONCE }).pipe(
      scan(withDrivenOut),
      connect((messages) =>
        combineLatest([
          messages.pipe(take(1), switchMap(older)),
          messages.pipe(map((part) => ({ end, messages: part, isFull: part.length >= AT_ONCE }))),
        ]),
      ),
      map(([parts, part]) => [...parts, part]),
    );
  }

  private messages(path: string, range: KeyRange): Observable<readonly ShownMessage[]> {
    return this.firebase.live<Record<string, GroupMessage>>(path, range).pipe(
      map((found) =>
        safeFlatMap(Object.entries(asRecords<GroupMessage>(found)), ([MessageKey, message]) => ({
          ...inConversation(message),
          MessageKey,
        })),
      ),
    );
  }
}

/** A message that was written without a connection comes late, and drives out the part's first. */
function withDrivenOut(
  known: readonly ShownMessage[],
  now: readonly ShownMessage[],
): readonly ShownMessage[] {
  const [first] = now;
  return first ? [...known.filter((one) => one.MessageKey < first.MessageKey), ...now] : now;
}
