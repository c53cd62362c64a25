import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

export interface DeviceIdentity {
  /** The same for this installation from its first start on. */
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

  /** The app's version as its store page names it; empty in a browser, which has none installed. */
  async installedVersion(): Promise<string> {
    if (!this.platform) return '';
    const { App } = await import('@capacitor/app');
    return (await App.getInfo()).version;
  }
}

function browserId(): string {
  let id = localStorage.getItem(BROWSER_ID);
  if (!id) {
    // randomUUID is only there on pages with a secure address.
    const bytes = crypto.getRandomValues(new Uint8Array(16));
    id = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
    localStorage.setItem(BROWSER_ID, id);
  }
  return id;
}
