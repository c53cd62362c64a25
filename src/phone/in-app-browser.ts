import { Injectable } from '@angular/core';
import { type Observable, ReplaySubject, Subject } from 'rxjs';
import { openBrowserSheet, openRefusalSheet } from './browser-sheet.ts';
import type { BrowserReports, BrowserWindow } from './browser-window.ts';
import { openPhoneBrowser } from './phone-browser.ts';
import { phonePlatform } from './phone-platform.ts';
import { safeWebUrl } from './safe-web-url.ts';

/** A web page that lies over the app until it is closed, when the streams end. */
interface OpenedBrowser extends BrowserWindow {
  /** The address of each page that has finished loading; empty where a browser keeps it from the app. */
  readonly loaded: Observable<string>;
  /** The records that the shown page posts to the app. */
  readonly messages: Observable<unknown>;
  /** Emits once, whoever closed it, and also to those who ask later. */
  readonly closed: Observable<void>;
  /** Gives the value of the script's last line; none where the shown page allows no script. */
  run(script: string): Promise<unknown>;
}

/** Shows web pages over the app, under a bar with their address. */
@Injectable({ providedIn: 'root' })
export class InAppBrowser {
  /** Takes an address as a record has it. What isn't a web page is not opened, and the member told. */
  open(address: string): OpenedBrowser {
    const loaded = new Subject<string>();
    const messages = new Subject<unknown>();
    const closed = new ReplaySubject<void>(1);
    const { run, close } = openWindow(safeWebUrl(address), {
      loaded: (page) => loaded.next(page),
      posted: (message) => messages.next(message),
      closed: () => {
        closed.next();
        closed.complete();
        loaded.complete();
        messages.complete();
      },
    });
    return { loaded, messages, closed, run, close };
  }
}

function openWindow(page: string | undefined, reports: BrowserReports): BrowserWindow {
  if (!page) return openRefusalSheet(reports);
  return phonePlatform() ? openPhoneBrowser(page, reports) : openBrowserSheet(page, reports);
}
