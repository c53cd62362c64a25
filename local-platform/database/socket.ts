import { setTimeout as wait } from 'node:timers/promises';
import type { WebSocket } from 'ws';
import type { FaultInjection } from '../fault-injection.ts';
import { signedInUser } from '../sign-in/anonymous-sign-in.ts';
import { hasIndex } from './indexes.ts';
import { type Change, type Json, newKey, type RecordTree, type TreeQuery } from './record-tree.ts';
import { applyQuery } from './tree-query.ts';

interface Message {
  /** "d" for data, "c" for control messages such as pings. */
  readonly t: string;
  readonly d: { readonly r: number; readonly a: string; readonly b: Body };
}

/** `p` is a path, `d` the value to write, `q` a query and `t` the query's tag. */
interface Body {
  readonly p: string;
  readonly d: Json;
  readonly q?: SentQuery;
  readonly t?: number;
  /** Only in transactions: the hash of the value they started from. */
  readonly h?: string;
  /** Only in sign-ins: the app's token. */
  readonly cred?: string;
}

/** The children from `sp` to `ep`, by key (`i` is ".key") or by the field that `i` names. */
interface SentQuery {
  readonly i?: string;
  readonly sp?: TreeQuery['equalTo'];
  readonly ep?: TreeQuery['equalTo'];
  /** Whether the start and the end are part of the range. */
  readonly sin?: boolean;
  readonly ein?: boolean;
  /** The maximum number of children, from the left or right end of the range. */
  readonly l?: number;
  readonly vf?: 'l' | 'r';
}

/** The message is the status code that the SDK reports to the app. */
class StatusError extends Error {}

/** One app's connection to the database, in the protocol of the official SDK. */
export class DatabaseSocket {
  private readonly socket: WebSocket;
  private readonly database: RecordTree;
  private readonly faults: FaultInjection;
  /** Functions that stop the live reads, by the query's tag or, without a query, by path. */
  private readonly reads = new Map<number | string, () => void>();
  /** Writes that the app registered with `onDisconnect`. They run when its connection closes. */
  private disconnectWrites: { readonly action: string; readonly body: Body }[] = [];
  private isSignedIn = false;
  private received = '';
  private missingFrames = 0;
  private sent: Promise<unknown> = Promise.resolve();

