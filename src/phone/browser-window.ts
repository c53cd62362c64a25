/** Called when a page has loaded, has posted a message, or the window has closed. */
export interface BrowserCallbacks {
  loaded(address: string): void;
  posted(message: unknown): void;
  closed(): void;
}

export interface BrowserWindow {
  run(script: string): Promise<unknown>;
  close(): void;
}
