import { Injectable } from '@angular/core';
import { filter, fromEvent, type Observable, tap } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { pluginEvents } from './plugin-events.ts';

/**
 * The phone's back button, or the browser's. The browser goes back at once, so the app keeps one
 * entry of its history between itself and the page before it.
 */
@Injectable({ providedIn: 'root' })
export class PhoneBackButton {
  readonly pressed: Observable<unknown> = phonePlatform()
    ? pluginEvents<unknown>(async (hear) => {
        const { App } = await import('@capacitor/app');
        return App.addListener('backButton', hear);
      })
    : fromEvent(window, 'popstate').pipe(
        filter(() => !location.hash), // a link into the app, which the browser reports as well
        tap(() => pushHistoryEntry()),
      );

  constructor() {
    if (phonePlatform()) return;
    const address = location.href;
    // Going back to the link that has opened the app would open it anew.
    history.replaceState(history.state, '', location.pathname + location.search);
    pushHistoryEntry(address);
  }

  /** Leaves the app, which stays as it is behind the others. */
  async leave(): Promise<void> {
    if (!phonePlatform()) return history.go(-2);
    const { App } = await import('@capacitor/app');
    await App.minimizeApp();
  }
}

/**
 * Makes the browser's next way back one of the app. What a framed web page has opened stays in the
 * history after the frame has gone, and going back to it would do nothing.
 */
export function pushHistoryEntry(address?: string): void {
  history.pushState({ member: 'app' }, '', address);
}
