import type { LargeText } from './large-text.worker.ts';

/**
 * Fetches large texts in a web worker. On the main thread, they would block a slow phone for a
 * third of a second.
 */
export class WorkerFetch {
  private ready?: Worker;

  /** Starts the worker for the next text. On a busy phone, that can take as long as the request. */
  prepare(): void {
    this.ready ??= newWorker();
    // If the worker's code can't be loaded, it never responds.
    this.ready.onerror = () => (this.ready = undefined);
  }

  async fetch(address: string, timeout: number): Promise<string> {
    const worker = this.ready ?? newWorker();
    this.ready = undefined;
    const response = new Promise<LargeText>((resolve) => {
      worker.onmessage = ({ data }: MessageEvent<LargeText>) => resolve(data);
      worker.onerror = ({ message }) => resolve({ failure: message });
      setTimeout(() => resolve({ failure: 'No response' }), timeout);
    });
    worker.postMessage(address);
    const result = await response;
    worker.terminate();
    if ('failure' in result) throw new Error(result.failure);
    return result.text;
  }
}

function newWorker(): Worker {
  return new Worker(new URL('./large-text.worker', import.meta.url), { type: 'module' });
}
