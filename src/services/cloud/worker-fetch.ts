import type { LargeText } from './large-text.worker.ts';

/**
 * Fetches megabytes in a thread of their own. In the page's they would hold up the member for a third
 * of a second on a slow phone.
 */
export class WorkerFetch {
  private ready?: Worker;

  /** Starts the thread for the next text. On a busy phone that takes as long as the text. */
  prepare(): void {
    this.ready ??= newThread();
    // One whose code hasn't arrived never answers.
    this.ready.onerror = () => (this.ready = undefined);
  }

  async fetch(address: string, longestWait: number): Promise<string> {
    const thread = this.ready ?? newThread();
    this.ready = undefined;
    const answered = new Promise<LargeText>((answer) => {
      thread.onmessage = ({ data }: MessageEvent<LargeText>) => answer(data);
      thread.onerror = ({ message }) => answer({ failure: message });
      setTimeout(() => answer({ failure: 'No answer' }), longestWait);
    });
    thread.postMessage(address);
    const answer = await answered;
    thread.terminate();
    if ('failure' in answer) throw new Error(answer.failure);
    return answer.text;
  }
}

function newThread(): Worker {
  return new Worker(new URL('./large-text.worker', import.meta.url), { type: 'module' });
}
