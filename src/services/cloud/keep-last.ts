import { catchError, EMPTY, type MonoTypeOperatorFunction } from 'rxjs';

/**
 * Ends a refused read with a line in the log. The screen keeps the value it had; without this one
 * refused read stops the whole page from updating.
 */
export function keepLast<T>(): MonoTypeOperatorFunction<T> {
  return catchError((refusal: unknown) => {
    console.error('A read was refused', refusal);
    return EMPTY;
  });
}
