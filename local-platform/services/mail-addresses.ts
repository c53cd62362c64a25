import { textOf } from './fields.ts';

/** Whom a mail goes to. The app sends lists that end with a comma, and fields that hold nothing. */
export function addresses(...lists: readonly unknown[]): string {
  return lists
    .flatMap((list) => textOf(list).split(','))
    .map((address) => address.trim())
    .filter(Boolean)
    .join(', ');
}
