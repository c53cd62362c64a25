/** Why a form can't be sent. */
export interface FormError<Field extends PropertyKey = string> {
  readonly kind: 'error';
  /** The field with the error. Undefined if it isn't about a single one. */
  readonly field?: Field;
  readonly message: string;
  /** Milliseconds for which the toast shows. Replaces the form's `errorDuration`. */
  readonly duration?: number;
  /** For a long text, which the member closes after reading it. */
  readonly closeButton?: boolean;
}

/**
 * A field, the message if it's wrong, and the test that it must pass. Without a message, the check
 * is skipped.
 */
export type Check<Field extends PropertyKey> = readonly [
  field: Field,
  message: string | undefined,
  isValid: () => unknown,
];

/** Returns the first check that fails. Later ones don't run, because some send a request. */
export async function firstError<Field extends PropertyKey>(
  checks: readonly Check<Field>[],
): Promise<FormError<Field> | undefined> {
  for (const [field, message, isValid] of checks) {
    if (message && !(await isValid())) return { kind: 'error', field, message };
  }
  return undefined;
}
