/** What the database can store. A list becomes a record with its indexes as keys. */
export type Json =
  string | number | boolean | null | readonly Json[] | { readonly [key: string]: Json };

/** What can be written. `Json` alone would exclude records whose type is an interface. */
export type Storable = Json | object;

export type Keys = readonly string[];

export type TreeNode = Branch | string | number | boolean;

class Branch {
  readonly children = new Map<string, TreeNode>();
  /** Cached until something below changes, so that repeated reads are fast. */
  snapshot: Json = null;
}

export class BadWrite extends Error {}

export class BadKey extends BadWrite {
  constructor(key: string) {
    super(`A key can't be empty or contain . # $ / [ ] or control characters: "${key}"`);
    this.name = 'BadKey';
  }
}

/** Skips empty segments: "/Club//Type2/" is the same as "Club/Type2". */
export function splitPath(path: string): Keys {
  return path
    .split('/')
    .filter((key) => key !== '')
    .map(validateKey);
}

function validateKey(key: string): string {
  if (!/^[^.#$/[\]\p{Cc}]+$/u.test(key)) throw new BadKey(key);
  return key;
}

/** Undefined for null, and for records without any value. The database doesn't store these. */
export function toNode(value: Storable): TreeNode | undefined {
  if (value === undefined) throw new TypeError("A record can't contain undefined");
  if (value === null) return undefined;
  if (typeof value !== 'object') return value;
  const branch = new Branch();
  for (const [key, child] of Object.entries(value)) {
    const node = toNode(child);
    if (node !== undefined) branch.children.set(validateKey(key), node);
  }
  return branch.children.size ? branch : undefined;
}

/** Returns the changed tree, without branches that have become empty. */
export function setNode(
  tree: TreeNode | undefined,
  [key, ...deeper]: Keys,
  node: TreeNode | undefined,
): TreeNode | undefined {
  if (key === undefined) return node;
  if (!(tree instanceof Branch) && node === undefined) return tree;
  const branch = tree instanceof Branch ? tree : new Branch();
  const child = setNode(branch.children.get(key), deeper, node);
  if (child === undefined) branch.children.delete(key);
  else branch.children.set(key, child);
  branch.snapshot = null;
  return branch.children.size ? branch : undefined;
}

export function nodeAt(tree: TreeNode | undefined, keys: Keys): TreeNode | undefined {
  return keys.reduce((node, key) => childOf(node, key), tree);
}

function childOf(node: TreeNode | undefined, key: string): TreeNode | undefined {
  return node instanceof Branch ? node.children.get(key) : undefined;
}

/** In key order: whole numbers first, by value, then text. */
export function snapshotOf(node: TreeNode | undefined): Json {
  if (!(node instanceof Branch)) return node ?? null;
  // JavaScript objects put whole numbers first, by value. The other keys keep the sorted order.
  node.snapshot ??= Object.fromEntries(
    [...node.children]
      .sort(([one], [other]) => (one < other ? -1 : 1))
      .map(([key, child]) => [key, snapshotOf(child)]),
  );
  return node.snapshot;
}

/** The deepest paths at which the two nodes differ. */
export function differences(
  before: TreeNode | undefined,
  after: TreeNode | undefined,
  path: Keys,
): Keys[] {
  if (before === after) return [];
  if (!(before instanceof Branch && after instanceof Branch)) return [path];
  const keys = new Set([...before.children.keys(), ...after.children.keys()]);
  return [...keys].flatMap((key) =>
    differences(before.children.get(key), after.children.get(key), [...path, key]),
  );
}

export function isRecord(value: Json): value is { readonly [key: string]: Json } {
  return typeof value === 'object' && value !== null;
}
