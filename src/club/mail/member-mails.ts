import { inject, Injectable } from '@angular/core';
import { NestMail, type NotificationEmailRequest } from '../../services/web/nest/nest-mail.ts';
import { escapeHtml } from './escape-html.ts';

/** Emails that members write in the app. */
@Injectable({ providedIn: 'root' })
export class MemberMails {
  private readonly nest = inject(NestMail);

  /** The message is plain text, as the member typed it. Rejects if the email can't be sent. */
  send(mail: NotificationEmailRequest): Promise<void> {
    return this.nest.sendNotificationMail({ ...mail, Message: escapeHtml(mail.Message) });
  }
}
