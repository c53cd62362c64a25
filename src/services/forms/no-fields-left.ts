/**
 * Finds fields that a form forgets to save. This doesn't compile if `rest` has any:
 *
 *     const { name, password, confirmedPassword: _, ...rest } = entered;
 *     rest satisfies NoFieldsLeft;
 *
 * The underscore marks a field that isn't saved on purpose.
 */
export interface NoFieldsLeft {
  readonly [field: string]: never;
}
