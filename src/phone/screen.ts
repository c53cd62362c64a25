/*
 * Hides the splash screen and colours the status bar through Capacitor plugins, which are imported
 * only after `phonePlatform` has confirmed a phone. If a plugin call rejects, `logError` reports
 * it and the caller's promise still resolves.
 */
import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** The phone's splash screen and status bar. In a browser, the methods do nothing. */
@Injectable({ providedIn: 'root' })
export class PhoneScreen {
  async hideSplash(): Promise<void> {
    if (!phonePlatform()) return;
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.hide().catch(logError);
  }

  async colourStatusBar(color: string): Promise<void> {
    if (!phonePlatform()) return;
    const { StatusBar } = await import('@capacitor/status-bar');
    await StatusBar.setBackgroundColor({ color }).catch(logError);
  }
}

function logError(error: unknown): void {
  console.error("Couldn't change the splash screen or the status bar", error);
}
