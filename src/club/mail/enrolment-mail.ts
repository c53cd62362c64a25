import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { hasAllValues } from '../../services/cloud/without-nullish.ts';
import { EmailService } from '../../services/web/email-service.ts';
import type { EnrolmentMailRequest } from '../../services/web/mail-requests.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import { fullName } from '../member/full-name.ts';
import { shortVenueName, type Venue } from '../venue/venue.ts';
import type { Contacts } from './club-contacts.ts';
import { loggedMail, type MailedSession, MailLog } from './mail-log.ts';

/** The session that a member has joined, with the fields that the email shows. */
interface JoinedSession extends Omit<MailedSession, 'SessionKey'> {
  readonly Key: string;
  readonly SessionName: string;
  readonly Days: string;
  readonly StartTime: string;
  readonly CoachName: string;
}

/** A new place in a session, and who is told about it. Unknown fields stay empty. */
interface MailedPlace extends Partial<Contacts> {
  readonly session: JoinedSession;
  readonly memberName: string;
  readonly phoneNumber?: string;
  readonly coach?: CoachContact;
  readonly venue?: Venue;
}

export interface EnrolmentMailTexts {
  readonly subject: (coachName: string) => string;
  /** Replaces the club's own text. */
  readonly message?: string;
  /** Fields of the log entry that differ from the email. */
  readonly log: {
    readonly Subject: string;
    readonly Type: string;
    readonly Message?: string;
    readonly ClubName?: string;
  };
  /** Skips the log entry if any of its fields is missing. */
  readonly logsOnlyIfComplete?: boolean;
}

const sessionEnrolment: EnrolmentMailTexts = {
  subject: (coachName) => `Session Enrolment: ${coachName}`,
  log: { Subject: 'Session Enrolment', Type: 'Session Enrolment' },
};

/** Emails the club about a new place, or about a member's request for one. */
@Injectable({ providedIn: 'root' })
export class EnrolmentMails {
  private readonly email = inject(EmailService);
  private readonly log = inject(MailLog);

  /** Doesn't wait for the email service. The email is logged even if it can't be sent. */
  send(place: MailedPlace, texts = sessionEnrolment): void {
    const mail = enrolmentMail(place, texts);
    void this.trySend(mail);
    this.addToLog(place, mail, texts);
  }

  /**
   * Waits until the email has been sent, and only then logs it. Returns false if it can't be sent.
   */
  async sendAndWait(place: MailedPlace, texts: EnrolmentMailTexts): Promise<boolean> {
    const mail = enrolmentMail(place, texts);
    const isSent = await this.trySend(mail);
    if (isSent) this.addToLog(place, mail, texts);
    return isSent;
  }

  private async trySend(mail: EnrolmentMailRequest): Promise<boolean> {
    try {
      await this.email.sendEnrolmentMail(mail);
      return true;
    } catch (error) {
      console.error("Couldn't send the enrolment email", error);
      return false;
    }
  }

  private addToLog(
    { session }: MailedPlace,
    mail: EnrolmentMailRequest,
    texts: EnrolmentMailTexts,
  ): void {
    const entry = {
      ...loggedMail(mail, { ...session, SessionKey: session.Key }),
      ...texts.log,
      Date: Date.now(),
    };
    if (texts.logsOnlyIfComplete && !hasAllValues(entry)) return;
    this.log.add(session.ParentClubKey, entry);
  }
}

function enrolmentMail(place: MailedPlace, texts: EnrolmentMailTexts): EnrolmentMailRequest {
  const { session, coach, venue, parentClub, emails } = place;
  const coachName = fullName(coach);
  return {
    ImagePath: parentClub?.ParentClubAppIconURL,
    FromEmail: clubSettings.senderAddress,
    FromName: parentClub?.ParentClubName,
    ToEmail: emails?.MemberSessionEnrollment,
    ToName: 'Session Enrolment',
    CCName: coachName,
    CCEmail: coach?.EmailID,
    CCName2: parentClub?.ParentClubName,
    CCEmail2: parentClub?.ParentClubAdminEmailID,
    Subject: texts.subject(coachName),
    Message: texts.message ?? parentClub?.InboundEmailContent,
    MemberName: place.memberName,
    PhoneNo: place.phoneNumber,
    SessionName: session.SessionName,
    Day: session.Days,
    Time: session.StartTime,
    ClubName: venue?.ClubName,
    ClubShortName: venue && shortVenueName(venue),
    CoachName: session.CoachName,
  };
}
