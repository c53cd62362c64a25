import { catchError, type MonoTypeOperatorFunction, startWith, switchMap, take } from 'rxjs';
import { anyPageRevisit } from '../navigation/page-visits.ts';

/**
 * Keeps the screen alive when a read is refused: it stays with the value that it had, or gets
 * `refused` where that is given, and the read is tried again when the member comes back to a page.
 */
export function retryOnRevisit<T>(...refused: readonly T[]): MonoTypeOperatorFunction<T> {
  return catchError((error: unknown, sameRead) => {
    console.error('A read was refused', error);
    return anyPageRevisit.pipe(
      take(1),
      switchMap(() => sameRead),
      startWith(...refused),
    );
  });
}
