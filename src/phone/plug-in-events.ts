import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** The events of a phone plug-in, which is told when nobody listens any more. */
export function plugInEvents<T>(
  listen: (hear: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable((reader) => {
    const listening = listen((event) => reader.next(event));
    listening.catch((fault: unknown) => reader.error(fault));
    return () => {
      listening.then(
        (listener) => listener.remove(),
        () => undefined,
      );
    };
  });
}
