type Nested = Map<string, Nested | string>;

/**
 * The records and lists of a form body: `Name[Field]` is a field of a record, `Name[0][Field]` one of a
 * record in a list, and `Name[]` the next value of a list. Every value stays a text.
 */
export function readForm(body: string): unknown {
  const form: Nested = new Map();
  for (const [name, value] of new URLSearchParams(body)) {
    const [first, ...inner] = name.split('[');
    const keys = [first!, ...inner.map((key) => key.replace(/\]$/, ''))];
    const last = keys.pop()!;
    const holder = keys.reduce(nestedIn, form);
    holder.set(last || String(holder.size), value);
  }
  return unfolded(form);
}

function nestedIn(holder: Nested, key: string): Nested {
  const held = holder.get(key);
  if (held instanceof Map) return held;
  const nested: Nested = new Map();
  holder.set(key, nested);
  return nested;
}

function unfolded(nested: Nested | string): unknown {
  if (typeof nested === 'string') return nested;
  const isList = nested.size > 0 && [...nested.keys()].every((key, index) => key === String(index));
  const entries = [...nested].map(([key, value]) => [key, unfolded(value)] as const);
  return isList ? entries.map(([, value]) => value) : Object.fromEntries(entries);
}
