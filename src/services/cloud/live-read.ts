import { computed, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { map, type Observable, of, repeat, scan, startWith, switchMap } from 'rxjs';
import { injectPageRevisits } from '../navigation/page-visits.ts';
import { retryOnRevisit } from './retry-on-revisit.ts';

/** "failed" means that the read failed. An incomplete result can be "loading" or "failed" too. */
export type ReadState = 'loading' | 'failed' | 'loaded';

/** The latest result, and the state of the read. */
export interface LiveRead<T> extends Signal<T> {
  readonly state: Signal<ReadState>;
}

interface ReadResult<T> {
  readonly state: ReadState;
  readonly result?: T;
}

/**
 * Reads data for a component, and starts again when a signal in `source` changes. The read ends
 * when the component is destroyed. If it ended earlier, because it failed or returns only one
 * result, it starts again when the member returns to the page. `<club-list-status>` shows its
 * state.
 *
 *     protected readonly bills = liveRead(() => this.member && this.allBills.open(this.member));
 *
 * Pass `stateOf` if a result can be incomplete.
 */
export function liveRead<T>(
  source: () => Observable<T> | '' | undefined,
  stateOf: (result: T) => ReadState = () => 'loaded',
): LiveRead<T | undefined> {
  const revisits = injectPageRevisits();
  const latest = toSignal(
    toObservable(computed(source)).pipe(
      switchMap((read) =>
        read
          ? read.pipe(
              map((result): ReadResult<T> => ({ state: stateOf(result), result })),
              startWith<ReadResult<T>>({ state: 'loading' }),
              retryOnRevisit<ReadResult<T>>({ state: 'failed' }),
              repeat({ delay: () => revisits }),
              scan((last, next) => ('result' in last && !('result' in next) ? last : next)),
            )
          : of<ReadResult<T>>({ state: 'loaded' }),
      ),
    ),
    { initialValue: { state: 'loading' } as ReadResult<T> },
  );
  return derivedRead(
    () => latest().result,
    () => latest().state,
  );
}

/** For a result that combines several reads. */
export function derivedRead<T>(result: () => T, state: () => ReadState): LiveRead<T> {
  return Object.assign(computed(result), { state: computed(state) });
}

/** The state of a result that needs all these reads. */
export function combinedState(
  ...reads: readonly { readonly state: Signal<ReadState> }[]
): ReadState {
  const states = reads.map(({ state }) => state());
  return (['failed', 'loading'] as const).find((state) => states.includes(state)) ?? 'loaded';
}
