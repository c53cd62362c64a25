import { isPageVisible } from './page-visits.ts';

type Panel = HTMLIonModalElement | HTMLIonPopoverElement | HTMLIonAlertElement;

function openPanels(): Panel[] {
  const panels = document.querySelectorAll<Panel>('ion-modal, ion-popover, ion-alert');
  return [...panels].filter((panel) => !panel.classList.contains('overlay-hidden'));
}

/**
 * Call this before the pages change: Ionic leaves overlays open. Toasts and questions that must be
 * answered stay.
 */
export async function closeOverlays(): Promise<void> {
  const closable = openPanels().filter((panel) => panel.backdropDismiss);
  // One after the other. If two close at once, Ionic 9.0 keeps the pages hidden from screen readers.
  for (const panel of closable.reverse()) await panel.dismiss();
}

/**
 * Returns the function that closes the top overlay for the back button. Loaders, and questions that
 * must be answered, stay open. Undefined if nothing is above the pages.
 */
export function topOverlay(): (() => void) | undefined {
  if (document.querySelector('.loader')) return () => {};
  const panel = openPanels().at(-1);
  if (panel) return () => panel.backdropDismiss && void panel.dismiss(undefined, 'backdrop');
  const dialogs = document.querySelectorAll<HTMLDialogElement>('dialog[open]');
  const dialog = [...dialogs].findLast(isPageVisible);
  if (!dialog) return undefined;
  return () => {
    if (dialog.dispatchEvent(new Event('cancel', { cancelable: true }))) dialog.close();
  };
}
