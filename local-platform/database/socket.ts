import { setTimeout as wait } from 'node:timers/promises';
import type { WebSocket } from 'ws';
import type { FaultInjection } from '../fault-injection.ts';
import { signedInUser } from '../sign-in/anonymous-sign-in.ts';
import { type Change, type Json, newKey, type RecordTree, type TreeQuery } from './record-tree.ts';
import { applyQuery } from './tree-query.ts';

interface Message {
  /** "d" for the actions of an app, "c" for those that check the connection. */
  readonly t: string;
  readonly d: { readonly r: number; readonly a: string; readonly b: Body };
}

/** What an action is about: a path, and with it a value to write or a query and its tag. */
interface Body {
  readonly p: string;
  readonly d: Json;
  readonly q?: SentQuery;
  readonly t?: number;
  /** Comes with a transaction: the hash of the value that it began with. */
  readonly h?: string;
  /** Comes with the sign-in: the token that the app has got for it. */
  readonly cred?: string;
}

/** The children between `sp` and `ep`, by key (`i` is ".key") or by a field. */
interface SentQuery {
  readonly i?: string;
  readonly sp?: TreeQuery['equalTo'];
  readonly ep?: TreeQuery['equalTo'];
  /** Whether the ends belong to the range. */
  readonly sin?: boolean;
  readonly ein?: boolean;
  /** Only so many children, from the left or the right end of the range. */
  readonly l?: number;
  readonly vf?: 'l' | 'r';
}

/** Its message is the status that the SDK reports to the app. */
class Refusal extends Error {}

/** One app's connection to the database, in the protocol of the official SDK. */
export class DatabaseSocket {
  private readonly socket: WebSocket;
  private readonly database: RecordTree;
  private readonly faults: FaultInjection;
  /** The end of each live read, by its query's tag or, for a whole node, by its path. */
  private readonly reads = new Map<number | string, () => void>();
  /** Writes that the app has left for the moment when its connection ends. */
  private farewells: { readonly action: string; readonly body: Body }[] = [];
  private isSignedIn = false;
  private received = '';
  private missingPieces = 0;
  private sent: Promise<unknown> = Promise.resolve();

