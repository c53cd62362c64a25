import { Injectable } from '@angular/core';
import { filter, fromEvent, map, type Observable } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { plugInEvents } from './plug-in-events.ts';

/** Knows whether the member is in the app, and tells when they come back to it from another one. */
@Injectable({ providedIn: 'root' })
export class PhoneForeground {
  readonly returned: Observable<void> = phonePlatform()
    ? plugInEvents<void>(async (hear) => {
        const { App } = await import('@capacitor/app');
        return App.addListener('resume', hear);
      })
    : fromEvent(document, 'visibilitychange').pipe(
        filter(() => document.visibilityState === 'visible'),
        map(() => undefined),
      );

  isHere(): boolean {
    return document.visibilityState === 'visible';
  }
}
