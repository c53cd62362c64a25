type Panel = HTMLIonModalElement | HTMLIonPopoverElement | HTMLIonAlertElement;

function openPanels(): Panel[] {
  const panels = document.querySelectorAll<Panel>('ion-modal, ion-popover, ion-alert');
  return [...panels].filter((panel) => !panel.classList.contains('overlay-hidden'));
}

/**
 * Closes what lies over the pages before they change, since Ionic would leave it there. Toasts
 * finish, and a question that must be answered stays.
 */
export async function closeOverlays(): Promise<void> {
  const closable = openPanels().filter((panel) => panel.backdropDismiss);
  // One after the other: Ionic shows the pages to screen readers again when the last one closes alone.
  for (const panel of closable.reverse()) await panel.dismiss();
}

/**
 * What the back button finds above the pages: it closes the topmost panel, and does nothing while
 * a loader or a question without a way out shows. Gives false where only pages show.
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
