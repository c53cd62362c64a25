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
 * Begins a live read with an answer that is known sooner, and goes on as soon as the read has another
 * one. What has not changed isn't told twice.
 */
export function beginWith<T>(known: Observable<T>): MonoTypeOperatorFunction<T> {
  return (read) =>
    read.pipe(
      connect((live) => merge(known.pipe(takeUntil(live)), live)),
      distinctUntilChanged<T>(deepEqual),
    );
}
