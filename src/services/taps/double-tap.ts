import { effect, type Signal } from '@angular/core';

/** Milliseconds. The second half of a double tap arrives within this time. */
const DOUBLE_TAP_TIME = 500;

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Ignores all taps for a moment. Call this when a tap brings something else under the thumb, such as
 * a sheet with actions. A double tap would otherwise act on that too.
 */
export function ignoreDoubleTap(): void {
  clearTimeout(timer);
  const { style } = document.body;
  style.pointerEvents = 'none';
  timer = setTimeout(() => (style.pointerEvents = ''), DOUBLE_TAP_TIME);
}

/**
 * The second half of a double tap on "Yes" or "Close" would act on the page behind. Call this once,
 * when the app starts. It covers all questions, popovers and dialogs.
 */
export function guardClosingOverlays(): void {
  for (const event of ['willDismiss', 'close']) {
    document.addEventListener(event, ignoreDoubleTap, { capture: true });
  }
}

/**
 * For a list whose rows act at the first tap. Once a row has gone, the next one is under the thumb.
 * Call this in the page's constructor.
 */
export function guardMovingRows(rows: Signal<readonly unknown[] | undefined>): void {
  let haveShown = false;
  effect(() => {
    if (!rows()?.length) return;
    if (haveShown) ignoreDoubleTap();
    haveShown = true;
  });
}
