import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { MailLog } from './mail-log.ts';
import { MemberMails } from './member-mails.ts';

/**
 * A member's question about a session. The page with the session prepares it, and `SessionQuery`
 * sends it. Unknown fields are left out.
 */
export interface SessionQuestion {
  /** The coach's address, as in `ToUserEmail`. */
  readonly ToEmail?: string;
  readonly ToName?: string;
  readonly ToUserEmail?: string;
  readonly ToUserName?: string;
  readonly IsSendCopyToMember?: boolean;
  readonly ParentClubKey?: string;
  readonly FromName?: string;
  readonly ImagePath?: string;
  readonly FromEmail?: string;
  readonly Subject?: string;
  readonly Message?: string;
  readonly CoachName?: string;
  readonly CoachKey?: string;
  readonly ClubName?: string;
  readonly ClubShortCode?: string;
  readonly ClubKey?: string;
  readonly SessionName?: string;
  readonly SessionFee?: number | string | null;
  readonly SessionKey?: string;
  readonly Days?: string;
  readonly Time?: string;
  readonly PhoneNo?: string;
  readonly MemberEmailId?: string;
  readonly MemberName?: string;
  readonly MemberKey?: string;
  readonly ActivityCategoryKey?: string;
  readonly ActivityKey?: string;
  readonly ActivitySubCategoryKey?: string;
  readonly SchoolName?: string;
  readonly SchoolKey?: string;
  readonly IsSessionQuery?: boolean;
  readonly Type?: string;
  /** Epoch milliseconds. */
  readonly Date?: number;
  readonly CCName?: string;
  readonly CCEmail?: string;
}

/** Sends questions to the coaches and adds them to the club's log. */
@Injectable({ providedIn: 'root' })
export class SessionQuestions {
  private readonly mails = inject(MemberMails);
  private readonly log = inject(MailLog);

  /** Rejects if the email can't be sent. The question is logged in any case. */
  async send(question: SessionQuestion): Promise<void> {
    const sent = this.mails.send({
      Members: [
        {
          MemberKey: question.MemberKey,
          MemberName: question.MemberName,
          MemberEmail: question.MemberEmailId,
        },
      ],
      ImagePath: question.ImagePath,
      FromEmail: clubSettings.senderAddress,
      FromName: question.FromName,
      ToEmail: question.ToEmail,
      ToName: question.ToName,
      CCName: question.CCName,
      CCEmail: question.CCEmail,
      Subject: question.Subject,
      Message: question.Message,
      ReplyTo: question.ToUserEmail,
    });
    this.log.add(question.ParentClubKey ?? '', question);
    await sent;
  }
}
