import { inject } from '@angular/core';
import { concat, defer, NEVER, type Observable, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';

/** What covers the pages while the match server is asked, and what is said when it fails. */
export interface AskingTexts {
  /** Without one the member can go on meanwhile. */
  readonly loader?: string;
  readonly failure: string;
}

type AskOnce = <T>(texts: AskingTexts, ask: () => Promise<T>) => Observable<T>;

/** Asks once, for a list that stays as it is when the member comes back to it. */
export function injectAskOnce(): AskOnce {
  const overlays = inject(Overlays);
  return ({ loader, failure }, ask) => {
    const tellFailure = () => overlays.toast(failure, { kind: 'error', duration: 2500 });
    const answer = defer(ask).pipe(tap({ error: tellFailure }));
    return concat(loader ? overlays.withLoaderWhileReading(loader, answer) : answer, NEVER);
  };
}
