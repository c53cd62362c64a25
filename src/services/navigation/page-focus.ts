import { afterNextRender, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { afterPaint } from '../../phone/after-paint.ts';
import { isPageVisible, PageVisits } from './page-visits.ts';

/**
 * Whoever works with the keyboard or a screen reader goes on where the member looks: at the start of
 * a page that opens, and where they were on a page that they come back to.
 */
export function managePageFocus(): void {
  // Noted at once: a loader takes the focus away before the page is left.
  const lastFocused = new WeakMap<Element, HTMLElement>();
  document.addEventListener('focusin', ({ target }) => {
    const focused = target as HTMLElement;
    let page = focused.closest('.ion-page');
    for (; page; page = page.parentElement!.closest('.ion-page')) lastFocused.set(page, focused);
  });

  inject(PageVisits)
    .all.pipe(takeUntilDestroyed())
    .subscribe(({ element }) => {
      const page = element.matches('.ion-page') ? element : foremostPageIn(element);
      const focused = document.activeElement ?? document.body;
      const isLeftBehind = isLost(focused) || page?.parentElement?.contains(focused);
      if (!page || !isLeftBehind || page.contains(focused)) return;
      // What has opened the other page can be gone: a list has changed meanwhile.
      const before = lastFocused.get(page);
      const place = before?.isConnected ? before : startOf(page);
      if (isLost(focused)) void focusIfLost(place);
      else place?.focus({ preventScroll: true });
    });
}

/**
 * For what lies over a page, or takes the place of its content, for a while. When it goes, the focus
 * is where it was before, or at the start of the page.
 */
export function restoreFocusOnDestroy(): void {
  const before = document.activeElement as HTMLElement | null;
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let page: Element | null;
  afterNextRender(() => (page = element.closest('.ion-page')));
  inject(DestroyRef).onDestroy(async () => {
    await afterPaint();
    const isThere = before?.isConnected && before !== document.body;
    await focusIfLost(isThere || !page ? before : startOf(page));
  });
}

function startOf(page: Element): HTMLElement | null {
  const start = page.querySelector<HTMLElement>('h1') ?? page.querySelector('main, h2');
  start?.setAttribute('tabindex', '-1');
  return start;
}

/** Not when the member is somewhere else by then, such as at the titles of the tabs. */
async function focusIfLost(place: HTMLElement | null): Promise<void> {
  await afterPaint(); // only what is laid out takes the focus, and a page is still being built
  await whenUncovered();
  const isInSight = place && isPageVisible(place);
  if (isInSight && isLost(document.activeElement)) place.focus({ preventScroll: true });
}

/** A tab that was left keeps the focus for a moment. */
function isLost(focused: Element | null): boolean {
  return !focused || focused === document.body || !!focused.closest('[role=tabpanel][inert]');
}

function foremostPageIn(element: Element): Element | undefined {
  return [...element.querySelectorAll<HTMLElement>('.ion-page')].filter(isPageVisible).at(-1);
}

/** Under a loader nothing takes the focus. */
function whenUncovered(): Promise<void> {
  const covered = document.querySelector('ion-app[inert]');
  if (!covered) return Promise.resolve();
  return new Promise((resolve) => {
    const watch = new MutationObserver(() => {
      watch.disconnect();
      resolve();
    });
    watch.observe(covered, { attributeFilter: ['inert'] });
  });
}
