import { announce } from './announcer.ts';

export interface ToastOptions {
  readonly kind?: 'success' | 'error' | 'info';
  /** Milliseconds. With `Infinity`, the toast stays until the returned function hides it. */
  readonly duration?: number;
  readonly placement?: 'top' | 'bottom';
  readonly closeButton?: boolean;
  readonly button?: { readonly text: string; readonly tap: () => void };
  /** Closes the toast when it no longer applies. */
  readonly closeSignal?: AbortSignal;
}

/**
 * The toast is outside the pages, so it stays when they change. It downloads no code, because it
 * may have to say that the phone is offline. The returned function hides it.
 */
export function showToast(text: string, options: ToastOptions = {}): () => void {
  const { kind = 'success', duration = 3000, placement = 'bottom' } = options;
  const { closeButton, button, closeSignal } = options;
  const toast = document.createElement('div');
  toast.className = `toast ${kind}`;
  toast.append(text);
  if (kind === 'error') toast.role = 'alert';
  else announce(text);

  const hide = () => toast.remove();
  if (button) toast.append(buttonElement(button.text, button.tap));
  if (closeButton) toast.append(closeButtonElement(hide));
  closeSignal?.addEventListener('abort', hide, { once: true });
  if (duration === Infinity) toast.classList.add('lasting');
  else setTimeout(hide, duration);
  if (kind === 'success') hideErrors();

  const container = toastContainer(placement);
  // The same text again, as after a second tap, replaces the first toast.
  [...container.children].find((shown) => shown.firstChild?.textContent === text)?.remove();
  container.append(toast);
  keepAboveFooter(toast, container);
  return hide;
}

/** Hides the errors of earlier attempts, except those that only the member can close. */
export function hideErrors(): void {
  for (const error of document.querySelectorAll('.toast.error:not(.lasting)')) error.remove();
}

function closeButtonElement(close: () => void): HTMLButtonElement {
  const button = buttonElement('×', close);
  button.className = 'close';
  button.ariaLabel = 'Close';
  return button;
}

function buttonElement(text: string, tap: () => void): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.textContent = text;
  button.addEventListener('click', tap);
  return button;
}

function toastContainer(placement: 'top' | 'bottom'): HTMLElement {
  const shown = document.querySelector<HTMLElement>(`.toasts.${placement}`);
  if (shown) return shown;
  const container = document.createElement('div');
  container.className = `toasts ${placement}`;
  document.body.append(container);
  if (placement === 'bottom') keepAboveKeyboard(container);
  return container;
}

/**
 * A footer can appear after the toast, with a new page or after the member has chosen something.
 */
function keepAboveFooter(toast: HTMLElement, container: HTMLElement): void {
  const update = () => container.style.setProperty('--foot', `${footerHeight()}px`);
  update();
  const timer = setInterval(() => {
    if (toast.isConnected) update();
    else clearInterval(timer);
  }, 200);
}

/** A phone's keyboard covers the page without changing its height. */
function keepAboveKeyboard(container: HTMLElement): void {
  const viewport = window.visualViewport;
  const update = () => {
    const covered = viewport ? innerHeight - viewport.offsetTop - viewport.height : 0;
    container.style.setProperty('--keyboard', `${Math.max(0, covered)}px`);
  };
  update();
  viewport?.addEventListener('resize', update);
  viewport?.addEventListener('scroll', update);
}

/** Pixels that the page's footer covers at the bottom of the screen. */
function footerHeight(): number {
  const tops = [...document.querySelectorAll('.footer, club-bottom-nav nav')]
    .map((footer) => footer.getBoundingClientRect())
    .filter(({ height, left, right }) => height > 0 && left < innerWidth && right > 0)
    .filter(({ bottom }) => bottom >= innerHeight)
    .map(({ top }) => innerHeight - top);
  return Math.max(0, ...tops);
}
