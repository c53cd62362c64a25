import { whenDrawn } from '../../phone/drawn.ts';

/**
 * Whoever works with the keyboard or a screen reader goes on where the member looks: at the start of
 * a page that opens, and where they were on a page that they come back to.
 */
export function keepFocusOnPages(): void {
  const lastFocused = new WeakMap<Element, HTMLElement>();
  onEach('ionViewWillLeave', (page, focused) => {
    if (page.contains(focused)) lastFocused.set(page, focused);
  });
  onEach('ionViewDidEnter', (page, focused) => {
    const isLeftBehind = focused === document.body || page.parentElement?.contains(focused);
    if (!isLeftBehind || page.contains(focused)) return;
    const start = page.querySelector<HTMLElement>('h1') ?? page.querySelector('main, h2');
    start?.setAttribute('tabindex', '-1');
    // What has opened the other page can be gone: a list has changed meanwhile.
    const before = lastFocused.get(page);
    const place = before?.isConnected ? before : start;
    if (focused !== document.body) return place?.focus({ preventScroll: true });
    // Nobody works with the keyboard yet, as when the app starts. To take the focus, a page must be
    // laid out, and this one is still being built.
    void whenDrawn().then(() => {
      if (document.activeElement === document.body) place?.focus({ preventScroll: true });
    });
  });
}

function onEach(event: string, act: (page: Element, focused: HTMLElement) => void): void {
  document.addEventListener(
    event,
    ({ target }) =>
      act(target as Element, (document.activeElement ?? document.body) as HTMLElement),
    { capture: true },
  );
}
