import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** Notices that the app shows among the phone's own. A member who declined them misses nothing else. */
@Injectable({ providedIn: 'root' })
export class PhoneNotices {
  /** Shows a text at once, in place of an earlier notice with the same id. */
  async show(id: number, text: string): Promise<void> {
    try {
      if (phonePlatform()) {
        const { LocalNotifications } = await import('@capacitor/local-notifications');
        await LocalNotifications.schedule({ notifications: [{ id, title: '', body: text }] });
      } else if ('Notification' in window && Notification.permission === 'granted') {
        new Notification(text, { tag: String(id) });
      }
    } catch (refusal) {
      console.error('The notice was not shown', refusal);
    }
  }
}
