import { ElementRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, filter, map, type Observable, skip, startWith, Subject } from 'rxjs';
import { PhoneForeground } from '../../phone/foreground.ts';
import { today } from '../calendar/calendar-day.ts';

const revisits = new Subject<void>();

/**
 * Emits when the member returns to any page, or refreshes one. Failed reads start again then.
 * It's for reads that don't know their page.
 */
export const anyPageRevisit: Observable<void> = revisits.asObservable();

interface PageVisit {
  /** The page, or an element around it. */
  readonly element: HTMLElement;
  readonly isRevisit: boolean;
}

/** Reports when the member sees a page, for the first time or again. */
@Injectable({ providedIn: 'root' })
export class PageVisits {
  private readonly opened = new WeakSet<EventTarget>();
  private readonly visits = new Subject<PageVisit>();
  readonly all: Observable<PageVisit> = this.visits;

  constructor() {
    // Ionic only reports the outermost page that changed. The pages in its tabs get it from here.
    document.addEventListener(
      'ionViewDidEnter',
      ({ target }) => {
        if (!(target instanceof HTMLElement)) return;
        this.emit(target, this.opened.has(target));
        this.opened.add(target);
      },
      { capture: true },
    );
    // A phone keeps the app open for days. The pages refresh when it's reopened on another day, but
    // not at midnight, because the member may be filling in a form.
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

  /** Makes the pages inside an element refresh, such as those of a tab that was just selected. */
  markRevisited(element: HTMLElement): void {
    this.emit(element, true);
  }

  /** Emits at each visit to a page. */
  of(page: HTMLElement): Observable<{ readonly isRevisit: boolean }> {
    return this.visits.pipe(
      filter(({ element, isRevisit }) => element === page || (isRevisit && element.contains(page))),
      filter(() => isPageVisible(page)),
    );
  }

  private emit(element: HTMLElement, isRevisit: boolean): void {
    this.visits.next({ element, isRevisit });
    if (isRevisit) revisits.next();
  }
}

/**
 * Emits each time the member sees the calling page: when it opens, when the page above it closes,
 * when its tab is selected again, and when the app is reopened on another day. Subscribe with
 * `takeUntilDestroyed`.
 */
export function injectPageVisits(): Observable<void> {
  return visitsOfPage().pipe(map(() => undefined));
}

/** Like `injectPageVisits`, but not when the page opens. */
export function injectPageRevisits(): Observable<void> {
  return visitsOfPage().pipe(
    filter(({ isRevisit }) => isRevisit),
    map(() => undefined),
  );
}

export function injectIsPageVisible(): () => boolean {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return () => isPageVisible(page);
}

/** Pages under a loader or a question count as visible. Those in other tabs don't. */
export function isPageVisible(page: HTMLElement): boolean {
  return !page.closest('.ion-page-hidden, [role=tabpanel][inert]');
}

function visitsOfPage() {
  return inject(PageVisits).of(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
}
