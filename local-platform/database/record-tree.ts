import { newKey } from './new-key.ts';
import {
  BadKey,
  BadWrite,
  differences,
  type Json,
  type Keys,
  nodeAt,
  setNode,
  snapshotOf,
  splitPath,
  type Storable,
  toNode,
  type TreeNode,
} from './tree-node.ts';
import { applyQuery, type Change, LiveQuery, type TreeQuery } from './tree-query.ts';

export { BadKey, BadWrite, newKey };
export type { Change, Json, Storable, TreeQuery };

type Watcher = (changed: readonly Keys[]) => void;

/**
 * A club's records: one tree of values, addressed by path.
 *
 * `read` returns the keys in order: whole numbers by value, then text. Its values are shared, so
 * copy them before you change anything.
 */
export class RecordTree {
  private root: TreeNode | undefined;
  private readonly watchers = new Set<Watcher>();

  constructor(root: Storable = null) {
    this.root = toNode(root);
  }

  /**
   * Returns null if there's nothing at the path. To use a record's fields, name its type, as in
   * `read<Session>(path)`. Nothing checks that the stored record has this type.
   */
  read<T = Json>(path: string): T | null {
    return this.snapshotAt(splitPath(path)) as T | null;
  }

  write(path: string, value: Storable): void {
    this.change([[splitPath(path), value]]);
  }

  /**
   * Replaces each named field and keeps the others. A name can be a path to a deeper field, but not
   * to one inside another named field.
   */
  merge(path: string, fields: object): void {
    const parent = splitPath(path);
    const values = Object.entries(fields).map(([name, value]) => [splitPath(name), value] as const);
    if (values.some(([field]) => !field.length)) throw new BadKey('');
    const names = new Set(values.map(([field]) => field.join('/')));
    const nested = values.find(([field]) =>
      field.some((_, depth) => names.has(field.slice(0, depth).join('/'))),
    );
    if (nested) throw new BadWrite(`${nested[0].join('/')} is inside another merged field`);
    this.change(values.map(([field, value]) => [[...parent, ...field], value]));
  }

  push(path: string, value: Storable): string {
    const key = newKey();
    this.write(`${path}/${key}`, value);
    return key;
  }

  /** Calls the listener at once and after each change. Returns a function that stops this. */
  watch(path: string, query: TreeQuery | null, listener: (value: Json) => void): () => void {
    let seen: Json | undefined;
    return this.watchChanges(path, query, () => {
      const value = applyQuery(this.read(path), query);
      if (value === seen) return;
      seen = value;
      listener(value);
    });
  }

  /** Like `watch`, but reports only what has changed. That is much faster for long lists. */
  watchChanges(
    path: string,
    query: TreeQuery | null,
    listener: (changes: readonly Change[]) => void,
  ): () => void {
    const keys = splitPath(path);
    const list = new LiveQuery(query);
    const stop = this.onWrite((changed) => {
      const relevant = changed.filter((at) => pathsOverlap(at, keys));
      if (!relevant.length) return;
      const changes = relevant.some((at) => at.length <= keys.length)
        ? list.reset(this.snapshotAt(keys))
        : list.changes(
            relevant.map((at) => at.slice(keys.length)),
            (below) => this.snapshotAt([...keys, ...below]),
          );
      if (changes.length) listener(changes);
    });
    listener(list.reset(this.snapshotAt(keys)));
    return stop;
  }

  /** Reports the changed paths after each write. Returns a function that stops this. */
  onWrite(watcher: Watcher): () => void {
    this.watchers.add(watcher);
    return () => this.watchers.delete(watcher);
  }

  private change(values: readonly (readonly [Keys, Storable])[]): void {
    // Validates everything before changing anything: a bad key leaves the tree as it was.
    const nodes = values.map(([keys, value]) => [keys, toNode(value)] as const);
    const changed = nodes.flatMap(([keys, node]) => {
      const differing = differences(nodeAt(this.root, keys), node, keys);
      if (differing.length) this.root = setNode(this.root, keys, node);
      return differing;
    });
    if (changed.length) for (const watcher of this.watchers) watcher(changed);
  }

  private snapshotAt(keys: Keys): Json {
    return snapshotOf(nodeAt(this.root, keys));
  }
}

function pathsOverlap(one: Keys, other: Keys): boolean {
  return one.every((key, depth) => depth >= other.length || other[depth] === key);
}
