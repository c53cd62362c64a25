import { InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';

/** Selects all children in key order, or those whose key or field equals a value. */
export interface ListQuery {
  readonly orderByKey?: true;
  readonly orderByChild?: string;
  readonly equalTo?: string | number | boolean | null;
}

/** Selects children whose keys come after one key, before another, or both. Excludes these keys. */
export interface KeyRange {
  readonly after?: string;
  readonly before?: string;
  /** Limits the result to this many children, those with the last keys. */
  readonly last?: number;
}

/** A record with its key. */
export type WithKey<T> = T & { $key: string };

/**
 * The realtime database. Reads are live until they are unsubscribed. The promises of writes stay
 * pending while the phone is offline.
 */
export interface Database {
  /** All reads and writes need this first. */
  signIn(): Promise<void>;
  /** The signed-in user. Their ID token is needed for the GraphQL server. */
  currentUser(): Promise<{ getIdToken(): Promise<string> } | null>;

  /**
   * Opens a new connection at once, also in place of one that hangs. By itself, the database retries
   * after longer and longer waits. Also signs in again if the cloud has ended the sign-in.
   */
  reconnect(): void;

  list(path: string, query: ListQuery): Observable<WithKey<object>[]>;
  /** The whole node, or only some of its children. */
  value(path: string, children?: KeyRange): Observable<unknown>;
  /** Reads the whole node once, compressed. Many records arrive in a fraction of the time. */
  fetchCompressed(path: string): Promise<unknown>;
  /** Makes the next `fetchCompressed` faster. */
  prepareCompressed(): void;
  /** Reads only the keys of a node's children, once and in order. */
  keys(path: string): Promise<string[]>;

  /**
   * Resolves after a round trip to the database. Live reads then contain all changes from before
   * the call. Without it, a read can return old data that another read has left in the cache.
   */
  synced(): Promise<void>;

  /** Creates a unique key without a request. It sorts after all earlier keys. */
  newKey(): string;
  write(path: string, record: unknown): Promise<void>;
  /** Replaces all values at these paths or none. No path may be inside another. */
  merge(values: Readonly<Record<string, unknown>>): Promise<void>;
  /**
   * Like `merge`, but not queued while offline. Sent later, it could overwrite newer changes of
   * other people. "unknown" means that there was no response. The values may have been written
   * anyway.
   */
  mergeIfOnline(values: Readonly<Record<string, unknown>>): Promise<'written' | 'unknown'>;
  /** Adds to the number at the path. Simultaneous additions from other phones aren't lost. */
  increase(path: string, by: number): Promise<void>;
  remove(path: string): Promise<void>;
}

declare global {
  /** Set by `src/connect.ts`, a bundle that runs before all others. */
  var cloudDatabase: Database;
}

export const DATABASE = new InjectionToken<Database>('the realtime database', {
  providedIn: 'root',
  factory: () => globalThis.cloudDatabase,
});
