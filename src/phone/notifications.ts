import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** Local notifications, if the member has allowed them. */
@Injectable({ providedIn: 'root' })
export class PhoneNotifications {
  /**
   * Replaces an earlier notification with the same id. Returns false if the phone or the browser
   * can't show it.
   */
  async show(id: number, text: string): Promise<boolean> {
    try {
      if (!phonePlatform()) return showInBrowser(id, text);
      const { LocalNotifications } = await import('@capacitor/local-notifications');
      const { display } = await LocalNotifications.checkPermissions();
      if (display !== 'granted') return false;
      await LocalNotifications.schedule({ notifications: [{ id, title: '', body: text }] });
      return true;
    } catch (error) {
      console.info("Couldn't show a notification", error);
      return false;
    }
  }
}

function showInBrowser(id: number, text: string): boolean {
  if (!('Notification' in window) || Notification.permission !== 'granted') return false;
  new Notification(text, { tag: String(id) }); // throws in a phone's browser
  return true;
}
