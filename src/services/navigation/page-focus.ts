import { afterEveryRender, afterNextRender, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { afterPaint } from '../../phone/after-paint.ts';
import { isPageVisible, PageVisits } from './page-visits.ts';

/** Keys that scroll a page, unless the focused element uses them. */
const SCROLL_KEYS = ['ArrowUp', 'ArrowDown', 'PageUp', 'PageDown', 'Home', 'End', ' '];

/**
 * Moves the focus when the visible page changes, for people with a keyboard or a screen reader. It
 * goes to the start of a new page, and back to the last focused element of an earlier one.
 */
export function managePageFocus(): void {
  document.addEventListener('keydown', focusScrolledPart);
  recoverLostFocus();
  // Tracked all the time, because a loader takes the focus away before the page is left.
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
      const isStale = isLost(focused) || page?.parentElement?.contains(focused);
      if (!page || !isStale || page.contains(focused)) return;
      // The button that opened the other page may be gone, if its list has changed.
      const before = lastFocused.get(page);
      const target = before?.isConnected ? before : startOf(page);
      if (isLost(focused)) void focusIfLost(target);
      else target?.focus({ preventScroll: true });
    });
}

/**
 * For components that cover or replace a page's content for a while. When they close, the focus
 * returns to where it was, or to the start of the page.
 */
export function restoreFocusOnDestroy(): void {
  const before = document.activeElement as HTMLElement | null;
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let page: Element | null;
  afterNextRender(() => (page = element.closest('.ion-page')));
  inject(DestroyRef).onDestroy(() => void focusIfLost(before, page && startOf(page)));
}

/**
 * A button loses the focus when it's disabled, like "Send" after a message, or removed with its row.
 * For people with a keyboard, the focus then returns to the control before it, or to the start of
 * the page. After a tap, it doesn't: a text field would open the phone's keyboard.
 */
function recoverLostFocus(): void {
  let focused: HTMLElement | undefined;
  let before: HTMLElement | null;
  document.addEventListener('focusin', ({ target, relatedTarget }) => {
    const element = target as HTMLElement;
    focused = element.matches(':focus-visible') ? element : undefined;
    before = relatedTarget as HTMLElement | null;
  });
  document.addEventListener('pointerdown', () => (focused = undefined), { capture: true });
  const recover = () => {
    if (!focused || (focused.isConnected && !focused.matches(':disabled'))) return;
    const page = foremostPageIn(document.body);
    void focusIfLost(focused, before, page ? startOf(page) : null);
    focused = undefined;
  };
  afterEveryRender(recover);
  // Questions aren't part of Angular's rendering. They are removed right after this event.
  document.addEventListener('didDismiss', () => void afterPaint().then(recover));
}

/**
 * Browsers scroll what contains the focus. But the heading, where a page starts, and the buttons
 * beside it are above the part that scrolls.
 */
function focusScrolledPart({ target, key, defaultPrevented }: KeyboardEvent): void {
  const focused = target as HTMLElement;
  if (defaultPrevented || !SCROLL_KEYS.includes(key) || focused.closest('main')) return;
  const usesKey =
    key === ' ' ? 'button, summary, input, select, textarea' : 'input, select, textarea';
  if (focused.matches(usesKey)) return;
  const page = focused.closest('ion-modal, .ion-page:not(ion-app)');
  const main = [...(page?.querySelectorAll('main') ?? [])].find(isPageVisible);
  main?.setAttribute('tabindex', '-1');
  main?.focus({ preventScroll: true });
}

function startOf(page: Element): HTMLElement | null {
  const start = page.querySelector<HTMLElement>('h1') ?? page.querySelector('main, h2');
  start?.setAttribute('tabindex', '-1');
  return start;
}

/**
 * Focuses the first element that can have the focus. Does nothing if the member has focused
 * something else, such as the title of a tab.
 */
async function focusIfLost(...elements: readonly (HTMLElement | null)[]): Promise<void> {
  await afterPaint(); // elements can't get the focus before their layout
  await whenUncovered();
  for (const element of elements) {
    if (!isLost(document.activeElement)) return;
    if (element && isPageVisible(element)) element.focus({ preventScroll: true });
  }
}

/**
 * Right after a change of tabs, the focus is still in the hidden one. In Safari, it also stays on a
 * button that is disabled.
 */
function isLost(focused: Element | null): boolean {
  if (!focused || focused === document.body) return true;
  return focused.matches(':disabled') || !!focused.closest('[role=tabpanel][inert]');
}

function foremostPageIn(element: Element): Element | undefined {
  return [...element.querySelectorAll<HTMLElement>('.ion-page')].filter(isPageVisible).at(-1);
}

/** Nothing under a loader can get the focus. */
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
