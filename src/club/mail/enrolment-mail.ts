import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { hasAllValues } from '../../services/cloud/without-nullish.ts';
import { EmailService } from '../../services/web/email-service.ts';
import type { EnrolmentMailRequest } from '../../services/web/mail-requests.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import { fullName } from '../member/full-name.ts';
import type { Venue } from '../venue/venue.ts';
import type { Contacts } from './club-contacts.ts';
import { loggedMail, type MailedSession, MailLog } from './mail-log.ts';

/** What somebody has joined, as the mail tells it. */
interface JoinedSession extends Omit<MailedSession, 'SessionKey'> {
  readonly Key: string;
  readonly SessionName: string;
  readonly Days: string;
  readonly StartTime: string;
  readonly CoachName: string;
}

/** A new place in a session and whom the club tells of it. What isn't known stays empty. */
interface MailedPlace extends Partial<Contacts> {
  readonly session: JoinedSession;
  readonly memberName: string;
  readonly phoneNumber?: string;
  readonly coach?: CoachContact;
  readonly venue?: Venue;
}

export interface EnrolmentMailTexts {
  readonly subject: (coachName: string) => string;
  /** The club's own text unless the feature has another. */
  readonly message?: string;
  /** What the log says otherwise than the mail. */
  readonly log: {
    readonly Subject: string;
    readonly Type: string;
    readonly Message?: string;
    readonly ClubName?: string;
  };
  /** Leaves out of the log what lacks a field. */
  readonly logsOnlyWhole?: boolean;
}

const sessionEnrolment: EnrolmentMailTexts = {
  subject: (coachName) => `Session Enrolment: ${coachName}`,
  log: { Subject: 'Session Enrolment', Type: 'Session Enrolment' },
};

/** The mail that tells the club of a new place, or of a wish for one. */
@Injectable({ providedIn: 'root' })
export class EnrolmentMails {
  private readonly email = inject(EmailService);
  private readonly log = inject(MailLog);

  /** Nobody waits for it, and it is logged whatever becomes of it. */
  send(place: MailedPlace, texts = sessionEnrolment): void {
    const mail = enrolmentMail(place, texts);
    void this.isPosted(mail);
    this.addToLog(place, mail, texts);
  }

  /** For whoever tells the member of it: gives true, and logs it, only once it was posted. */
  async sendAndWait(place: MailedPlace, texts: EnrolmentMailTexts): Promise<boolean> {
    const mail = enrolmentMail(place, texts);
    const isPosted = await this.isPosted(mail);
    if (isPosted) this.addToLog(place, mail, texts);
    return isPosted;
  }

  private async isPosted(mail: EnrolmentMailRequest): Promise<boolean> {
    try {
      await this.email.sendEnrolmentMail(mail);
      return true;
    } catch (error) {
      console.error('The enrolment mail was not sent', error);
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
    if (texts.logsOnlyWhole && !hasAllValues(entry)) return;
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
    ClubShortName: venue?.ClubShortName,
    CoachName: session.CoachName,
  };
}
