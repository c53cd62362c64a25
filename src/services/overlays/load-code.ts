import { showToast } from './toasts.ts';

/** The club has updated the app, and the member has been told to reload it. */
export class OutdatedApp extends Error {}

/**
 * Wrap every `import()` that runs after the start in this. The web server only has the files of the
 * latest version, so an app that was opened before an update can't load any more code. It reloads
 * then, or offers a button if the member could lose something.
 */
export async function loadCode<Module>(code: Promise<Module>): Promise<Module> {
  try {
    return await code;
  } catch (failure) {
    if (!(await isOutdated())) throw failure;
    if (isBusy()) offerReload();
    else location.reload();
    throw new OutdatedApp('The app is outdated', { cause: failure });
  }
}

/**
 * Whether the server has a version with other scripts. If it has the same, a file is missing, and
 * reloading wouldn't help.
 */
async function isOutdated(): Promise<boolean> {
  const response = await fetch(document.baseURI, { cache: 'no-store' }).catch(() => undefined);
  if (!response?.ok) return false;
  const newest = new DOMParser().parseFromString(await response.text(), 'text/html');
  const scripts = (page: Document) =>
    [...page.querySelectorAll('body > script[src]')].map((script) => script.getAttribute('src'));
  return scripts(newest).some((script) => !scripts(document).includes(script));
}

/** Whether the member has typed something, or is in the middle of a payment. */
function isBusy(): boolean {
  const fields = document.querySelectorAll<HTMLInputElement>('input, textarea');
  const hasInput = [...fields].some((field) =>
    ['checkbox', 'radio'].includes(field.type) ? field.checked : field.value,
  );
  return hasInput || document.querySelector('dialog[open], .loader') !== null;
}

function offerReload(): void {
  showToast('The app has been updated. Please reload it.', {
    kind: 'info',
    duration: Infinity,
    button: { text: 'Reload', tap: () => location.reload() },
  });
}