  constructor(socket: WebSocket, host: string, database: RecordTree, faults: FaultInjection) {
    this.socket = socket;
    this.database = database;
    this.faults = faults;
    socket.on('message', (piece) => this.receive(String(piece)));
    socket.on('error', () => socket.terminate());
    socket.on('close', () => this.leave());
    this.send('c', { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: newKey() } });
  }

  /** A long message comes in pieces, their number ahead of them. A lone "0" keeps the line open. */
  private receive(piece: string): void {
    if (!this.missingPieces && /^\d+$/.test(piece)) {
      this.missingPieces = Number(piece);
      return;
    }
    this.received += piece;
    this.missingPieces = Math.max(0, this.missingPieces - 1);
    if (this.missingPieces) return;
    const text = this.received;
    this.received = '';
    try {
      this.handle(JSON.parse(text));
    } catch {
      // Whoever speaks another language here can't bring the platform down.
      this.socket.close(1002);
    }
  }

  private handle({ t: layer, d: request }: Message): void {
    if (layer === 'c') this.send('c', { t: 'o', d: null });
    else this.send('d', { r: request.r, b: this.answer(request.a, request.b) });
  }

  private answer(action: string, body: Body): { s: string; d: Json } {
    try {
      return { s: 'ok', d: this.carryOut(action, body) ?? null };
    } catch (error) {
      return { s: error instanceof Refusal ? error.message : 'error', d: String(error) };
    }
  }

  private carryOut(action: string, body: Body): Json | void {
    switch (action) {
      case 'auth':
        this.isSignedIn = signedInUser(body.cred ?? '') !== undefined;
        if (!this.isSignedIn) throw new Refusal('expired_token');
        return;
      case 'unauth':
        this.isSignedIn = false;
        return;
      case 'q':
        return this.listen(body);
      case 'n':
        return this.endRead(body.t ?? body.p);
      case 'g':
        return applyQuery(this.database.read(this.readable(body.p)), listQuery(body.q));
      case 'p':
        return this.write(body, [body.p], () => this.database.write(body.p, this.resolved(body)));
      case 'm': {
        const fields = body.d as Record<string, Json>;
        const paths = Object.keys(fields).map((name) => `${body.p}/${name}`);
        return this.write(body, paths, () => this.database.merge(body.p, fields));
      }
      case 'o':
      case 'om':
        this.farewells.push({ action: action === 'o' ? 'p' : 'm', body });
        return;
      case 'oc':
        this.farewells = this.farewells.filter(
          (farewell) => !`${farewell.body.p}/`.startsWith(`${body.p}/`),
        );
        return;
      default:
      // Statistics: nobody counts here.
    }
  }

  private listen({ p: path, q: query, t: tag }: Body): void {
    const read = tag ?? path;
    this.endRead(read);
    const end = this.database.watchChanges(this.readable(path), listQuery(query), (changes) =>
      this.tell(path, tag, changes),
    );
    this.reads.set(read, end);
  }

  private tell(path: string, tag: number | undefined, changes: readonly Change[]): void {
    const [[place, value]] = changes as [Change];
    this.send(
      'd',
      changes.length === 1
        ? { a: 'd', b: { p: `${path}/${place}`, d: value, t: tag } }
        : { a: 'm', b: { p: path, d: Object.fromEntries(changes), t: tag } },
    );
  }

  private endRead(read: number | string): void {
    this.reads.get(read)?.();
    this.reads.delete(read);
  }

  private write({ h: hash }: Body, paths: readonly string[], change: () => void): void {
    if (hash !== undefined) throw new Refusal('unsupported_transaction');
    if (!this.isSignedIn || paths.some((path) => this.faults.refusesWrite(path)))
      throw new Refusal('permission_denied');
    change();
  }

  /** The app can send what is to be added to a number in place of the number. */
  private resolved({ p: path, d: sent }: Body): Json {
    const { increment } = (sent as { '.sv'?: { increment?: number } } | null)?.['.sv'] ?? {};
    return increment === undefined ? sent : (Number(this.database.read(path)) || 0) + increment;
  }

  private readable(path: string): string {
    if (!this.isSignedIn || this.faults.refusesRead(path)) throw new Refusal('permission_denied');
    return path;
  }

  private leave(): void {
    for (const end of this.reads.values()) end();
    for (const { action, body } of this.farewells) this.answer(action, body);
  }

  /** Long messages go out whole: in pieces, a character of two units could be cut in the middle. */
  private send(layer: 'c' | 'd', message: object): void {
    const text = JSON.stringify({ t: layer, d: message });
    const { delay } = this.faults.current;
    this.sent = Promise.all([this.sent, delay && wait(delay)]).then(() => this.socket.send(text));
  }
}

/**
 * The app asks for whole nodes, for the children with a certain key or field value, and for those
 * whose keys lie after or before one, or the last so many of them.
 */
function listQuery(sent: SentQuery = {}): TreeQuery | null {
  const { i: index = '', sp: start, ep: end, sin, ein, l: last, vf: side, ...others } = sent;
  const isOdd = Object.keys(others).length > 0 || side === 'l';
  if (start === undefined && end === undefined && last === undefined && !isOdd) return null;
  const isByKey = index === '.key';
  if (isByKey && !isOdd && !sin && !ein) {
    const [after, before] = [start, end].map((key) => (key === undefined ? key : `${key}`));
    return { orderBy: '$key', after, before, last };
  }
  if (
    start === undefined ||
    start !== end ||
    last !== undefined ||
    isOdd ||
    !(isByKey || /^[^.]/.test(index))
  ) {
    throw new Refusal('unsupported_query');
  }
  return { orderBy: isByKey ? '$key' : index, equalTo: start };
}
