import { pushHistoryEntry } from './back-button.ts';
import type { BrowserReports, BrowserWindow } from './browser-window.ts';

/** A page may do what a payment needs, but not replace the app that frames it. */
const ALLOWED =
  'allow-scripts allow-same-origin allow-forms allow-modals allow-downloads ' +
  'allow-popups allow-popups-to-escape-sandbox';

/** A closed sheet stays for so long, unseen, to take the second of two quick taps. */
const SECOND_TAP = 400;

/**
 * The web page on a sheet over the whole app, for browsers: one may block a new window, and the
 * app could not hear from it.
 */
export function openBrowserSheet(address: string, reports: BrowserReports): BrowserWindow {
  const sheet = newSheet(`
    <progress aria-label="Loading"></progress>
    <iframe title="Web page" allow="payment; clipboard-write"></iframe>`);
  const link = part(sheet, 'a');
  const progress = part(sheet, 'progress');
  const frame = part(sheet, 'iframe');

  // Some pages refuse to be framed. The address opens them on their own.
  link.href = address;
  link.textContent = link.host;
  // The app's own pages could leave a sandbox, and the browser warns of one that keeps nothing in.
  if (link.origin !== location.origin) frame.setAttribute('sandbox', ALLOWED);

  const hear = ({ source, data }: MessageEvent<unknown>) => {
    if (source === frame.contentWindow) reports.posted(messageOf(data));
  };
  window.addEventListener('message', hear);
  frame.addEventListener('load', () => {
    progress.hidden = true;
    const page = ownPage(frame);
    if (page) offerMessages(page, reports);
    reports.loaded(page?.location.href ?? '');
  });
  frame.src = address;
  const close = show(sheet, () => {
    window.removeEventListener('message', hear);
    pushHistoryEntry();
    reports.closed();
  });
  return { run: async (script) => ownPage(frame)?.eval(script), close };
}

/** In place of a page that has no address to open. */
export function openRefusalSheet(reports: BrowserReports): BrowserWindow {
  const sheet = newSheet(`
    <p role="alert">This link doesn't work. Please tell the club.</p>`);
  return { run: async () => undefined, close: show(sheet, () => reports.closed()) };
}

function newSheet(content: string): HTMLDialogElement {
  const sheet = document.createElement('dialog');
  sheet.className = 'in-app-browser';
  sheet.setAttribute('aria-label', 'Web page');
  sheet.innerHTML = `
    <header>
      <a target="_blank" rel="noopener"></a>
      <button type="button" autofocus>Close</button>
    </header>
    ${content}`;
  return sheet;
}

/** Gives the way to close it. */
function show(sheet: HTMLDialogElement, closed: () => void): () => void {
  part(sheet, 'button').addEventListener('click', () => {
    sheet.classList.add('closing');
    setTimeout(() => sheet.close(), SECOND_TAP);
  });
  sheet.addEventListener('close', () => {
    sheet.remove();
    closed();
  });
  document.body.append(sheet);
  sheet.showModal();
  return () => sheet.close();
}

function part<Name extends keyof HTMLElementTagNameMap>(sheet: HTMLElement, name: Name) {
  return sheet.querySelector(name) as HTMLElementTagNameMap[Name];
}

interface FramedPage {
  readonly location: Location;
  eval(script: string): unknown;
  webkit?: unknown;
}

/** The shown page when it comes from the app's own address; a browser keeps others apart. */
function ownPage(frame: HTMLIFrameElement): FramedPage | undefined {
  return frame.contentDocument ? (frame.contentWindow as unknown as FramedPage) : undefined;
}

/** Pages post to the app as they do on a phone. */
function offerMessages(page: FramedPage, reports: BrowserReports): void {
  const postMessage = (text: string) => reports.posted(messageOf(text));
  page.webkit = { messageHandlers: { cordova_iab: { postMessage } } };
}

function messageOf(posted: unknown): unknown {
  if (typeof posted !== 'string') return posted;
  try {
    return JSON.parse(posted);
  } catch {
    return posted;
  }
}
