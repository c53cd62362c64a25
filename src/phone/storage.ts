import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/**
 * Stores values on the phone until the app is uninstalled. They are saved as JSON, so `get` returns
 * the same type that was passed to `set`.
 */
@Injectable({ providedIn: 'root' })
export class PhoneStorage {
  async get<T>(key: string): Promise<T | null> {
    if (!phonePlatform()) return readStored<T>(localStorage.getItem(key));
    const { Preferences } = await import('@capacitor/preferences');
    return readStored<T>((await Preferences.get({ key })).value);
  }

  async set(key: string, value: unknown): Promise<void> {
    const stored = JSON.stringify(value ?? null);
    if (!phonePlatform()) return localStorage.setItem(key, stored);
    const { Preferences } = await import('@capacitor/preferences');
    await Preferences.set({ key, value: stored });
  }

  async remove(key: string): Promise<void> {
    if (!phonePlatform()) return localStorage.removeItem(key);
    const { Preferences } = await import('@capacitor/preferences');
    await Preferences.remove({ key });
  }
}

function readStored<T>(stored: string | null): T | null {
  return stored === null ? null : (JSON.parse(stored) as T);
}
