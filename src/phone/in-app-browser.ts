import { Injectable } from '@angular/core';
import { type Observable, ReplaySubject, Subject } from 'rxjs';
import { openBrowserSheet, openErrorSheet } from './browser-sheet.ts';
import type { BrowserCallbacks, BrowserWindow } from './browser-window.ts';
import { openPhoneBrowser } from './phone-browser.ts';
import { phonePlatform } from './phone-platform.ts';
import { safeWebUrl } from './safe-web-url.ts';

/** A web page that covers the app. All observables complete when it closes. */
interface OpenedBrowser extends BrowserWindow {
  /** The address of each page that has loaded. In a browser, it is empty for other origins. */
  readonly loaded: Observable<string>;
  /** Messages that the page posts to the app. */
  readonly messages: Observable<unknown>;
  /** Emits once when the member or the app has closed the page, also to late subscribers. */
  readonly closed: Observable<void>;
  /**
   * Runs a script in the page and returns the value of its last line. In a browser, this doesn't
   * work for other origins.
   */
  run(script: string): Promise<unknown>;
}

/** Shows web pages over the app, with their address at the top. */
@Injectable({ providedIn: 'root' })
export class InAppBrowser {
  /** Whether `loaded` will report this address. A browser hides those of other origins. */
  reportsAddress(address: string): boolean {
    const { origin } = new URL(address, document.baseURI);
    return phonePlatform() !== undefined || origin === location.origin;
  }

  /**
   * The address can come from the club's records. If it isn't safe, the member sees an error. The
   * name is for screen readers: what the page shows, such as "Terms", or what the member tapped.
   */
  open(address: string, name?: string): OpenedBrowser {
    const loaded = new Subject<string>();
    const messages = new Subject<unknown>();
    const closed = new ReplaySubject<void>(1);
    const callbacks: BrowserCallbacks = {
      loaded: (page) => loaded.next(page),
      posted: (message) => messages.next(message),
      closed: () => {
        closed.next();
        closed.complete();
        loaded.complete();
        messages.complete();
      },
    };
    const { run, close } = openWindow(safeWebUrl(address), callbacks, name);
    return { loaded, messages, closed, run, close };
  }
}

function openWindow(
  page: string | undefined,
  reports: BrowserCallbacks,
  name: string | undefined,
): BrowserWindow {
  if (!page) return openErrorSheet(reports);
  return phonePlatform() ? openPhoneBrowser(page, reports) : openBrowserSheet(page, reports, name);
}
