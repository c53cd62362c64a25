import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** The events of a phone plug-in, which is told when nobody listens any more. */
export function pluginEvents<T>(
  listen: (hear: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable((reader) => {
    const listening = listen((event) => reader.next(event));
    listening.catch((error: unknown) => reader.error(error));
    return () => {
      listening.then(
        (listener) => listener.remove(),
        () => undefined,
      );
    };
  });
}
