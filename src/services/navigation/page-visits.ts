import { ElementRef, inject, Injectable } from '@angular/core';
import { filter, map, type Observable, Subject } from 'rxjs';

/** Knows when pages come before the member. */
@Injectable({ providedIn: 'root' })
export class PageVisits {
  private readonly opened = new WeakSet<EventTarget>();
  private readonly visits = new Subject<{ readonly element: Node; readonly again: boolean }>();

  constructor() {
    // Ionic tells only the outermost page that changed; the pages within its tabs hear it from here.
    document.addEventListener(
      'ionViewDidEnter',
      ({ target }) => {
        if (!(target instanceof Node)) return;
        this.visits.next({ element: target, again: this.opened.has(target) });
        this.opened.add(target);
      },
      { capture: true },
    );
  }

  /** Tells the pages within an element, such as a tab that was selected, that they are shown again. */
  shownAgain(element: HTMLElement): void {
    this.visits.next({ element, again: true });
  }

  of(page: HTMLElement): Observable<void> {
    return this.visits.pipe(
      filter(({ element, again }) => element === page || (again && element.contains(page))),
      // A loader or a question over the pages hides none of them; only tabs beside the selected one are.
      filter(() => !page.closest('.ion-page-hidden, [role=tabpanel][inert]')),
      map(() => undefined),
    );
  }
}

/**
 * Emits each time the calling page comes before the member: when it opens, when the page above it
 * closes, and when its tab is selected again. Subscribe with `takeUntilDestroyed`.
 */
export function injectPageShown(): Observable<void> {
  return inject(PageVisits).of(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
}
