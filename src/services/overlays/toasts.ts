import { announce } from './announcer.ts';

export interface ToastOptions {
  readonly kind?: 'success' | 'error' | 'info';
  /** Milliseconds; Infinity keeps the toast until it is hidden by the function given back. */
  readonly duration?: number;
  readonly placement?: 'top' | 'bottom';
  readonly closeButton?: boolean;
}

/**
 * Shows a line over the page for a while. It lies outside the pages, so that it finishes when they
 * change, and it needs no further code: a toast may have to say that the connection is gone.
 */
export function showToast(text: string, options: ToastOptions = {}): () => void {
  const { kind = 'success', duration = 3000, placement = 'bottom', closeButton = false } = options;
  const toast = document.createElement('div');
  toast.className = `toast ${kind}`;
  toast.append(text);
  if (kind === 'error') toast.role = 'alert';
  else announce(text);

  const hide = () => toast.remove();
  if (closeButton) toast.append(buttonToClose(hide));
  if (duration === Infinity) toast.classList.add('lasting');
  else setTimeout(hide, duration);
  if (kind === 'success') hideErrors();

  const row = rowOfToasts(placement);
  // The same words again, as after a second tap, take the place of the first.
  [...row.children].find((shown) => shown.firstChild?.textContent === text)?.remove();
  row.append(toast);
  keepAboveFoot(toast, row);
  return hide;
}

/** Hides the errors of earlier tries. One that only the member closes stays. */
export function hideErrors(): void {
  for (const error of document.querySelectorAll('.toast.error:not(.lasting)')) error.remove();
}

function buttonToClose(close: () => void): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.ariaLabel = 'Close';
  button.textContent = '×';
  button.addEventListener('click', close);
  return button;
}

function rowOfToasts(placement: 'top' | 'bottom'): HTMLElement {
  const shown = document.querySelector<HTMLElement>(`.toasts.${placement}`);
  if (shown) return shown;
  const row = document.createElement('div');
  row.className = `toasts ${placement}`;
  document.body.append(row);
  if (placement === 'bottom') keepAboveKeyboard(row);
  return row;
}

/** A foot can appear later than the toast, with a page that slides in or with what the member chooses. */
function keepAboveFoot(toast: HTMLElement, row: HTMLElement): void {
  const follow = () => row.style.setProperty('--foot', `${footHeight()}px`);
  follow();
  const following = setInterval(() => {
    if (toast.isConnected) follow();
    else clearInterval(following);
  }, 200);
}

/** A phone's keyboard covers the page without changing its height. */
function keepAboveKeyboard(row: HTMLElement): void {
  const seen = window.visualViewport;
  const follow = () => {
    const covered = seen ? innerHeight - seen.offsetTop - seen.height : 0;
    row.style.setProperty('--keyboard', `${Math.max(0, covered)}px`);
  };
  follow();
  seen?.addEventListener('resize', follow);
  seen?.addEventListener('scroll', follow);
}

/** How much at the screen's lower edge belongs to the buttons at the foot of the page. */
function footHeight(): number {
  const tops = [...document.querySelectorAll('.footer, club-bottom-nav nav')]
    .map((foot) => foot.getBoundingClientRect())
    .filter(({ height, left, right }) => height > 0 && left < innerWidth && right > 0)
    .filter(({ bottom }) => bottom >= innerHeight)
    .map(({ top }) => innerHeight - top);
  return Math.max(0, ...tops);
}
