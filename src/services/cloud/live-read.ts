import { computed, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { map, type Observable, of, repeat, scan, startWith, switchMap } from 'rxjs';
import { injectPageRevisits } from '../navigation/page-visits.ts';
import { retryOnRevisit } from './retry-on-revisit.ts';

/** How a read stands: whether there is an answer, and whether it is known to be incomplete. */
export type ReadState = 'waiting' | 'refused' | 'answered';

/** The latest answer, no value before the first; and how the read stands. */
export interface LiveRead<T> extends Signal<T> {
  readonly state: Signal<ReadState>;
}

interface Standing<T> {
  readonly state: ReadState;
  readonly answer?: T;
}

/**
 * What a page or a part of it reads, anew when a signal in `source` changes. It ends with the page.
 * A read that has ended before, because it was refused or asked only once, is opened again when the
 * member comes back. `<club-list-status>` tells how it stands.
 *
 *     protected readonly bills = liveRead(() => this.member && this.allBills.open(this.member));
 *
 * `stateOf` is for answers that can lack a part.
 */
export function liveRead<T>(
  source: () => Observable<T> | '' | undefined,
  stateOf: (answer: T) => ReadState = () => 'answered',
): LiveRead<T | undefined> {
  const returns = injectPageRevisits();
  const standing = toSignal(
    toObservable(computed(source)).pipe(
      switchMap((read) =>
        read
          ? read.pipe(
              map((answer): Standing<T> => ({ state: stateOf(answer), answer })),
              startWith<Standing<T>>({ state: 'waiting' }),
              retryOnRevisit<Standing<T>>({ state: 'refused' }),
              repeat({ delay: () => returns }),
              scan((known, now) => ('answer' in known && !('answer' in now) ? known : now)),
            )
          : of<Standing<T>>({ state: 'answered' }),
      ),
    ),
    { initialValue: { state: 'waiting' } as Standing<T> },
  );
  return derivedRead(
    () => standing().answer,
    () => standing().state,
  );
}

/** For an answer that is made of several reads. */
export function derivedRead<T>(answer: () => T, state: () => ReadState): LiveRead<T> {
  return Object.assign(computed(answer), { state: computed(state) });
}

/** How an answer stands that needs all these reads. */
export function combinedState(
  ...reads: readonly { readonly state: Signal<ReadState> }[]
): ReadState {
  const states = reads.map(({ state }) => state());
  return (['refused', 'waiting'] as const).find((state) => states.includes(state)) ?? 'answered';
}
