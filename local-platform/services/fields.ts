export type Fields = Readonly<Record<string, unknown>>;

/** The fields of a record that somebody sent; none when it is anything else. */
export function fieldsOf(sent: unknown): Fields {
  return typeof sent === 'object' && sent !== null ? (sent as Fields) : {};
}

/** A sent value as text: empty when it is missing. */
export function textOf(sent: unknown): string {
  return typeof sent === 'string' || typeof sent === 'number' ? String(sent) : '';
}
