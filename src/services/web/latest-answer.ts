import { computed, linkedSignal, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { map, type Observable, of, startWith, switchMap } from 'rxjs';
import { derivedRead, type LiveRead, type ReadState } from '../cloud/live-read.ts';
import { retryOnRevisit } from '../cloud/retry-on-revisit.ts';

/**
 * What a page asks a web service for, anew when a signal in `source` changes. Where `liveRead` goes on
 * showing what it had, this one shows nothing until the new answer is there, and an answer to an earlier
 * question never: it may be about somebody else. Coming back to the page asks again only what was
 * refused.
 */
export function latestAnswer<T>(source: () => Observable<T> | undefined): LiveRead<T | undefined> {
  const standing = toSignal(
    toObservable(computed(source)).pipe(
      switchMap((question) =>
        question
          ? question.pipe(
              map((answer) => standingAt('answered', answer)),
              startWith(standingAt<T>('waiting')),
              retryOnRevisit(standingAt<T>('refused')),
            )
          : of(standingAt<T>('answered')),
      ),
    ),
    { initialValue: standingAt<T>('waiting') },
  );
  return derivedRead(
    () => standing().answer,
    () => standing().state,
  );
}

/** What was answered last, also while it is asked anew, and when that fails. */
export function lastKnown<T>(answer: Signal<T | undefined>): Signal<T | undefined> {
  return linkedSignal<T | undefined, T | undefined>({
    source: answer,
    computation: (now, before) => now ?? before?.value,
  });
}

function standingAt<T>(state: ReadState, answer?: T) {
  return { state, answer };
}
