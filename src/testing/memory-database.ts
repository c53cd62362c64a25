import {
  asapScheduler,
  BehaviorSubject,
  combineLatest,
  concat,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  finalize,
  firstValueFrom,
  map,
  NEVER,
  Observable,
  of,
  subscribeOn,
  switchMap,
  tap,
} from 'rxjs';
import { hasIndex } from '../../local-platform/database/indexes.ts';
import {
  type Json,
  newKey,
  RecordTree,
  type Storable,
  type TreeQuery,
} from '../../local-platform/database/record-tree.ts';
import type { Database, KeyRange, ListQuery, WithKey } from '../services/cloud/database.ts';
import { joinPath } from '../services/cloud/join-path.ts';

/**
 * An in-memory database for one test. It responds asynchronously, like the real one. Tests can make
 * it reject reads and writes, respond slowly or go offline.
 */
export class MemoryDatabase implements Database {
  /** The stored records. Read them to check writes. Change them to simulate other phones. */
  readonly records: RecordTree;
  /** The paths of all live reads that are still subscribed. Closed pages should leave none. */
  readonly openReads: string[] = [];

  /** The paths of the open reads that have had a value. */
  private readonly readsWithValue = new Map<object, string>();

  failsSignIn = false;
  /** Reads at and below these paths fail. */
  failingReads: readonly string[] = [];
  /** Writes at and below these paths fail. */
  failingWrites: readonly string[] = [];
  /** If true, `mergeIfOnline` writes but returns false, as if its response got lost. */
  losesResponses = false;

  private readonly connected = new BehaviorSubject(true);
  private readonly slow = new BehaviorSubject<readonly string[]>([]);
  private isSignedIn = false;
  /** The records at the moment when the phone went offline. */
  private offlineRecords = new RecordTree();

  constructor(records: Storable = null) {
    this.records = new RecordTree(records);
  }

  /**
   * While offline, writes wait. So do reads, unless another open read has already loaded the same
   * record. Then they return it as it was.
   */
  set online(online: boolean) {
    if (!online) this.offlineRecords = new RecordTree(structuredClone(this.records.read('')));
    this.connected.next(online);
  }

  /** Reads at and below these paths wait until you set this again without their path. */
  set slowReads(paths: readonly string[]) {
    this.slow.next(paths);
  }

  async signIn(): Promise<void> {
    if (this.failsSignIn || !this.connected.value) throw new Error('The sign-in failed');
    this.isSignedIn = true;
  }

  async currentUser(): Promise<{ getIdToken(): Promise<string> } | null> {
    return this.isSignedIn ? { getIdToken: () => Promise.resolve('id-token') } : null;
  }

  reconnect(): void {}

  list(path: string, { orderByChild = '$key', equalTo }: ListQuery): Observable<WithKey<object>[]> {
    if (orderByChild !== '$key' && !hasIndex(path, orderByChild)) {
      throw new Error(`settings/database-indexes.json has no index on ${path}: ${orderByChild}`);
    }
    return this.live(path, { orderBy: orderByChild, equalTo }).pipe(
      map((node) =>
        Object.entries(typeof node === 'object' && node ? node : {}).map(([$key, fields]) => ({
          $key,
          ...(typeof fields === 'object' ? fields : {}),
        })),
      ),
    );
  }

  value(path: string, children?: KeyRange): Observable<unknown> {
    if (path === '.info/connected') return this.connected;
    return this.live(path, children ? { orderBy: '$key', ...children } : null);
  }

  async fetchCompressed(path: string): Promise<unknown> {
    await this.synced();
    if (isWithin(path, this.failingReads)) throw new Error(`Reading ${path} failed`);
    return structuredClone(this.records.read(path));
  }

  prepareCompressed(): void {
    // There is nothing to prepare.
  }

  async keys(path: string): Promise<string[]> {
    await this.synced();
    if (isWithin(path, this.failingReads)) throw new Error(`Reading the keys of ${path} failed`);
    return Object.keys(this.records.read(path) ?? {});
  }

  async synced(): Promise<void> {
    await firstValueFrom(this.connected.pipe(filter(Boolean)));
  }

  newKey(): string {
    return newKey();
  }

  write(path: string, record: Storable): Promise<void> {
    const sent = structuredClone(record);
    return this.send([path], (records) => records.write(path, sent));
  }

  merge(values: Readonly<Record<string, unknown>>): Promise<void> {
    const sent = structuredClone(values);
    return this.send(Object.keys(sent), (records) => records.merge('', sent));
  }

  async mergeIfOnline(values: Readonly<Record<string, unknown>>): Promise<'written' | 'unknown'> {
    if (!this.connected.value) return 'unknown';
    await this.merge(values);
    return this.losesResponses ? 'unknown' : 'written';
  }

  increase(path: string, by: number): Promise<void> {
    return this.send([path], (records) =>
      records.write(path, (Number(records.read(path)) || 0) + by),
    );
  }

  remove(path: string): Promise<void> {
    return this.write(path, null);
  }

  private async send(
    paths: readonly string[],
    change: (records: RecordTree) => void,
  ): Promise<void> {
    // As with the real database, an invalid key fails immediately, even while offline.
    change(new RecordTree());
    await firstValueFrom(this.connected.pipe(filter(Boolean)));
    const failed = paths.find((path) => isWithin(path, this.failingWrites));
    if (failed !== undefined) throw new Error(`Writing ${failed} failed`);
    change(this.records);
  }

  private live(path: string, query: TreeQuery | null): Observable<Json> {
    const values = new Observable<Json>((subscriber) => {
      if (isWithin(path, this.failingReads)) {
        return subscriber.error(new Error(`Reading ${path} failed`));
      }
      return this.records.watch(path, query, (value) => subscriber.next(value));
    });
    return defer(() => {
      const isCached =
        !this.connected.value && !query && isWithin(path, [...this.readsWithValue.values()]);
      const cached = isCached ? of(this.offlineRecords.read(path)) : EMPTY;
      const read = {};
      this.openReads.push(path);
      const canRespond = combineLatest([this.connected, this.slow]).pipe(
        map(([connected, slow]) => connected && !isWithin(path, slow)),
        distinctUntilChanged(),
      );
      const current = canRespond.pipe(
        switchMap((responds) => (responds ? values : NEVER)),
        tap(() => this.readsWithValue.set(read, path)),
      );
      return concat(cached, current).pipe(
        distinctUntilChanged(),
        // Subscribers may change the value.
        map((value) => structuredClone(value)),
        subscribeOn(asapScheduler),
        finalize(() => {
          this.openReads.splice(this.openReads.indexOf(path), 1);
          this.readsWithValue.delete(read);
        }),
      );
    });
  }
}

function isWithin(path: string, parents: readonly string[]): boolean {
  return parents.some((parent) => `${joinPath(path)}/`.startsWith(`${joinPath(parent)}/`));
}
