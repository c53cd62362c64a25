import { catchError, type MonoTypeOperatorFunction, startWith, switchMap, take } from 'rxjs';
import { anyPageRevisit } from '../navigation/page-visits.ts';

/**
 * If a read fails, keeps its last value, or emits `fallback` if you pass one. Starts the read again
 * when the member returns to any page.
 */
export function retryOnRevisit<T>(...fallback: readonly T[]): MonoTypeOperatorFunction<T> {
  return catchError((error: unknown, sameRead) => {
    console.error('A read failed', error);
    return anyPageRevisit.pipe(
      take(1),
      switchMap(() => sameRead),
      startWith(...fallback),
    );
  });
}
