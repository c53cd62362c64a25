/*
 * Tells open pages to reload once a build has finished. `addTo` puts a script into the page that
 * listens at `address`, `handle` keeps each such connection open, and the folder's watcher sends
 * an event to them all.
 */
import { mkdirSync, watch } from 'node:fs';

const address = '/local-platform/builds';

/** A build writes many files. It has finished when none has changed for this many milliseconds. */
const quietTimeMs = 200;

/** Reloads the app's open pages after each build. */
export class LiveReload {
  private readonly pages = new Set<ReadableStreamDefaultController<Uint8Array>>();
  private timer: NodeJS.Timeout | undefined;
  private readonly watcher;

  constructor(folder: string) {
    // `watch` throws if the folder doesn't exist, as before the first build.
    mkdirSync(folder, { recursive: true });
    this.watcher = watch(folder, { recursive: true }, () => {
      // Each change restarts the wait, so a build of many files causes one reload.
      clearTimeout(this.timer);
      this.timer = setTimeout(() => this.reloadPages(), quietTimeMs);
    });
  }

  addTo(html: string): string {
    const script = `new EventSource('${address}').onmessage = () => location.reload()`;
    return html.replace('</body>', `<script>${script}</script></body>`);
  }

  handle(request: Request): Response | undefined {
    if (new URL(request.url).pathname !== address) return undefined;
    // `start` runs while the stream is being constructed, so `page` is set before `cancel` can
    // need it to forget a closed page.
    let page: ReadableStreamDefaultController<Uint8Array>;
    const events = new ReadableStream<Uint8Array>({
      start: (controller) => {
        page = controller;
        this.pages.add(page);
      },
      cancel: () => void this.pages.delete(page),
    });
    return new Response(events, { headers: { 'Content-Type': 'text/event-stream' } });
  }

  close(): void {
    this.watcher.close();
    clearTimeout(this.timer);
  }

  private reloadPages(): void {
    // The blank line ends the event; without it, the browser would keep waiting.
    const event = new TextEncoder().encode('data: finished\n\n');
    for (const page of this.pages) page.enqueue(event);
  }
}
