import { signal } from '@angular/core';

/**
 * For buttons that submit something. While the work runs, further taps do nothing. Templates can
 * show that with `[attr.aria-busy]="pay.isRunning()"`.
 */
export function oneAtATime<Given extends unknown[]>(work: (...given: Given) => Promise<unknown>) {
  const isRunning = signal(false);
  const run = async (...given: Given): Promise<void> => {
    if (isRunning()) return;
    isRunning.set(true);
    try {
      await work(...given);
    } finally {
      isRunning.set(false);
    }
  };
  return Object.assign(run, { isRunning: isRunning.asReadonly() });
}
