import { interval, type Observable, share } from 'rxjs';

/** For what changes while the member looks at it. All subscribers share one timer. */
export const everyMinute: Observable<unknown> = interval(60_000).pipe(share());
