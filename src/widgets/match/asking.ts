import { inject, linkedSignal, type Signal } from '@angular/core';
import { concat, defer, NEVER, type Observable, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';

/** What covers the pages while the match server is asked, and what is said when it fails. */
export interface AskingTexts {
  /** Without one the member can go on meanwhile. */
  readonly loader?: string;
  readonly failure: string;
}

type Asking = <T>(texts: AskingTexts, ask: () => Promise<T>) => Observable<T>;

/** Asks once, for a list that stays as it is when the member comes back to it. */
export function injectAsking(): Asking {
  const overlays = inject(Overlays);
  return ({ loader, failure }, ask) => {
    const tellFailure = () => overlays.toast(failure, { kind: 'error', duration: 2500 });
    const answer = defer(ask).pipe(tap({ error: tellFailure }));
    return concat(loader ? overlays.whileReading(loader, answer) : answer, NEVER);
  };
}

/** What a read has given last, also while it is asked anew, and when that fails. */
export function lastAnswer<T>(read: Signal<T | undefined>): Signal<T | undefined> {
  return linkedSignal<T | undefined, T | undefined>({
    source: read,
    computation: (now, before) => now ?? before?.value,
  });
}
