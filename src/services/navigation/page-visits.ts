import { ElementRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, filter, map, type Observable, skip, startWith, Subject } from 'rxjs';
import { PhoneForeground } from '../../phone/foreground.ts';
import { today } from '../calendar/calendar-day.ts';

const returns = new Subject<void>();

/**
 * Emits when the member comes back to a page, whichever it is, or wants to see one anew. Reads that
 * were refused are tried again then, also where nobody knows which page they are for.
 */
export const anyPageRevisit: Observable<void> = returns.asObservable();

interface PageVisit {
  /** The page, or what holds it. */
  readonly element: HTMLElement;
  readonly again: boolean;
}

/** Knows when pages come before the member. */
@Injectable({ providedIn: 'root' })
export class PageVisits {
  private readonly opened = new WeakSet<EventTarget>();
  private readonly visits = new Subject<PageVisit>();
  /** Every change of what is before the member. */
  readonly all: Observable<PageVisit> = this.visits;

  constructor() {
    // Ionic tells only the outermost page that changed; the pages within its tabs hear it from here.
    document.addEventListener(
      'ionViewDidEnter',
      ({ target }) => {
        if (!(target instanceof HTMLElement)) return;
        this.tell(target, this.opened.has(target));
        this.opened.add(target);
      },
      { capture: true },
    );
    // A phone keeps the app open for days. Who comes back on another day looks at its pages anew.
    inject(PhoneForeground)
      .returned.pipe(
        map(today),
        startWith(today()),
        distinctUntilChanged(),
        skip(1),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.markRevisited(document.body));
  }

  /** Tells the pages within an element, such as a tab that was selected, that they are shown again. */
  markRevisited(element: HTMLElement): void {
    this.tell(element, true);
  }

  /** Each visit to a page, and whether the member has been there before. */
  of(page: HTMLElement): Observable<{ readonly again: boolean }> {
    return this.visits.pipe(
      filter(({ element, again }) => element === page || (again && element.contains(page))),
      filter(() => isPageVisible(page)),
    );
  }

  private tell(element: HTMLElement, again: boolean): void {
    this.visits.next({ element, again });
    if (again) returns.next();
  }
}

/**
 * Emits each time the calling page comes before the member: when it opens, when the page above it
 * closes, when its tab is selected again, and when the app comes back on another day. Subscribe with
 * `takeUntilDestroyed`.
 */
export function injectPageVisits(): Observable<void> {
  return visitsOfPage().pipe(map(() => undefined));
}

/** Like `injectPageVisits`, but not when the page opens. */
export function injectPageRevisits(): Observable<void> {
  return visitsOfPage().pipe(
    filter(({ again }) => again),
    map(() => undefined),
  );
}

/** Whether the member sees the calling page at this moment. */
export function injectIsPageVisible(): () => boolean {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return () => isPageVisible(page);
}

/** A loader or a question over the pages hides none of them; only tabs beside the selected one are. */
export function isPageVisible(page: HTMLElement): boolean {
  return !page.closest('.ion-page-hidden, [role=tabpanel][inert]');
}

function visitsOfPage() {
  return inject(PageVisits).of(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
}
