export type Fields = Readonly<Record<string, unknown>>;

/** Returns no fields if the value isn't a record. */
export function fieldsOf(sent: unknown): Fields {
  return typeof sent === 'object' && sent !== null ? (sent as Fields) : {};
}

/** Returns an empty text if the value is neither text nor a number. */
export function textOf(sent: unknown): string {
  return typeof sent === 'string' || typeof sent === 'number' ? String(sent) : '';
}
