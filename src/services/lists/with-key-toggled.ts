/** The keys without this one or, where it is not among them, with it as the last. */
export function withKeyToggled(keys: readonly string[], key: string): string[] {
  return keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key];
}
