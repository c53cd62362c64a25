type Nested = Map<string, Nested | string>;

/**
 * Parses a form with nested names. `Name[Field]` is a field of a record, `Name[0][Field]` a field
 * of a record in a list, and `Name[]` the next value of a list. All values are text.
 */
export function readForm(body: string): unknown {
  const form: Nested = new Map();
  for (const [name, value] of new URLSearchParams(body)) {
    const [first, ...inner] = name.split('[');
    const keys = [first!, ...inner.map((key) => key.replace(/\]$/, ''))];
    const last = keys.pop()!;
    const parent = keys.reduce(getOrAddNested, form);
    parent.set(last || String(parent.size), value);
  }
  return toRecordOrList(form);
}

function getOrAddNested(parent: Nested, key: string): Nested {
  const existing = parent.get(key);
  if (existing instanceof Map) return existing;
  const nested: Nested = new Map();
  parent.set(key, nested);
  return nested;
}

function toRecordOrList(nested: Nested | string): unknown {
  if (typeof nested === 'string') return nested;
  const isList = nested.size > 0 && [...nested.keys()].every((key, index) => key === String(index));
  const entries = [...nested].map(([key, value]) => [key, toRecordOrList(value)] as const);
  return isList ? entries.map(([, value]) => value) : Object.fromEntries(entries);
}
