import { Injectable } from '@angular/core';
import { filter, fromEvent, type Observable, tap } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { pluginEvents } from './plugin-events.ts';

/**
 * The back button of the phone or the browser. A browser goes back immediately. So the app keeps a
 * spare entry in its history, and adds a new one each time.
 */
@Injectable({ providedIn: 'root' })
export class PhoneBackButton {
  readonly pressed: Observable<unknown> = phonePlatform()
    ? pluginEvents<unknown>(async (listener) => {
        const { App } = await import('@capacitor/app');
        return App.addListener('backButton', listener);
      })
    : fromEvent(window, 'popstate').pipe(
        filter(() => !location.hash), // opening a deep link also causes this event
        tap(() => pushHistoryEntry()),
      );

  constructor() {
    if (phonePlatform()) return;
    const address = location.href;
    // Without its hash, going back to this entry doesn't open the deep link again.
    history.replaceState(history.state, '', location.pathname + location.search);
    pushHistoryEntry(address);
  }

  /** Leaves the app without closing it. */
  async leave(): Promise<void> {
    if (!phonePlatform()) return history.go(-2);
    const { App } = await import('@capacitor/app');
    await App.minimizeApp();
  }
}

/**
 * Adds an entry that the browser's back button can use up. Call this after closing a frame: its
 * pages stay in the browser's history, and going back to them would do nothing.
 */
export function pushHistoryEntry(address?: string): void {
  history.pushState({ member: 'app' }, '', address);
}
