import { showToast } from './toasts.ts';

/** This code only loads after a reload. The app is reloading, or has asked the member to do it. */
export class ReloadRequired extends Error {}

/**
 * Use this for every `import()` that runs after the start: `loadCode(() => import(…))`. It tries
 * twice if the server responds. If only a reload can help, it reloads the app, or offers a button if
 * the member could lose something.
 */
export async function loadCode<Module>(load: () => Promise<Module>): Promise<Module> {
  try {
    return await load();
  } catch (failure) {
    const latest = await latestScripts();
    if (!latest) throw failure;
    // The web server only has the files of the latest version.
    if (latest !== scriptsOf(document)) {
      throw reloadFor(latest, 'The app has been updated. Please reload it.');
    }
  }
  try {
    return await load();
  } catch (failure) {
    const file = await rememberedFile(failure);
    if (!file) throw failure;
    throw reloadFor(file, "Part of the app didn't load. Please reload the app.");
  }
}

/** The names of the scripts that the app starts with. Undefined if the server doesn't respond. */
async function latestScripts(): Promise<string | undefined> {
  const response = await fetch(document.baseURI, { cache: 'no-store' }).catch(() => undefined);
  if (!response?.ok) return undefined;
  return scriptsOf(new DOMParser().parseFromString(await response.text(), 'text/html'));
}

function scriptsOf(page: Document): string {
  const scripts = [...page.querySelectorAll('body > script[src]')];
  return scripts.map((script) => script.getAttribute('src')).join();
}

/**
 * Firefox, and Chrome before version 156, remember a failed `import()` until the app reloads. Their
 * error messages end with the address of the file. Returns it if the server has the file. Safari's
 * messages have no address, but it downloads the file again.
 */
async function rememberedFile(failure: unknown): Promise<string | undefined> {
  const file = /https?:\S+$/.exec((failure as Error).message)?.[0];
  const response = file && (await fetch(file, { cache: 'no-store' }).catch(() => undefined));
  return response && response.ok ? file : undefined;
}

/** Reloads the app once for each cause. After that, it only offers to. */
function reloadFor(cause: string, text: string): ReloadRequired {
  // Later, because the caller's own loader would count as busy until the caller gets the error.
  setTimeout(() => {
    if (!isBusy() && isFirstReloadFor(cause)) location.reload();
    else offerReload(text);
  });
  return new ReloadRequired(text);
}

/** The browser tab remembers each reload. If it can't, the app could reload again and again. */
function isFirstReloadFor(cause: string): boolean {
  const key = `reloadedFor ${cause}`;
  try {
    if (sessionStorage.getItem(key)) return false;
    sessionStorage.setItem(key, 'true');
    return true;
  } catch {
    return false;
  }
}

/** Whether the member has typed or chosen something, or is in the middle of a payment. */
function isBusy(): boolean {
  const fields = document.querySelectorAll<HTMLInputElement>('input, textarea');
  const hasInput = [...fields].some((field) =>
    ['checkbox', 'radio'].includes(field.type) ? field.checked : field.value,
  );
  return hasInput || document.querySelector('dialog[open], .loader, .footer') !== null;
}

function offerReload(text: string): void {
  showToast(text, {
    kind: 'info',
    duration: Infinity,
    button: { text: 'Reload', tap: () => location.reload() },
  });
}
