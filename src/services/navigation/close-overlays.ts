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
 * Closes the top overlay for the back button. Loaders, and questions that must be answered, stay
 * open. Returns false if nothing is above the pages.
 */
export function closeTopOverlay(): boolean {
  if (document.querySelector('.loader')) return true;
  const panel = openPanels().at(-1);
  if (panel) {
    if (panel.backdropDismiss) void panel.dismiss(undefined, 'backdrop');
    return true;
  }
  const dialogs = document.querySelectorAll<HTMLDialogElement>('dialog[open]');
  const dialog = [...dialogs].findLast((one) => !one.closest('.ion-page-hidden'));
  if (dialog?.dispatchEvent(new Event('cancel', { cancelable: true }))) dialog.close();
  return dialog !== undefined;
}
