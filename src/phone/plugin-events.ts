import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** Turns the events of a phone plugin into an observable. Unsubscribing removes the listener. */
export function pluginEvents<T>(
  addListener: (listener: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable((subscriber) => {
    const added = addListener((event) => subscriber.next(event));
    added.catch((error: unknown) => subscriber.error(error));
    return () => {
      added.then(
        (handle) => handle.remove(),
        () => undefined,
      );
    };
  });
}
