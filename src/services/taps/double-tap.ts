import { effect, type Signal } from '@angular/core';

/** Milliseconds. The second half of a double tap arrives within this time. */
const DOUBLE_TAP_TIME = 500;

/** Pixels. The second half of a double tap is within this distance of the first. */
const DOUBLE_TAP_DISTANCE = 40;

/** What a tap does: `mousedown` opens selects and focuses fields. Swipes have neither. */
const TAP_EVENTS = ['mousedown', 'click'] as const;

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Ignores taps for a moment. Call this when a tap brings something else under the thumb, such as a
 * sheet with actions. A double tap would otherwise act on that too.
 */
export function ignoreDoubleTap(): void {
  clearTimeout(timer);
  for (const event of TAP_EVENTS) document.addEventListener(event, ignore, { capture: true });
  timer = setTimeout(acceptTaps, DOUBLE_TAP_TIME);
}

function acceptTaps(): void {
  for (const event of TAP_EVENTS) document.removeEventListener(event, ignore, { capture: true });
}

/** Keys also click buttons, but then `detail` is 0. */
function ignore(tap: MouseEvent): void {
  if (!tap.detail) return;
  tap.preventDefault();
  tap.stopPropagation();
}

/**
 * The second half of a double tap on "Yes" or "Close" would act on the page behind. Call this once,
 * when the app starts. It covers all questions, popovers and dialogs.
 */
export function guardClosingOverlays(): void {
  for (const event of ['willDismiss', 'close']) {
    document.addEventListener(event, ignoreDoubleTap, { capture: true });
  }
  acceptTapsElsewhere();
}

/** A member who closes the menu and quickly taps a tab hasn't tapped twice at the same place. */
function acceptTapsElsewhere(): void {
  let last = { clientX: 0, clientY: 0 };
  const onPointer = (pointer: PointerEvent) => {
    const { clientX, clientY } = pointer;
    const distance = Math.hypot(clientX - last.clientX, clientY - last.clientY);
    if (distance > DOUBLE_TAP_DISTANCE) acceptTaps();
    last = pointer;
  };
  document.addEventListener('pointerdown', onPointer, { capture: true });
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
