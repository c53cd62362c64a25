import { catchError, type MonoTypeOperatorFunction, startWith, switchMap, take } from 'rxjs';
import { memberReturns } from '../navigation/page-visits.ts';

/**
 * Keeps the screen alive when a read is refused: it stays with the value that it had, or gets
 * `refused` where that is given, and the read is tried again when the member comes back to a page.
 */
export function keepLast<T>(...refused: readonly T[]): MonoTypeOperatorFunction<T> {
  return catchError((refusal: unknown, sameRead) => {
    console.error('A read was refused', refusal);
    return memberReturns.pipe(
      take(1),
      switchMap(() => sameRead),
      startWith(...refused),
    );
  });
}
