/*
 * Implements the database interface with the Firebase SDK, and with plain REST requests where the
 * SDK lacks an operation or would queue a write. Live reads go through `live`, which attaches a
 * listener for each subscriber and removes it when they unsubscribe. `node` turns paths into
 * references for the SDK and for REST addresses alike, so surplus slashes make no difference in
 * either. REST requests carry the ID token of the signed-in user, so the sign-in has to come
 * first.
 */
import {
  child,
  type DatabaseReference,
  type DataSnapshot,
  endBefore,
  equalTo,
  get,
  getDatabase,
  goOffline,
  goOnline,
  increment,
  limitToLast,
  onValue,
  orderByChild,
  orderByKey,
  push,
  query,
  type Query,
  type QueryConstraint,
  ref,
  remove,
  set,
  startAfter,
  update,
} from 'firebase/database';
import { filter, firstValueFrom, Observable } from 'rxjs';
import { abandonSignIn, cloudProject, cloudUser, signInToCloud } from './cloud-project.ts';
import type { Database, KeyRange, ListQuery, WithKey } from './database.ts';
import { joinPath } from './join-path.ts';
import { WorkerFetch } from './worker-fetch.ts';

/** Milliseconds. */
const REQUEST_TIMEOUT = 15_000;

export class CloudDatabase implements Database {
  private readonly workerFetch = new WorkerFetch();

  /** Also opens the connection, so that it doesn't wait for the sign-in. */
  signIn(): Promise<void> {
    root();
    return signInToCloud();
  }

  currentUser(): Promise<{ getIdToken(): Promise<string> } | null> {
    return cloudUser();
  }

  reconnect(): void {
    const database = getDatabase(cloudProject());
    // Without this, `signInToCloud` below would return the promise of the earlier attempt, even if
    // that one hangs or has long succeeded.
    abandonSignIn();
    goOffline(database);
    // If the cloud has ended the sign-in, the database would refuse all reads before the next one.
    const connect = () => goOnline(database);
    // `connect` also handles the failure, because a rejected sign-in would otherwise leave the
    // database offline.
    signInToCloud().then(connect, connect);
  }

  list(path: string, listQuery: ListQuery): Observable<WithKey<object>[]> {
    return live(
      () => query(node(path), ...listConstraints(listQuery)),
      (children) => {
        const records: WithKey<object>[] = [];
        children.forEach((record) => {
          const fields: unknown = record.val();
          // A child that is only a text or number keeps nothing but its key: `count: 2` becomes `{
          // $key: 'count' }`. Firebase allows no `$` in names, so a stored field can't replace
          // `$key`.
          records.push({ $key: record.key, ...(typeof fields === 'object' ? fields : {}) });
        });
        return records;
      },
    );
  }

  value(path: string, children?: KeyRange): Observable<unknown> {
    return live(
      () =>
        children ? query(node(path), orderByKey(), ...rangeConstraints(children)) : node(path),
      (snapshot) => snapshot.val() as unknown,
    );
  }

  async fetchCompressed(path: string): Promise<unknown> {
    const address = await restAddress(path);
    return JSON.parse(await this.workerFetch.fetch(address, REQUEST_TIMEOUT)) as unknown;
  }

  prepareCompressed(): void {
    this.workerFetch.prepare();
  }

  async keys(path: string): Promise<string[]> {
    // The SDK can't read keys alone. Like its own reads, this one waits until the phone is online.
    await firstValueFrom(this.value('.info/connected').pipe(filter(Boolean)));
    // With `shallow`, the server sends `true` in place of each child's content.
    const response = await request(path, { shallow: 'true' });
    if (!response.ok) throw new Error(`Reading the keys of ${path} failed: ${response.status}`);
    // For an empty node the server sends `null`, which gives an empty list.
    return Object.keys(((await response.json()) as object | null) ?? {}).sort();
  }

  async synced(): Promise<void> {
    // The SDK has no cached value for a new path, so it sends a request. Any response will do.
    await get(node(this.newKey())).catch(() => undefined);
  }

