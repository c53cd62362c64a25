import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** What the phone shows around the app; a browser has neither, and a fault of theirs stops nothing. */
@Injectable({ providedIn: 'root' })
export class PhoneScreen {
  async hideSplash(): Promise<void> {
    if (!phonePlatform()) return;
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.hide().catch(logFault);
  }

  async colourStatusBar(color: string): Promise<void> {
    if (!phonePlatform()) return;
    const { StatusBar } = await import('@capacitor/status-bar');
    await StatusBar.setBackgroundColor({ color }).catch(logFault);
  }
}

function logFault(error: unknown): void {
  console.error('The phone refused', error);
}
