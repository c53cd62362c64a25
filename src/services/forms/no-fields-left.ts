/**
 * Finds fields that a form forgets to save. This doesn't compile if `rest` has any:
 *
 *     const { name, password, confirmedPassword, ...rest } = entered;
 *     rest satisfies NoFieldsLeft;
 *
 * Also list the fields that needn't be saved, such as `confirmedPassword` here.
 */
export interface NoFieldsLeft {
  readonly [field: string]: never;
}
