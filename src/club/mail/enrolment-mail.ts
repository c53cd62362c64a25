import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { EmailService, type EnrolmentMailRequest } from '../../services/web/email-service.ts';
import { fullName } from '../member/full-name.ts';
import type { ActivityCoach } from '../venue/activity-record.ts';
import type { Venue } from '../venue/venue.ts';
import type { Contacts } from './club-contacts.ts';
import { loggedMail, type MailedSession, MailLog } from './mail-log.ts';

/** What somebody has joined, as the mail tells it. */
export interface JoinedSession extends Omit<MailedSession, 'SessionKey'> {
  readonly Key: string;
  readonly SessionName: string;
  readonly Days: string;
  readonly StartTime: string;
  readonly CoachName: string;
}

/** A new place in a session and whom the club tells of it. What isn't known stays empty. */
export interface MailedPlace extends Partial<Contacts> {
  readonly session: JoinedSession;
  readonly memberName: string;
  readonly phoneNumber?: string;
  readonly coach?: ActivityCoach;
  readonly venue?: Venue;
}

export interface EnrolmentMailTexts {
  /** Stands before the coach's name. */
  readonly subject: string;
  /** The club's own text unless the feature has another. */
  readonly message?: string;
  readonly log: { readonly Subject: string; readonly Type: string };
}

const sessionEnrolment: EnrolmentMailTexts = {
  subject: 'Session Enrolment: ',
  log: { Subject: 'Session Enrolment', Type: 'Session Enrolment' },
};

/** The mail that tells the club of a new place. Nobody waits for it. */
@Injectable({ providedIn: 'root' })
export class EnrolmentMails {
  private readonly email = inject(EmailService);
  private readonly log = inject(MailLog);

  send(place: MailedPlace, texts = sessionEnrolment): void {
    const mail = enrolmentMail(place, texts);
    this.email
      .sendEnrolmentMail(mail)
      .catch((refusal: unknown) => console.error('The enrolment mail was not sent', refusal));
    this.log.add(place.session.ParentClubKey, {
      ...loggedMail(mail, { ...place.session, SessionKey: place.session.Key }),
      ...texts.log,
      Date: Date.now(),
    });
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
    Subject: texts.subject + coachName,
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
