/*
 * Checks that each text comes from its own worker and that a broken worker is replaced. A fake
 * class takes the place of the browser's `Worker` and records its instances, so the tests decide
 * when and in what order they respond.
 */
import { WorkerFetch } from './worker-fetch.ts';

/** A worker that only responds when the test says so. */
class FakeWorker {
  onmessage?: (message: { readonly data: object }) => void;
  onerror?: (error: { readonly message: string }) => void;
  requested?: string;

  constructor() {
    // Keeps the order of creation: `workers[0]` is the prepared one, and `workers[1]` is created
    // by a later `fetch`.
    workers.push(this);
  }

  postMessage(address: string): void {
    this.requested = address;
  }

  terminate(): void {}
}

let workers: FakeWorker[];
let workerFetch: WorkerFetch;

beforeEach(() => {
  workers = [];
  vi.stubGlobal('Worker', FakeWorker);
  workerFetch = new WorkerFetch();
  workerFetch.prepare();
});

it('uses the prepared worker, and a new one for the next text', async () => {
  const first = workerFetch.fetch('/first.json', 1000);
  const second = workerFetch.fetch('/second.json', 1000);
  // `fetch` runs up to its first `await` at once, so both addresses have been posted by now.
  expect(workers.map(({ requested }) => requested)).toEqual(['/first.json', '/second.json']);
  // The second worker responds first, which would reveal mixed-up responses.
  workers[1]!.onmessage!({ data: { text: 'second' } });
  workers[0]!.onmessage!({ data: { failure: '401' } });
  await expect(first).rejects.toThrow('401');
  await expect(second).resolves.toBe('second');
});

it('does not use a worker whose code could not be loaded', async () => {
  // This clears the prepared worker, so the next `fetch` has to create another one.
  workers[0]!.onerror!({ message: '' });
  const text = workerFetch.fetch('/records.json', 1000);
  workers[1]!.onmessage!({ data: { text: 'all' } });
  await expect(text).resolves.toBe('all');
});
