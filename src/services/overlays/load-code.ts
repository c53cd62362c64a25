import { showToast } from './toasts.ts';

/** The version that the app has reloaded for. The browser tab remembers it. */
const RELOADED_FOR = 'reloadedFor';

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
    const version = await newerVersion();
    if (!version) throw failure;
    // If it has reloaded for this version before, an old one still comes from a cache.
    if (isBusy() || sessionStorage.getItem(RELOADED_FOR) === version) offerReload();
    else {
      sessionStorage.setItem(RELOADED_FOR, version);
      location.reload();
    }
    throw new OutdatedApp('The app is outdated', { cause: failure });
  }
}

/**
 * The names of the scripts on the server, if they aren't those of the running app. If they are, a
 * file is missing, and reloading wouldn't help.
 */
async function newerVersion(): Promise<string | undefined> {
  const response = await fetch(document.baseURI, { cache: 'no-store' }).catch(() => undefined);
  if (!response?.ok) return undefined;
  const newest = new DOMParser().parseFromString(await response.text(), 'text/html');
  const version = versionOf(newest);
  return version === versionOf(document) ? undefined : version;
}

function versionOf(page: Document): string {
  const scripts = [...page.querySelectorAll('body > script[src]')];
  return scripts.map((script) => script.getAttribute('src')).join();
}

/** Whether the member has typed or chosen something, or is in the middle of a payment. */
function isBusy(): boolean {
  const fields = document.querySelectorAll<HTMLInputElement>('input, textarea');
  const hasInput = [...fields].some((field) =>
    ['checkbox', 'radio'].includes(field.type) ? field.checked : field.value,
  );
  return hasInput || document.querySelector('dialog[open], .loader, .footer') !== null;
}

function offerReload(): void {
  showToast('The app has been updated. Please reload it.', {
    kind: 'info',
    duration: Infinity,
    button: { text: 'Reload', tap: () => location.reload() },
  });
}
