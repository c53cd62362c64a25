import {
  connect,
  distinctUntilChanged,
  merge,
  type MonoTypeOperatorFunction,
  type Observable,
  takeUntil,
} from 'rxjs';
import { deepEqual } from '../lists/deep-equal.ts';

/**
 * Emits a result that is available sooner, until the live read has its own. Results that haven't
 * changed aren't emitted twice.
 */
export function beginWith<T>(known: Observable<T>): MonoTypeOperatorFunction<T> {
  return (read) =>
    read.pipe(
      connect((live) => merge(known.pipe(takeUntil(live)), live)),
      distinctUntilChanged<T>(deepEqual),
    );
}
