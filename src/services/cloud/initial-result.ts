import { concat, NEVER, type Observable, take } from 'rxjs';

/**
 * For `liveRead`: what the record was when the page opened. A read that ends would start again when
 * the member returns to the page.
 */
export function initialResult<T>(read: Observable<T>): Observable<T> {
  return concat(read.pipe(take(1)), NEVER);
}
