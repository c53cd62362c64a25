import { Injectable } from '@angular/core';
import { filter, fromEvent, map, type Observable } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { pluginEvents } from './plugin-events.ts';

/** Knows whether the member is in the app, and tells when they leave it and come back. */
@Injectable({ providedIn: 'root' })
export class PhoneForeground {
  readonly left = changes('pause', 'hidden');
  readonly returned = changes('resume', 'visible');

  isHere(): boolean {
    return document.visibilityState === 'visible';
  }
}

function changes(event: 'pause' | 'resume', state: DocumentVisibilityState): Observable<void> {
  if (!phonePlatform()) {
    return fromEvent(document, 'visibilitychange').pipe(
      filter(() => document.visibilityState === state),
      map(() => undefined),
    );
  }
  return pluginEvents<void>(async (hear) => {
    const { App } = await import('@capacitor/app');
    return App.addListener(event as 'resume', hear);
  });
}
