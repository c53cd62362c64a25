import { computed, linkedSignal, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { map, type Observable, of, startWith, switchMap } from 'rxjs';
import { derivedRead, type LiveRead, type ReadState } from '../cloud/live-read.ts';
import { retryOnRevisit } from '../cloud/retry-on-revisit.ts';

/**
 * Asks a web service again whenever a signal in `source` changes. `liveRead` keeps the old result
 * until the new one arrives. This function hides it at once, because it may be about another child.
 * When the member comes back to the page, only a failed request is repeated.
 */
export function latestResponse<T>(
  source: () => Observable<T> | undefined,
): LiveRead<T | undefined> {
  const latest = toSignal(
    toObservable(computed(source)).pipe(
      switchMap((request) =>
        request
          ? request.pipe(
              map((answer) => snapshot('loaded', answer)),
              startWith(snapshot<T>('loading')),
              retryOnRevisit(snapshot<T>('failed')),
            )
          : of(snapshot<T>('loaded')),
      ),
    ),
    { initialValue: snapshot<T>('loading') },
  );
  return derivedRead(
    () => latest().answer,
    () => latest().state,
  );
}

/** Keeps the last result while a new request is pending, and if it fails. */
export function lastKnown<T>(result: Signal<T | undefined>): Signal<T | undefined> {
  return linkedSignal<T | undefined, T | undefined>({
    source: result,
    computation: (latest, previous) => latest ?? previous?.value,
  });
}

function snapshot<T>(state: ReadState, answer?: T) {
  return { state, answer };
}
