import type { BrowserReports, BrowserWindow } from './browser-window.ts';

/** The part of the phone's plug-in that the app uses. */
interface PlugInWindow {
  addEventListener(event: 'loadstop', hear: (load: { url: string }) => void): void;
  addEventListener(event: 'message', hear: (message: { data: unknown }) => void): void;
  addEventListener(event: 'exit', hear: () => void): void;
  /** The last value comes alone in a list. */
  executeScript(script: { code: string }, answer: (values?: unknown[]) => void): void;
  close(): void;
}

interface Shell {
  readonly cordova: {
    readonly InAppBrowser: {
      open(address: string, target: '_blank', options: string): PlugInWindow;
    };
  };
}

/** The web page in the phone's own browser view. */
export function openPhoneBrowser(address: string, reports: BrowserReports): BrowserWindow {
  const { cordova } = globalThis as unknown as Shell;
  const view = cordova.InAppBrowser.open(address, '_blank', 'location=yes');
  view.addEventListener('loadstop', ({ url }) => reports.loaded(url));
  view.addEventListener('message', ({ data }) => reports.posted(data));
  view.addEventListener('exit', () => reports.closed());
  return {
    run: (code) =>
      new Promise((resolve) => view.executeScript({ code }, (values) => resolve(values?.[0]))),
    close: () => view.close(),
  };
}
