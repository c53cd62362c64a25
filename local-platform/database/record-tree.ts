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
  toNode,
  type TreeNode,
} from './tree-node.ts';
import { applyQuery, type Change, LiveQuery, type TreeQuery } from './tree-query.ts';

export { BadKey, BadWrite, newKey };
export type { Change, Json, TreeQuery };

type Watcher = (changed: readonly Keys[]) => void;

/**
 * The records of a club: one tree of values, addressed by paths of keys. The values that it hands out
 * are in key order (whole numbers first, by value, then text). They are shared and never change, so
 * whoever wants to change one copies it first.
 */
export class RecordTree {
  private root: TreeNode | undefined;
  private readonly watchers = new Set<Watcher>();

  constructor(root: Json = null) {
    this.root = toNode(root);
  }

  /** Null when nothing is there. */
  read(path: string): Json {
    return this.snapshotAt(splitPath(path));
  }

  write(path: string, value: Json): void {
    this.change([[splitPath(path), value]]);
  }

  /**
   * Replaces each named field whole and leaves the others. A name can be a path to a deeper field, but
   * not to one inside another named field.
   */
  merge(path: string, fields: { readonly [name: string]: Json }): void {
    const node = splitPath(path);
    const values = Object.entries(fields).map(([name, value]) => [splitPath(name), value] as const);
    if (values.some(([field]) => !field.length)) throw new BadKey('');
    const names = new Set(values.map(([field]) => field.join('/')));
    const inner = values.find(([field]) =>
      field.some((_, depth) => names.has(field.slice(0, depth).join('/'))),
    );
    if (inner) throw new BadWrite(`${inner[0].join('/')} is inside another merged field`);
    this.change(values.map(([field, value]) => [[...node, ...field], value]));
  }

  push(path: string, value: Json): string {
    const key = newKey();
    this.write(`${path}/${key}`, value);
    return key;
  }

  /** Calls the listener with the value at once and after each change, until the returned end is called. */
  watch(path: string, query: TreeQuery | null, listener: (value: Json) => void): () => void {
    let seen: Json | undefined;
    return this.watchChanges(path, query, () => {
      const value = applyQuery(this.read(path), query);
      if (value === seen) return;
      seen = value;
      listener(value);
    });
  }

  /** Like `watch`, but tells only what has changed, at a cost that doesn't grow with the list. */
  watchChanges(
    path: string,
    query: TreeQuery | null,
    listener: (changes: readonly Change[]) => void,
  ): () => void {
    const node = splitPath(path);
    const list = new LiveQuery(query);
    const end = this.onWrite((changed) => {
      const concerned = changed.filter((at) => isOnOnePath(at, node));
      if (!concerned.length) return;
      const changes = concerned.some((at) => at.length <= node.length)
        ? list.whole(this.snapshotAt(node))
        : list.changes(
            concerned.map((at) => at.slice(node.length)),
            (below) => this.snapshotAt([...node, ...below]),
          );
      if (changes.length) listener(changes);
    });
    listener(list.whole(this.snapshotAt(node)));
    return end;
  }

  /** Tells the paths that a write has changed, if any. */
  onWrite(watcher: Watcher): () => void {
    this.watchers.add(watcher);
    return () => this.watchers.delete(watcher);
  }

  private change(values: readonly (readonly [Keys, Json])[]): void {
    // Everything is checked before the first value is set: a bad key leaves the tree as it was.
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

function isOnOnePath(one: Keys, other: Keys): boolean {
  return one.every((key, depth) => depth >= other.length || other[depth] === key);
}
