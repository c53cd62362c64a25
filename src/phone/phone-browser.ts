import type { BrowserCallbacks, BrowserWindow } from './browser-window.ts';

/** The methods of `cordova-plugin-inappbrowser` that the app uses. */
interface PluginWindow {
  addEventListener(event: 'loadstop', listener: (load: { url: string }) => void): void;
  addEventListener(event: 'message', listener: (message: { data: unknown }) => void): void;
  addEventListener(event: 'exit', listener: () => void): void;
  /** `values` only contains the value of the script's last line. */
  executeScript(script: { code: string }, callback: (values?: unknown[]) => void): void;
  close(): void;
}

interface Shell {
  readonly cordova: {
    readonly InAppBrowser: {
      open(address: string, target: '_blank' | '_system', options?: string): PluginWindow;
    };
  };
}

/**
 * Shows a web page with the phone's in-app browser. Phones block http pages inside apps, so those
 * open in the phone's own browser.
 */
export function openPhoneBrowser(address: string, reports: BrowserCallbacks): BrowserWindow {
  const { cordova } = globalThis as unknown as Shell;
  if (address.startsWith('http:')) {
    cordova.InAppBrowser.open(address, '_system');
    queueMicrotask(() => reports.closed());
    return { run: async () => undefined, close: () => {} };
  }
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
