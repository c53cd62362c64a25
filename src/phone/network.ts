/*
 * Tells whether the device is online, on request through `online` and as events through
 * `connected` and `disconnected`. Browsers answer from `navigator.onLine`, phones from Capacitor's
 * Network plugin, which is imported only when needed.
 */
import { Injectable } from '@angular/core';
import { filter, fromEvent, map, merge, type Observable, share } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { pluginEvents } from './plugin-events.ts';

/** Whether the phone is online. It may still be unable to reach the club. */
@Injectable({ providedIn: 'root' })
export class PhoneNetwork {
  /**
   * Both observables below share one listener, which goes when the last subscriber leaves. Nothing
   * is replayed: a new subscriber hears only later changes and needs `online` for the current
   * state.
   */
  private readonly changes = networkChanges().pipe(share());

  readonly connected = this.changes.pipe(filter((online) => online));
  readonly disconnected = this.changes.pipe(filter((online) => !online));

  async online(): Promise<boolean> {
    if (!phonePlatform()) return navigator.onLine;
    const { Network } = await import('@capacitor/network');
    return (await Network.getStatus()).connected;
  }
}

function networkChanges(): Observable<boolean> {
  if (!phonePlatform()) {
    return merge(fromEvent(window, 'online'), fromEvent(window, 'offline')).pipe(
      map(() => navigator.onLine),
    );
  }
  return pluginEvents<boolean>(async (listener) => {
    const { Network } = await import('@capacitor/network');
    return Network.addListener('networkStatusChange', ({ connected }) => listener(connected));
  });
}
