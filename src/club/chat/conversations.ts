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
import { formatForConversation } from './shown-message.ts';

/** Messages in one part: more than two screens of a phone. */
const PART_SIZE = 30;

export interface ShownMessage extends GroupMessage {
  readonly MessageKey: string;
}

/**
 * Consecutive messages. The object stays the same until one of them changes, so that unchanged
 * parts aren't rendered again.
 */
interface ConversationPart {
  /** All keys in this part are lower than this one. */
  readonly end: string;
  readonly messages: readonly ShownMessage[];
  /** If the first part is full, there may be earlier messages. */
  readonly isFull: boolean;
}

export interface Conversation {
  readonly earlier: readonly ConversationPart[];
  /** Messages that have arrived since the conversation was opened. */
  readonly latest: readonly ShownMessage[];
}

/**
 * Reads a group's messages in parts, the latest first. A group can have thousands, and most members
 * only read the last few.
 */
@Injectable({ providedIn: 'root' })
export class Conversations {
  private readonly firebase = inject(FirebaseService);

  /** Reads one more part of earlier messages each time `loadEarlier` emits. */
  live(groupKey: string, loadEarlier: Observable<void>): Observable<Conversation> {
    const path = messagesPath(groupKey);
    const openedAt = this.firebase.newKey(); // keys sort by time
    return combineLatest({
      earlier: this.partsBefore(openedAt, path, loadEarlier),
      latest: this.messages(path, { after: openedAt }),
    });
  }

  private partsBefore(
    end: string,
    path: string,
    loadEarlier: Observable<void>,
  ): Observable<readonly ConversationPart[]> {
    const earlierParts = ([first, ...rest]: readonly ShownMessage[]) =>
      first && rest.length + 1 >= PART_SIZE
        ? loadEarlier.pipe(
            take(1),
            switchMap(() => this.partsBefore(first.MessageKey, path, loadEarlier)),
            startWith([]),
          )
        : of([]);
    return this.messages(path, { before: end, last: PART_SIZE }).pipe(
      scan(keepPushedOut),
      connect((messages) =>
        combineLatest([
          messages.pipe(take(1), switchMap(earlierParts)),
          messages.pipe(map((part) => ({ end, messages: part, isFull: part.length >= PART_SIZE }))),
        ]),
      ),
      map(([parts, part]) => [...parts, part]),
    );
  }

  private messages(path: string, range: KeyRange): Observable<readonly ShownMessage[]> {
    return this.firebase.live<Record<string, GroupMessage>>(path, range).pipe(
      map((found) =>
        safeFlatMap(Object.entries(asRecords<GroupMessage>(found)), ([MessageKey, message]) => ({
          ...formatForConversation(message),
          MessageKey,
        })),
      ),
    );
  }
}

/**
 * A query returns a limited number of messages. One that was written offline arrives late and
 * pushes out the first one. This keeps the first one on the screen.
 */
function keepPushedOut(
  known: readonly ShownMessage[],
  now: readonly ShownMessage[],
): readonly ShownMessage[] {
  const [first] = now;
  return first ? [...known.filter((one) => one.MessageKey < first.MessageKey), ...now] : now;
}
