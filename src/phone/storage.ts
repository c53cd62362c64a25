import { Injectable } from '@angular/core';
import { filter, fromEvent, map, type Observable } from 'rxjs';
import { browserStorage } from './browser-storage.ts';
import { phonePlatform } from './phone-platform.ts';

/**
 * Stores values on the phone until the app is uninstalled. They are saved as JSON, so `get` returns
 * the same type that was passed to `set`. A damaged value counts as missing. If a browser can't
 * store a value, the app keeps it until it is closed.
 */
@Injectable({ providedIn: 'root' })
export class PhoneStorage {
  async get<T>(key: string): Promise<T | null> {
    if (!phonePlatform()) return parse(browserStorage.getItem(key)) as T | null;
    const { Preferences } = await import('@capacitor/preferences');
    return parse((await Preferences.get({ key })).value) as T | null;
  }

  /** For records that were stored as JSON text. */
  async getRecord<T extends object>(key: string): Promise<T | null> {
    const record = parse(await this.get<string>(key));
    return typeof record === 'object' ? (record as T | null) : null;
  }

  async set(key: string, value: unknown): Promise<void> {
    const stored = JSON.stringify(value ?? null);
    if (!phonePlatform()) return browserStorage.setItem(key, stored);
    const { Preferences } = await import('@capacitor/preferences');
    await Preferences.set({ key, value: stored });
  }

  async remove(key: string): Promise<void> {
    if (!phonePlatform()) return browserStorage.removeItem(key);
    const { Preferences } = await import('@capacitor/preferences');
    await Preferences.remove({ key });
  }

  /** Emits when one of these values changes in another tab of the browser. */
  changedInOtherTab(...keys: string[]): Observable<void> {
    return fromEvent<StorageEvent>(window, 'storage').pipe(
      filter(({ key }) => key === null || keys.includes(key)), // null if all have been removed
      map(() => undefined),
    );
  }
}

function parse(stored: string | null): unknown {
  try {
    return JSON.parse(stored ?? 'null');
  } catch {
    return null;
  }
}
