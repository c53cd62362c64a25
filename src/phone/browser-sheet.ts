import { keepSpareEntries } from './back-button.ts';
import type { BrowserCallbacks, BrowserWindow } from './browser-window.ts';
import { showDialog } from './show-dialog.ts';

/** Allows everything that payment pages need. A page can't replace the app that contains it. */
const SANDBOX =
  'allow-scripts allow-same-origin allow-forms allow-modals allow-downloads ' +
  'allow-popups allow-popups-to-escape-sandbox';

/**
 * Milliseconds before a closed sheet is removed. Until then, it catches the end of a double tap.
 */
const DOUBLE_TAP_TIME = 400;

/**
 * Shows a web page in a frame that covers the app. Browsers can block new windows, and the app
 * couldn't receive messages from them. Screen readers read the name, or else the page's host.
 */
export function openBrowserSheet(
  address: string,
  reports: BrowserCallbacks,
  name?: string,
): BrowserWindow {
  const sheet = newSheet(`
    <progress aria-label="Loading"></progress>
    <iframe allow="payment; clipboard-write"></iframe>`);
  const link = find(sheet, 'a');
  const progress = find(sheet, 'progress');
  const frame = find(sheet, 'iframe');

  // Some pages don't allow frames. The link opens them in a new tab.
  link.href = address;
  find(sheet, 'bdi').textContent = link.host;
  sheet.ariaLabel = frame.title = name || link.host;
  // A sandbox can't contain pages from the app's own origin, and the browser would log a warning.
  if (link.origin !== location.origin) frame.setAttribute('sandbox', SANDBOX);

  const onMessage = ({ source, data }: MessageEvent<unknown>) => {
    if (source === frame.contentWindow) reports.posted(parseMessage(data));
  };
  window.addEventListener('message', onMessage);
  frame.addEventListener('load', () => {
    progress.hidden = true;
    const page = sameOriginPage(frame);
    if (page) addMessageHandler(page, reports);
    reports.loaded(page?.location.href ?? '');
  });
  const restoreSpareEntries = keepSpareEntries();
  frame.src = address;
  const close = show(sheet, () => {
    window.removeEventListener('message', onMessage);
    restoreSpareEntries();
    reports.closed();
  });
  return { run: async (script) => sameOriginPage(frame)?.eval(script), close };
}

/** Shows an error message in place of the web page. */
export function openErrorSheet(reports: BrowserCallbacks): BrowserWindow {
  const sheet = newSheet(`
    <p role="alert">This link doesn't work. Please tell the club.</p>`);
  sheet.ariaLabel = 'Error';
  return { run: async () => undefined, close: show(sheet, () => reports.closed()) };
}

function newSheet(content: string): HTMLDialogElement {
  const sheet = document.createElement('dialog');
  sheet.className = 'in-app-browser';
  sheet.innerHTML = `
    <header>
      <a target="_blank" rel="noopener"><bdi dir="ltr"></bdi></a>
      <button type="button">Close</button>
    </header>
    ${content}`;
  return sheet;
}

/** Returns a function that closes the sheet. */
function show(sheet: HTMLDialogElement, onClose: () => void): () => void {
  find(sheet, 'button').addEventListener('click', () => {
    sheet.classList.add('closing');
    setTimeout(() => sheet.close(), DOUBLE_TAP_TIME);
  });
  sheet.addEventListener('close', () => {
    sheet.remove();
    onClose();
  });
  document.body.append(sheet);
  showDialog(sheet);
  return () => sheet.close();
}

function find<Name extends keyof HTMLElementTagNameMap>(sheet: HTMLElement, name: Name) {
  return sheet.querySelector(name) as HTMLElementTagNameMap[Name];
}

interface FramedPage {
  readonly location: Location;
  eval(script: string): unknown;
  webkit?: unknown;
}

/** Undefined for a page from another origin, because the browser hides it from the app. */
function sameOriginPage(frame: HTMLIFrameElement): FramedPage | undefined {
  return frame.contentDocument ? (frame.contentWindow as unknown as FramedPage) : undefined;
}

/** Lets a page send messages in the same way as to the phone's in-app browser. */
function addMessageHandler(page: FramedPage, reports: BrowserCallbacks): void {
  const postMessage = (text: string) => reports.posted(parseMessage(text));
  page.webkit = { messageHandlers: { cordova_iab: { postMessage } } };
}

function parseMessage(data: unknown): unknown {
  if (typeof data !== 'string') return data;
  try {
    return JSON.parse(data);
  } catch {
    return data;
  }
}
