/** What a window with a web page tells the app. */
export interface BrowserReports {
  loaded(address: string): void;
  posted(message: unknown): void;
  closed(): void;
}

export interface BrowserWindow {
  run(script: string): Promise<unknown>;
  close(): void;
}
