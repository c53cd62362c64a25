import { Injectable } from '@angular/core';
import { filter, fromEvent, map, type Observable } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { plugInEvents } from './plug-in-events.ts';

/** Tells when the member comes back to the app from another one. */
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
}
