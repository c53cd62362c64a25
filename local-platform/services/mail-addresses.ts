import { textOf } from './fields.ts';

/** Joins lists of email addresses. The app sends lists that end with a comma, and empty fields. */
export function addresses(...lists: readonly unknown[]): string {
  return lists
    .flatMap((list) => textOf(list).split(','))
    .map((address) => address.trim())
    .filter(Boolean)
    .join(', ');
}
