/** What keeps a form from being sent, and the field that it is about, if any. */
export interface FormError<Field extends PropertyKey = string> {
  readonly field?: Field;
  readonly message: string;
  /** Milliseconds for which it shows over the page, where the form's own time isn't right. */
  readonly duration?: number;
  /** For a longer text, which the member closes after reading. */
  readonly closeButton?: boolean;
}

/**
 * A line of a form's table: what must hold of a field, and what the member reads when it doesn't.
 * Without a message nothing is asked.
 */
export type Check<Field extends PropertyKey> = readonly [
  field: Field,
  message: string | undefined,
  holds: () => unknown,
];

/** The first line that doesn't hold. Those after it are not looked at: some ask the club. */
export async function firstError<Field extends PropertyKey>(
  checks: readonly Check<Field>[],
): Promise<FormError<Field> | undefined> {
  for (const [field, message, holds] of checks) {
    if (message && !(await holds())) return { field, message };
  }
  return undefined;
}
