import { inject } from '@angular/core';
import { concat, defer, NEVER, type Observable, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';

/** What the member sees while a request to the match server runs, and if it fails. */
export interface RequestTexts {
  /** Covers the page. Without it, the member can continue while the request runs. */
  readonly loader?: string;
  readonly failure: string;
}

type RequestOnce = <T>(texts: RequestTexts, request: () => Promise<T>) => Observable<T>;

/** Sends a request only once, so that the list doesn't reload when the member returns to it. */
export function injectRequestOnce(): RequestOnce {
  const overlays = inject(Overlays);
  return ({ loader, failure }, request) => {
    const showFailure = () => overlays.toast(failure, { kind: 'error', duration: 2500 });
    const response = defer(request).pipe(tap({ error: showFailure }));
    return concat(loader ? overlays.withLoaderWhileReading(loader, response) : response, NEVER);
  };
}