  newKey(): string {
    // Only the root has no key.
    return push(root()).key as string;
  }

  /**
   * Because the method is async, an error that `set` throws at once for an invalid value also
   * reaches the caller as a rejection.
   */
  async write(path: string, record: unknown): Promise<void> {
    await set(node(path), record);
  }

  async merge(values: Readonly<Record<string, unknown>>): Promise<void> {
    // The names in `values` are paths from the root. A null removes what is at its path.
    await update(root(), values);
  }

  async mergeIfOnline(values: Readonly<Record<string, unknown>>): Promise<'written' | 'unknown'> {
    // Without the SDK, because it would queue the write while offline and send it later.
    const options = { method: 'PATCH', body: JSON.stringify(values) };
    // After a timeout or a lost connection, the server may still have written the values, so a
    // rejected request counts as "unknown".
    const response = await request('', { print: 'silent' }, options).catch(() => undefined);
    // A server error leaves the outcome open too. Other refusals, such as 401, mean that nothing
    // was written, so they throw.
    if (!response || response.status >= 500) return 'unknown';
    if (!response.ok) throw new Error(`The database rejected the write: ${response.status}`);
    return 'written';
  }

  async increase(path: string, by: number): Promise<void> {
    // The server adds to its own current value, so no outdated number is read here first. A
    // missing value counts as 0.
    await set(node(path), increment(by));
  }

  async remove(path: string): Promise<void> {
    await remove(node(path));
  }
}

/** Sends a request to the database's REST interface, without the SDK. */
async function request(
  path: string,
  parameters: Readonly<Record<string, string>> = {},
  options: RequestInit = {},
): Promise<Response> {
  // The time starts before the ID token is fetched, so a slow token leaves less of it for the
  // response.
  const signal = AbortSignal.timeout(REQUEST_TIMEOUT);
  return fetch(await restAddress(path, parameters), { signal, ...options });
}

async function restAddress(
  path: string,
  parameters: Readonly<Record<string, string>> = {},
): Promise<string> {
  const auth = `${await (await cloudUser())?.getIdToken()}`;
  // For the path `Club//mia`, the address ends with `/Club/mia.json?auth=` and the token.
  return `${node(path).toString()}.json?${new URLSearchParams({ ...parameters, auth })}`;
}

/**
 * `source` is a function so that the query is built on subscription, not when the observable is
 * created. `onValue` returns the function that removes the listener, and RxJS calls it on
 * unsubscribing. An error ends the observable, so reading again takes a new subscription.
 */
function live<T>(source: () => Query, read: (snapshot: DataSnapshot) => T): Observable<T> {
  return new Observable((reader) =>
    onValue(
      source(),
      (snapshot) => reader.next(read(snapshot)),
      (error) => reader.error(error),
    ),
  );
}

function root(): DatabaseReference {
  return ref(getDatabase(cloudProject()));
}

function node(path: string): DatabaseReference {
  const cleanPath = joinPath(path);
  // `child` throws for an empty path, so that one stands for the root. `mergeIfOnline` relies on
  // this.
  return cleanPath ? child(root(), cleanPath) : root();
}

/**
 * Needs `orderByKey` before it in the query. `last` counts within the range: of the keys a, b, c
 * and d, `after: 'a'` with `last: 2` selects c and d.
 */
function rangeConstraints({ after, before, last }: KeyRange): QueryConstraint[] {
  return [
    ...(after === undefined ? [] : [startAfter(after)]),
    ...(before === undefined ? [] : [endBefore(before)]),
    ...(last === undefined ? [] : [limitToLast(last)]),
  ];
}

function listConstraints(listQuery: ListQuery): QueryConstraint[] {
  const order = listQuery.orderByChild ? orderByChild(listQuery.orderByChild) : orderByKey();
  // Null is a value to look for, namely children without the field, so only undefined means that
  // there is no filter.
  return listQuery.equalTo === undefined ? [order] : [order, equalTo(listQuery.equalTo)];
}
