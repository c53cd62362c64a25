import { inject, Injectable } from '@angular/core';
import { NestRequests } from './nest-requests.ts';

/** An email about members. Sent as a form, with the fields in this order. */
export interface NotificationEmailRequest {
  readonly Members: readonly {
    readonly MemberKey?: string;
    readonly MemberName?: string;
    readonly MemberEmail?: string;
  }[];
  /** Address of the logo in the email. */
  readonly ImagePath?: string;
  readonly FromEmail: string;
  readonly FromName?: string;
  readonly ToEmail?: string;
  readonly ToName?: string;
  readonly CCName?: string;
  readonly CCEmail?: string;
  readonly Subject?: string;
  /** HTML. Escape everything that someone has typed. */
  readonly Message?: string;
  readonly ReplyTo?: string;
  /** Whether the member gets a copy. Undefined if the page doesn't ask. */
  readonly IsSendCopyToMember?: boolean;
}

/** Emails on behalf of members: `/messeging/…` */
@Injectable({ providedIn: 'root' })
export class NestMail {
  private readonly nest = inject(NestRequests);

  sendNotificationMail(mail: NotificationEmailRequest): Promise<void> {
    return this.nest.postForm('/messeging/notificationemail', mail);
  }
}
