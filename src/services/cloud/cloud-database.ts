import {
  child,
  type DatabaseReference,
  type DataSnapshot,
  endBefore,
  equalTo,
  get,
  getDatabase,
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
import { cloudProject, cloudUser, signInToCloud } from './cloud-project.ts';
import type { Database, KeyRange, ListQuery, WithKey } from './database.ts';
import { joinPath } from './join-path.ts';
import { WorkerFetch } from './worker-fetch.ts';

/** Milliseconds. */
const LONGEST_ANSWER = 15_000;

/** The platform's realtime database over the official SDK. */
export class CloudDatabase implements Database {
  private readonly largeTexts = new WorkerFetch();

  /**
   * The way to the database opens meanwhile. The SDK would keep it closed until the end of a sign-in
   * that it finds begun; it looks for one in the second turn after its start.
   */
  async signIn(): Promise<void> {
    root();
    await nextTurn();
    await nextTurn();
    return signInToCloud();
  }

  signedIn(): Promise<{ getIdToken(): Promise<string> } | null> {
    return cloudUser();
  }

  reconnect(): void {
    goOnline(getDatabase(cloudProject()));
  }

  list(path: string, listQuery: ListQuery): Observable<WithKey<object>[]> {
    return live(
      () => query(node(path), ...constraints(listQuery)),
      (children) => {
        const listed: WithKey<object>[] = [];
        children.forEach((record) => {
          const fields: unknown = record.val();
          listed.push({ $key: record.key, ...(typeof fields === 'object' ? fields : {}) });
        });
        return listed;
      },
    );
  }

  value(path: string, children?: KeyRange): Observable<unknown> {
    return live(
      () => (children ? query(node(path), orderByKey(), ...between(children)) : node(path)),
      (snapshot) => snapshot.val() as unknown,
    );
  }

  async fetchCompressed(path: string): Promise<unknown> {
    const address = await webAddress(path);
    return JSON.parse(await this.largeTexts.fetch(address, LONGEST_ANSWER)) as unknown;
  }

  prepareCompressed(): void {
    this.largeTexts.prepare();
  }

  async keys(path: string): Promise<string[]> {
    // The SDK has no question that leaves out what lies below the children. Like its own reads, this
    // one waits until there is a connection.
    await firstValueFrom(this.value('.info/connected').pipe(filter(Boolean)));
    const answer = await request(path, { shallow: 'true' });
    if (!answer.ok) throw new Error(`The keys of ${path} were refused: ${answer.status}`);
    return Object.keys(((await answer.json()) as object | null) ?? {}).sort();
  }

  async synced(): Promise<void> {
    // Nobody reads this node, so that the SDK has to ask. A refusal is an answer too.
    await get(node(this.newKey())).catch(() => undefined);
  }

  newKey(): string {
    // A pushed reference always has a key; only the root has none.
    return push(root()).key as string;
  }

  async write(path: string, record: unknown): Promise<void> {
    await set(node(path), record);
  }

  async merge(values: Readonly<Record<string, unknown>>): Promise<void> {
    await update(root(), values);
  }

  async mergeIfOnline(values: Readonly<Record<string, unknown>>): Promise<boolean> {
    // What the SDK has once been given to write, nobody can keep it from sending later.
    const sent = { method: 'PATCH', body: JSON.stringify(values) };
    const answer = await request('', { print: 'silent' }, sent).catch(() => undefined);
    if (!answer || answer.status >= 500) return false;
    if (!answer.ok) throw new Error(`The database has answered ${answer.status}`);
    return true;
  }

  async increase(path: string, by: number): Promise<void> {
    await set(node(path), increment(by));
  }

  async remove(path: string): Promise<void> {
    await remove(node(path));
  }
}

/** Asks the database without the SDK. */
async function request(
  path: string,
  asked: Readonly<Record<string, string>> = {},
  sent: RequestInit = {},
): Promise<Response> {
  const signal = AbortSignal.timeout(LONGEST_ANSWER);
  return fetch(await webAddress(path, asked), { signal, ...sent });
}

async function webAddress(
  path: string,
  asked: Readonly<Record<string, string>> = {},
): Promise<string> {
  const auth = `${await (await cloudUser())?.getIdToken()}`;
  return `${node(path).toString()}.json?${new URLSearchParams({ ...asked, auth })}`;
}

function live<T>(source: () => Query, read: (snapshot: DataSnapshot) => T): Observable<T> {
  return new Observable((reader) =>
    onValue(
      source(),
      (snapshot) => reader.next(read(snapshot)),
      (error) => reader.error(error),
    ),
  );
}

function nextTurn(): Promise<void> {
  return new Promise((begun) => setTimeout(begun));
}

function root(): DatabaseReference {
  return ref(getDatabase(cloudProject()));
}

function node(path: string): DatabaseReference {
  const clean = joinPath(path);
  return clean ? child(root(), clean) : root();
}

function between({ after, before, last }: KeyRange): QueryConstraint[] {
  return [
    ...(after === undefined ? [] : [startAfter(after)]),
    ...(before === undefined ? [] : [endBefore(before)]),
    ...(last === undefined ? [] : [limitToLast(last)]),
  ];
}

function constraints(listQuery: ListQuery): QueryConstraint[] {
  const order = listQuery.orderByChild ? orderByChild(listQuery.orderByChild) : orderByKey();
  return listQuery.equalTo === undefined ? [order] : [order, equalTo(listQuery.equalTo)];
}
