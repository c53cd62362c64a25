import { WorkerFetch } from './worker-fetch.ts';

/** A thread of which the test says what becomes of it. */
class Thread {
  onmessage?: (answer: { readonly data: object }) => void;
  onerror?: (failure: { readonly message: string }) => void;
  asked?: string;

  constructor() {
    threads.push(this);
  }

  postMessage(address: string): void {
    this.asked = address;
  }

  terminate(): void {}
}

let threads: Thread[];
let texts: WorkerFetch;

beforeEach(() => {
  threads = [];
  vi.stubGlobal('Worker', Thread);
  texts = new WorkerFetch();
  texts.prepare();
});

it('asks the thread that stands ready, and another one for the next text', async () => {
  const first = texts.fetch('/first.json', 1000);
  const second = texts.fetch('/second.json', 1000);
  expect(threads.map(({ asked }) => asked)).toEqual(['/first.json', '/second.json']);
  threads[1]!.onmessage!({ data: { text: 'second' } });
  threads[0]!.onmessage!({ data: { failure: '401' } });
  await expect(first).rejects.toThrow('401');
  await expect(second).resolves.toBe('second');
});

it('asks no thread whose code has not arrived', async () => {
  threads[0]!.onerror!({ message: '' });
  const text = texts.fetch('/records.json', 1000);
  threads[1]!.onmessage!({ data: { text: 'all' } });
  await expect(text).resolves.toBe('all');
});
