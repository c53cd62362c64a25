import { isRecord, type Json, type Keys } from './tree-node.ts';

/**
 * Selects children by key (`orderBy` is `$key`) or by a field. `equalTo` only matches values of the
 * same type. `after` and `before` always compare keys, and leave out the key itself. Without any
 * limit, all children match.
 */
export interface TreeQuery {
  readonly orderBy: string;
  readonly equalTo?: string | number | boolean | null;
  readonly after?: string;
  readonly before?: string;
  readonly last?: number;
}

/** A new value, with its path relative to the node. The path is '' for the node itself. */
export type Change = readonly [path: string, value: Json];

export function applyQuery(node: Json, query: TreeQuery | null): Json {
  if (!isLimited(query)) return node;
  if (!isRecord(node)) return null;
  const matching = Object.entries(node).filter(([key, child]) => matches(query, key, child));
  const listed = query.last === undefined ? matching : matching.slice(-query.last);
  return listed.length ? Object.fromEntries(listed) : null;
}

/** Tracks what one query returns, and reports only the children that changed. */
export class LiveQuery {
  private readonly query: TreeQuery | null;
  private listed = new Map<string, Json>();

  constructor(query: TreeQuery | null) {
    this.query = query;
  }

  reset(node: Json): Change[] {
    const list = applyQuery(node, this.query);
    this.listed = new Map(isRecord(list) ? Object.entries(list) : []);
    return [['', list]];
  }

  changes(paths: readonly Keys[], read: (path: Keys) => Json): Change[] {
    const { query, listed } = this;
    if (!isLimited(query)) return paths.map((path) => [path.join('/'), read(path)]);
    if (query.last !== undefined) return this.limitedChanges(read([]));
    return [...new Set(paths.map(([key]) => key!))].flatMap((key): Change[] => {
      const child = read([key]);
      if (child !== null && matches(query, key, child)) {
        listed.set(key, child);
        return [[key, child]];
      }
      return listed.delete(key) ? [[key, null]] : [];
    });
  }

  /** With `last`, a new child can push another one out of the list. */
  private limitedChanges(node: Json): Change[] {
    const before = this.listed;
    this.reset(node);
    const gone = [...before.keys()].filter((key) => !this.listed.has(key));
    const changed = [...this.listed].filter(([key, child]) => before.get(key) !== child);
    return [...gone.map((key): Change => [key, null]), ...changed];
  }
}

function isLimited(query: TreeQuery | null): query is TreeQuery {
  return [query?.equalTo, query?.after, query?.before, query?.last].some(
    (limit) => limit !== undefined,
  );
}

function matches(query: TreeQuery, key: string, child: Json): boolean {
  const { orderBy, equalTo, after = '', before } = query;
  if (equalTo !== undefined) {
    return (orderBy === '$key' ? key : fieldAt(child, orderBy)) === equalTo;
  }
  return key > after && (before === undefined || key < before);
}

function fieldAt(record: Json, path: string): Json {
  let value = record;
  for (const key of path.split('/')) {
    value = isRecord(value) && Object.hasOwn(value, key) ? value[key]! : null;
  }
  return value;
}
