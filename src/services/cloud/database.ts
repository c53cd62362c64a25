import { InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';

/** Which children a list holds: all in key order, or those whose key or child field equals a value. */
export interface ListQuery {
  readonly orderByKey?: true;
  readonly orderByChild?: string;
  readonly equalTo?: string | number | boolean | null;
}

/** The children of a node whose keys lie after one key, before one, or between two. */
export interface KeyRange {
  readonly after?: string;
  readonly before?: string;
  /** Only so many of them, those with the last keys. */
  readonly last?: number;
}

/** A child of a listed node: its own fields and its key. */
export type WithKey<T> = T & { $key: string };

/**
 * What the app asks of the realtime database. Reads are live until they are unsubscribed; writes
 * settle when the database has answered, which offline can take until the phone is online again.
 */
export interface Database {
  /** Lets the app in. Every read and write comes after it. */
  signIn(): Promise<void>;
  /** Whom the database takes the app for; its ID token proves that to the GraphQL server. */
  signedIn(): Promise<{ getIdToken(): Promise<string> } | null>;

  /** Without a connection, tries at once to have one again. By itself it tries ever more rarely. */
  reconnect(): void;

  list(path: string, query: ListQuery): Observable<WithKey<object>[]>;
  /** The whole node, or only those of its children. */
  value(path: string, children?: KeyRange): Observable<unknown>;
  /** The whole node, once and packed on its way: many records come so in a fraction of the time. */
  fetchCompressed(path: string): Promise<unknown>;
  /** What the first of them needs, made ready before somebody waits for it. */
  prepareCompressed(): void;
  /** Those of a node's children in their order, once, without what they hold. */
  keys(path: string): Promise<string[]>;

  /**
   * Ends with an answer of the database that came after the call: by then the reads hold all that
   * had happened before it. Otherwise a read can give what the phone remembers of another one.
   */
  synced(): Promise<void>;

  /** Unique, and sorted after every key made before it; made on the phone. */
  newKey(): string;
  write(path: string, record: unknown): Promise<void>;
  /** Replaces the values at these paths, none of which lies inside another: all of them, or none. */
  merge(values: Readonly<Record<string, unknown>>): Promise<void>;
  /**
   * The same, but now or never. Without a connection the other writes wait for one, and come then
   * after whatever others have written meanwhile. Gives false when no answer came: the answer alone
   * may have got lost.
   */
  mergeIfOnline(values: Readonly<Record<string, unknown>>): Promise<boolean>;
  /** Adds to the number at the path; of two phones that do so at the same moment, both count. */
  increase(path: string, by: number): Promise<void>;
  remove(path: string): Promise<void>;
}

declare global {
  /** The cloud's own, opened by a bundle that runs before all others: `src/connect.tsx`. */
  var cloudDatabase: Database;
}

export const DATABASE = new InjectionToken<Database>('the realtime database', {
  providedIn: 'root',
  factory: () => globalThis.cloudDatabase,
});
