import {
  animationFrames,
  combineLatest,
  elementAt,
  EMPTY,
  fromEvent,
  map,
  merge,
  type Observable,
  startWith,
  switchMap,
} from 'rxjs';

/** Animation frames without a `scroll` event after which an element has stopped. */
const FRAMES_AT_REST = 4;

/**
 * Emits when an element has stopped scrolling, but never while a finger is on it. Safari before 26.2
 * has no `scrollend` event.
 */
export function scrollEnds(element: HTMLElement): Observable<unknown> {
  if ('onscrollend' in window) return fromEvent(element, 'scrollend');
  const touches = ['touchstart', 'touchend', 'touchcancel'].map((type) =>
    fromEvent<TouchEvent>(element, type, { passive: true }),
  );
  const isTouched = merge(...touches).pipe(
    map((event) => event.touches.length > 0),
    startWith(false),
  );
  // Counts frames, because a timer could end before a busy phone reports that it still scrolls.
  return combineLatest([isTouched, fromEvent(element, 'scroll')]).pipe(
    switchMap(([touched]) => (touched ? EMPTY : animationFrames().pipe(elementAt(FRAMES_AT_REST)))),
  );
}
