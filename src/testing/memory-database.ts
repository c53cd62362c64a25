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
import {
  type Json,
  newKey,
  RecordTree,
  type TreeQuery,
} from '../../local-platform/database/record-tree.ts';
import type { Database, KeyRange, ListQuery, WithKey } from '../services/cloud/database.ts';
import { joinPath } from '../services/cloud/join-path.ts';

/**
 * The realtime database for tests, with the records of one test. It answers a moment later, as the
 * real one does, and can refuse, go away and come back.
 */
export class MemoryDatabase implements Database {
  /** What the platform holds: for looking at what was written, and for changes made by others. */
  readonly records: RecordTree;
  /** The paths of the reads that go on. A page that has gone leaves none. */
  readonly openReads: string[] = [];

  /** The paths of those among them that know their record. */
  private readonly answeredReads = new Map<object, string>();

  refusesSignIn = false;
  /** Reads and writes at and below these paths are refused. */
  refusedReads: readonly string[] = [];
  refusedWrites: readonly string[] = [];
  /** The merges that are made now or never arrive, but nobody hears of it. */
  losesAnswers = false;

  private readonly connected = new BehaviorSubject(true);
  private readonly slow = new BehaviorSubject<readonly string[]>([]);
  private isSignedIn = false;
  /** What the phone knows without a connection. */
  private remembered = new RecordTree();

  constructor(records: Json = null) {
    this.records = new RecordTree(records);
  }

  /**
   * Without a connection writes wait, and so do reads, unless another read has brought their record
   * before: then they give it as it was.
   */
  set online(online: boolean) {
    if (!online) this.remembered = new RecordTree(structuredClone(this.records.read('')));
    this.connected.next(online);
  }

  /** Reads at and below these paths get no answer until another list takes the place of this one. */
  set slowReads(paths: readonly string[]) {
    this.slow.next(paths);
  }

  async signIn(): Promise<void> {
    if (this.refusesSignIn || !this.connected.value) throw new Error('The sign-in failed');
    this.isSignedIn = true;
  }

  async signedIn(): Promise<{ getIdToken(): Promise<string> } | null> {
    return this.isSignedIn ? { getIdToken: () => Promise.resolve('id-token') } : null;
  }

  reconnect(): void {}

  list(path: string, { orderByChild = '$key', equalTo }: ListQuery): Observable<WithKey<object>[]> {
    const query = { orderBy: orderByChild, ...(equalTo !== undefined && { equalTo }) };
    return this.live(path, query).pipe(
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
    if (isWithin(path, this.refusedReads)) throw new Error(`${path} was refused`);
    return structuredClone(this.records.read(path));
  }

  prepareCompressed(): void {
    // Nothing to make ready.
  }

  async keys(path: string): Promise<string[]> {
    await this.synced();
    if (isWithin(path, this.refusedReads)) throw new Error(`The keys of ${path} were refused`);
    return Object.keys(this.records.read(path) ?? {});
  }

  async synced(): Promise<void> {
    await firstValueFrom(this.connected.pipe(filter(Boolean)));
  }

  newKey(): string {
    return newKey();
  }

  write(path: string, record: unknown): Promise<void> {
    const sent = structuredClone(record) as Json;
    return this.send([path], (records) => records.write(path, sent));
  }

  merge(values: Readonly<Record<string, unknown>>): Promise<void> {
    const sent = structuredClone(values) as Record<string, Json>;
    return this.send(Object.keys(sent), (records) => records.merge('', sent));
  }

  async mergeIfOnline(values: Readonly<Record<string, unknown>>): Promise<boolean> {
    if (!this.connected.value) return false;
    await this.merge(values);
    return !this.losesAnswers;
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
    nodes: readonly string[],
    change: (records: RecordTree) => void,
  ): Promise<void> {
    // A bad key fails before anything is sent, also without a connection.
    change(new RecordTree());
    await firstValueFrom(this.connected.pipe(filter(Boolean)));
    const refused = nodes.find((node) => isWithin(node, this.refusedWrites));
    if (refused !== undefined) throw new Error(`The write of ${refused} was refused`);
    change(this.records);
  }

  private live(path: string, query: TreeQuery | null): Observable<Json> {
    const node = new Observable<Json>((reader) => {
      if (isWithin(path, this.refusedReads)) {
        return reader.error(new Error(`The read of ${path} was refused`));
      }
      return this.records.watch(path, query, (value) => reader.next(value));
    });
    return defer(() => {
      const isKnown =
        !this.connected.value && !query && isWithin(path, [...this.answeredReads.values()]);
      const known = isKnown ? of(this.remembered.read(path)) : EMPTY;
      const read = {};
      this.openReads.push(path);
      const canAnswer = combineLatest([this.connected, this.slow]).pipe(
        map(([connected, slow]) => connected && !isWithin(path, slow)),
        distinctUntilChanged(),
      );
      const present = canAnswer.pipe(
        switchMap((answers) => (answers ? node : NEVER)),
        tap(() => this.answeredReads.set(read, path)),
      );
      return concat(known, present).pipe(
        distinctUntilChanged(),
        // Readers may change what they get.
        map((value) => structuredClone(value)),
        subscribeOn(asapScheduler),
        finalize(() => {
          this.openReads.splice(this.openReads.indexOf(path), 1);
          this.answeredReads.delete(read);
        }),
      );
    });
  }
}

function isWithin(path: string, refused: readonly string[]): boolean {
  return refused.some((node) => `${joinPath(path)}/`.startsWith(`${joinPath(node)}/`));
}