  constructor(socket: WebSocket, host: string, database: RecordTree, faults: FaultInjection) {
    this.socket = socket;
    this.database = database;
    this.faults = faults;
    socket.on('message', (frame) => this.receive(String(frame)));
    socket.on('error', () => socket.terminate());
    socket.on('close', () => this.handleClose());
    this.send('c', { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: newKey() } });
  }

  /**
   * The SDK splits a long message into frames and sends their number first. A single "0" only keeps
   * the connection open.
   */
  private receive(frame: string): void {
    if (!this.missingFrames && /^\d+$/.test(frame)) {
      this.missingFrames = Number(frame);
      return;
    }
    this.received += frame;
    this.missingFrames = Math.max(0, this.missingFrames - 1);
    if (this.missingFrames) return;
    const text = this.received;
    this.received = '';
    try {
      this.handle(JSON.parse(text));
    } catch {
      // This isn't the SDK's protocol. Only this connection closes, and the platform keeps running.
      this.socket.close(1002);
    }
  }

  private handle({ t: layer, d: request }: Message): void {
    if (layer === 'c') this.send('c', { t: 'o', d: null });
    else this.send('d', { r: request.r, b: this.respond(request.a, request.b) });
  }

  private respond(action: string, body: Body): { s: string; d: Json } {
    try {
      return { s: 'ok', d: this.execute(action, body) ?? null };
    } catch (error) {
      return { s: error instanceof StatusError ? error.message : 'error', d: String(error) };
    }
  }

  private execute(action: string, body: Body): Json | void {
    switch (action) {
      case 'auth':
        this.isSignedIn = signedInUser(body.cred ?? '') !== undefined;
        if (!this.isSignedIn) throw new StatusError('expired_token');
        return;
      case 'unauth':
        this.isSignedIn = false;
        return;
      case 'q':
        return this.listen(body);
      case 'n':
        return this.stopRead(body.t ?? body.p);
      case 'g':
        return applyQuery(this.database.read(this.checkReadable(body.p)), toTreeQuery(body.q));
      case 'p':
        return this.write(body, [body.p], () =>
          this.database.write(body.p, this.resolveValue(body)),
        );
      case 'm': {
        const fields = body.d as Record<string, Json>;
        const paths = Object.keys(fields).map((name) => `${body.p}/${name}`);
        return this.write(body, paths, () => this.database.merge(body.p, fields));
      }
      case 'o':
      case 'om':
        this.disconnectWrites.push({ action: action === 'o' ? 'p' : 'm', body });
        return;
      case 'oc':
        this.disconnectWrites = this.disconnectWrites.filter(
          (write) => !`${write.body.p}/`.startsWith(`${body.p}/`),
        );
        return;
      default:
      // Ignores usage statistics, which the SDK sends too.
    }
  }

  /** Returns the warning of the real database if the query has no index. The SDK logs it. */
  private listen({ p: path, q: query, t: tag }: Body): Json {
    const read = tag ?? path;
    this.stopRead(read);
    const selected = toTreeQuery(query);
    const stop = this.database.watchChanges(this.checkReadable(path), selected, (changes) =>
      this.sendChanges(path, tag, changes),
    );
    this.reads.set(read, stop);
    const isFast = !selected || selected.orderBy === '$key' || hasIndex(path, selected.orderBy);
    return isFast ? null : { w: ['no_index'] };
  }

  private sendChanges(path: string, tag: number | undefined, changes: readonly Change[]): void {
    const [[childPath, value]] = changes as [Change];
    this.send(
      'd',
      changes.length === 1
        ? { a: 'd', b: { p: `${path}/${childPath}`, d: value, t: tag } }
        : { a: 'm', b: { p: path, d: Object.fromEntries(changes), t: tag } },
    );
  }

  private stopRead(read: number | string): void {
    this.reads.get(read)?.();
    this.reads.delete(read);
  }

  private write({ h: hash }: Body, paths: readonly string[], change: () => void): void {
    if (hash !== undefined) throw new StatusError('unsupported_transaction');
    if (!this.isSignedIn || paths.some((path) => this.faults.refusesWrite(path)))
      throw new StatusError('permission_denied');
    change();
  }

  /** The app can send `increment`, which adds to the current number. */
  private resolveValue({ p: path, d: sent }: Body): Json {
    const { increment } = (sent as { '.sv'?: { increment?: number } } | null)?.['.sv'] ?? {};
    return increment === undefined ? sent : (Number(this.database.read(path)) || 0) + increment;
  }

  private checkReadable(path: string): string {
    if (!this.isSignedIn || this.faults.refusesRead(path))
      throw new StatusError('permission_denied');
    return path;
  }

  private handleClose(): void {
    for (const stop of this.reads.values()) stop();
    for (const { action, body } of this.disconnectWrites) this.respond(action, body);
  }

  /** Sends long messages in one piece. Splitting them could cut an emoji in half. */
  private send(layer: 'c' | 'd', message: object): void {
    const text = JSON.stringify({ t: layer, d: message });
    const { delay } = this.faults.current;
    this.sent = Promise.all([this.sent, delay && wait(delay)]).then(() => this.socket.send(text));
  }
}

/**
 * Supports only the queries that the app uses: whole nodes, children with a certain key or field
 * value, and ranges of keys, which can be limited to the last few.
 */
function toTreeQuery(sent: SentQuery = {}): TreeQuery | null {
  const { i: index = '', sp: start, ep: end, sin, ein, l: last, vf: side, ...others } = sent;
  const isUnsupported = Object.keys(others).length > 0 || side === 'l';
  if (start === undefined && end === undefined && last === undefined && !isUnsupported) return null;
  const isByKey = index === '.key';
  if (isByKey && !isUnsupported && !sin && !ein) {
    const [after, before] = [start, end].map((key) => (key === undefined ? key : `${key}`));
    return { orderBy: '$key', after, before, last };
  }
  if (
    start === undefined ||
    start !== end ||
    last !== undefined ||
    isUnsupported ||
    !(isByKey || /^[^.]/.test(index))
  ) {
    throw new StatusError('unsupported_query');
  }
  return { orderBy: isByKey ? '$key' : index, equalTo: start };
}
