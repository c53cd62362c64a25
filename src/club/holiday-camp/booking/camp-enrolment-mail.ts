/*
 * Builds the message about a new camp booking and hands it to the email service. `send` looks up
 * the club's contacts for the camp and its activity, then `campEnrolmentMail` combines them with
 * the choice into one request. A failure in either step ends in the console.
 */
import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { dateText } from '../../../services/calendar/date-text.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { EmailService } from '../../../services/web/email-service.ts';
import type { CampEnrolmentMailRequest } from '../../../services/web/mail-requests.ts';
import { ClubContacts, type Contacts } from '../../mail/club-contacts.ts';
import { fullName } from '../../member/full-name.ts';
import { activityOf } from '../camp-record.ts';
import { type CampChoice, chosenSessions } from './camp-choice.ts';

/** Emails the club when someone has booked a camp. The app doesn't wait for it. */
@Injectable({ providedIn: 'root' })
export class CampEnrolmentMails {
  private readonly contacts = inject(ClubContacts);
  private readonly email = inject(EmailService);

  async send(choice: CampChoice): Promise<void> {
    const { camp } = choice;
    // `CampEnrolment` calls `send` with `void`, so an error that left this method would become an
    // unhandled rejection.
    try {
      const contacts = await this.contacts.forMail({ ...camp, ActivityKey: activityOf(camp) });
      await this.email.sendCampEnrolmentMail(campEnrolmentMail(choice, contacts));
    } catch (error) {
      console.error('The enrolment email was not sent', error);
    }
  }
}

function campEnrolmentMail(
  choice: CampChoice,
  { parentClub, emails }: Pick<Contacts, 'parentClub' | 'emails'>,
): CampEnrolmentMailRequest {
  const { camp, person } = choice;
  const sessions = chosenSessions(choice);
  // `join()` without an argument puts a bare comma between the sessions, as in "Morning:
  // 5-Aug,Afternoon: 6-Aug". If `dateText` gives nothing for a date, the text ends after the colon
  // and space.
  const SessionDetails = sessions
    .map(
      ({ SessionName, SessionDate }) =>
        `${asText(SessionName)}: ${dateText(SessionDate, 'D-MMM') ?? ''}`,
    )
    .join();
  // Without a `parentClub`, the sender's name, the copy's address and the message text are
  // undefined.
  return {
    ImagePath: parentClub?.ParentClubAppIconURL,
    FromEmail: clubSettings.senderAddress,
    FromName: parentClub?.ParentClubName,
    ToEmail: emails.HolidaycampBookingPayment,
    ToName: 'Holidaycamp Enrolment',
    CCName: parentClub?.ParentClubName,
    CCEmail: parentClub?.ParentClubAdminEmailID,
    Subject: `Holidaycamp Enrolment: ${camp.CampName}`,
    Message: parentClub?.InboundEmailContent,
    MemberName: fullName(person),
    PhoneNo: person.PhoneNumber,
    CampName: camp.CampName,
    Day: SessionDetails,
    VenueName: `${camp.VenueName ?? ''} - `,
    NumberOfSession: `${sessions.length} Sessions Enrolled`,
    SessionDetails,
  };
}
