import { inject, Injectable } from '@angular/core';
import { PhoneNotifications } from '../../phone/notifications.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { inboxPath, type MemberNotification } from './member-notification.ts';
import { writtenAt } from './notification-time.ts';

export interface NotificationContent {
  /** On the phone, a notification replaces an earlier one with the same ID. */
  readonly id: number;
  /** What it is about. Usually the type of the club's setting that allows it. */
  readonly purpose: string;
  readonly text?: string;
  /** The text in the inbox, if it is different there. */
  readonly inboxText?: string;
  readonly sender?: Pick<MemberNotification, 'SendBy' | 'sendByRole'>;
  /** Today's date, if the record needs it with leading zeros. */
  readonly date?: string;
}

const thisApp = { SendBy: 'Member App', sendByRole: 'Member App' };

/** Notifies members on this phone and in their inbox. Doesn't wait for either. */
@Injectable({ providedIn: 'root' })
export class MemberNotifier {
  private readonly phone = inject(PhoneNotifications);
  private readonly overlays = inject(Overlays);
  private readonly firebase = inject(FirebaseService);

  notify(person: PersonKeys, notice: NotificationContent): void {
    const { id, purpose, text, inboxText = text, sender = thisApp } = notice;
    const written = writtenAt();
    if (text) void this.show(id, text);
    const entry = {
      ...written,
      ComposeOn: notice.date ?? written.ComposeOn,
      Message: inboxText,
      Purpose: purpose,
      SendTo: person.memberKey,
      Status: 'Unread',
      ...sender,
    } satisfies Partial<MemberNotification>;
    this.firebase.saveReturningKey(inboxPath(person), withoutNullish(entry));
  }

  /** Only notifies on this phone. If it can't show notifications, the app shows a toast. */
  async show(id: number, text: string): Promise<void> {
    const isShown = await this.phone.show(id, text);
    if (!isShown) this.overlays.toast(text, { duration: 4000, placement: 'top' });
  }
}
