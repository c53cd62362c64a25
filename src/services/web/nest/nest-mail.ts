import { inject, Injectable } from '@angular/core';
import { NestRequests } from './nest-requests.ts';

/** A mail about members, sent as a form in this order. */
export interface NotificationEmailRequest {
  readonly Members: readonly {
    readonly MemberKey?: string;
    readonly MemberName?: string;
    readonly MemberEmail?: string;
  }[];
  /** The logo that the mail shows. */
  readonly ImagePath?: string;
  readonly FromEmail: string;
  readonly FromName?: string;
  readonly ToEmail?: string;
  readonly ToName?: string;
  readonly CCName?: string;
  readonly CCEmail?: string;
  readonly Subject?: string;
  /** Read as HTML: what somebody has typed must come escaped. */
  readonly Message?: string;
  readonly ReplyTo?: string;
  /** Whether the member gets the mail too; left out where nobody is asked. */
  readonly IsSendCopyToMember?: boolean;
}

/** Mails in the name of members: `/messeging/…` */
@Injectable({ providedIn: 'root' })
export class NestMail {
  private readonly nest = inject(NestRequests);

  sendNotificationMail(mail: NotificationEmailRequest): Promise<void> {
    return this.nest.postForm('/messeging/notificationemail', mail);
  }
}
