import { inject, Injectable } from '@angular/core';
import { PhoneNotifications } from '../../phone/notifications.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { inboxPath, type MemberNotification } from './member-notification.ts';
import { writtenAt } from './notification-time.ts';

export interface MemberNotice {
  /** On the phone a notice takes the place of an earlier one with the same id. */
  readonly id: number;
  /** What it is about: mostly the type of the switch that allows it. */
  readonly purpose: string;
  readonly text?: string;
  /** What the inbox says, where that is something else. */
  readonly inboxText?: string;
  readonly sender?: Pick<MemberNotification, 'SendBy' | 'sendByRole'>;
  /** Today as it is to be written, where not without leading zeros. */
  readonly date?: string;
}

const thisApp = { SendBy: 'Member App', sendByRole: 'Member App' };

/** Tells members what has just happened: on this phone, and in their inbox. Nobody waits for it. */
@Injectable({ providedIn: 'root' })
export class MemberNotifier {
  private readonly phone = inject(PhoneNotifications);
  private readonly overlays = inject(Overlays);
  private readonly firebase = inject(FirebaseService);

  notify(person: PersonKeys, notice: MemberNotice): void {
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

  /** For this phone alone. Where it shows no notices, the app shows the text itself, in their place. */
  async show(id: number, text: string): Promise<void> {
    const isShown = await this.phone.show(id, text);
    if (!isShown) this.overlays.toast(text, { duration: 4000, placement: 'top' });
  }
}
