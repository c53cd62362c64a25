/*
 * Reports when the app leaves the foreground and returns. In a browser this comes from the page's
 * `visibilitychange` event, on a phone from the `pause` and `resume` events of Capacitor's App
 * plugin. `changes` picks the source once, when the service is created.
 */
import { Injectable } from '@angular/core';
import { filter, fromEvent, map, type Observable } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { pluginEvents } from './plugin-events.ts';

/** Whether the app is in the foreground, and when the member leaves it and returns. */
@Injectable({ providedIn: 'root' })
export class PhoneForeground {
  readonly left = changes('pause', 'hidden');
  readonly returned = changes('resume', 'visible');

  isActive(): boolean {
    return document.visibilityState === 'visible';
  }
}

function changes(event: 'pause' | 'resume', state: DocumentVisibilityState): Observable<void> {
  if (!phonePlatform()) {
    // The same event fires in both directions, so the state at that moment tells them apart.
    return fromEvent(document, 'visibilitychange').pipe(
      filter(() => document.visibilityState === state),
      map(() => undefined),
    );
  }
  return pluginEvents<void>(async (listener) => {
    const { App } = await import('@capacitor/app');
    // The cast only satisfies the overloads of `addListener`. At run time, `event` can also be
    // 'pause'.
    return App.addListener(event as 'resume', listener);
  });
}
