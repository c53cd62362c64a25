import { Injectable } from '@angular/core';
import { browserStorage } from './browser-storage.ts';
import { phonePlatform } from './phone-platform.ts';

export interface DeviceIdentity {
  /** Stays the same while the app is installed. */
  readonly id: string;
  readonly model: string;
}

const BROWSER_ID = 'browserId';

@Injectable({ providedIn: 'root' })
export class PhoneDevice {
  readonly platform = phonePlatform();

  async identity(): Promise<DeviceIdentity> {
    if (!this.platform) return { id: browserId(), model: 'Browser' };
    const { Device } = await import('@capacitor/device');
    const [{ identifier }, { model }] = await Promise.all([Device.getId(), Device.getInfo()]);
    return { id: identifier, model };
  }

  /** The version as in the app store. Empty in a browser. */
  async installedVersion(): Promise<string> {
    if (!this.platform) return '';
    const { App } = await import('@capacitor/app');
    return (await App.getInfo()).version;
  }
}

function browserId(): string {
  let id = browserStorage.getItem(BROWSER_ID);
  if (!id) {
    // `randomUUID` would only work on https pages.
    const bytes = crypto.getRandomValues(new Uint8Array(16));
    id = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
    browserStorage.setItem(BROWSER_ID, id);
  }
  return id;
}
