/**
 * Opens a dialog over the app. `showModal` focuses its first button, and Safari draws a frame
 * around that, as if it had been chosen. So the dialog itself takes the focus.
 */
export function showDialog(dialog: HTMLDialogElement): void {
  dialog.showModal();
  dialog.tabIndex = -1;
  dialog.focus();
}
