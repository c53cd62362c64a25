import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** Notices that the app shows among the phone's own, where the member has allowed them. */
@Injectable({ providedIn: 'root' })
export class PhoneNotifications {
  /**
   * Shows a text at once, in place of an earlier notice with the same id. Gives false when the phone
   * or the browser shows none.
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
      console.info('The notice was not shown', error);
      return false;
    }
  }
}

function showInBrowser(id: number, text: string): boolean {
  if (!('Notification' in window) || Notification.permission !== 'granted') return false;
  new Notification(text, { tag: String(id) }); // a phone's browser has none of these, and throws
  return true;
}
