/** Removes the key, or adds it at the end if it's missing. */
export function withKeyToggled(keys: readonly string[], key: string): string[] {
  return keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key];
}
