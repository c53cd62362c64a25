import { isRecord, type Json, type Keys } from './tree-node.ts';

/**
 * The children whose key (`$key`) or field equals a value of the same type, or whose key lies after
 * and before others, or the last so many of them; all when it names none of these.
 */
export interface TreeQuery {
  readonly orderBy: string;
  readonly equalTo?: string | number | boolean | null;
  readonly after?: string;
  readonly before?: string;
  readonly last?: number;
}

/** A new value at a path below a node; the path is '' when it is the node's own value. */
export type Change = readonly [path: string, value: Json];

export function applyQuery(node: Json, query: TreeQuery | null): Json {
  if (!isLimited(query)) return node;
  if (!isRecord(node)) return null;
  const matching = Object.entries(node).filter(([key, child]) => matches(query, key, child));
  const listed = query.last === undefined ? matching : matching.slice(-query.last);
  return listed.length ? Object.fromEntries(listed) : null;
}

/** Tells the changes of a node as someone sees them who sees only the children that a query lists. */
export class LiveQuery {
  private readonly query: TreeQuery | null;
  private listed = new Map<string, Json>();

  constructor(query: TreeQuery | null) {
    this.query = query;
  }

  whole(node: Json): Change[] {
    const list = applyQuery(node, this.query);
    this.listed = new Map(isRecord(list) ? Object.entries(list) : []);
    return [['', list]];
  }

  changes(paths: readonly Keys[], read: (path: Keys) => Json): Change[] {
    const { query, listed } = this;
    if (!isLimited(query)) return paths.map((path) => [path.join('/'), read(path)]);
    if (query.last !== undefined) return this.moved(read([]));
    return [...new Set(paths.map(([key]) => key!))].flatMap((key): Change[] => {
      const child = read([key]);
      if (child !== null && matches(query, key, child)) {
        listed.set(key, child);
        return [[key, child]];
      }
      return listed.delete(key) ? [[key, null]] : [];
    });
  }

  /** Where only so many are listed, a child that comes drives another one out. */
  private moved(node: Json): Change[] {
    const before = this.listed;
    this.whole(node);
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
