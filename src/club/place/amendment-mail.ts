/*
 * Emails the club about a changed amount and adds an entry to its mail log. One mail object, built
 * by `amendmentMail`, serves both steps. The entry is added without waiting for the email's
 * result, so it doesn't prove that the email was sent.
 */
import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { EmailService } from '../../services/web/email-service.ts';
import type { AmendmentMailRequest } from '../../services/web/mail-requests.ts';
import { loggedMail, MailLog } from '../mail/mail-log.ts';
import { fullName } from '../member/full-name.ts';
import type { Currency } from '../parent-club/currency.ts';
import type { BookedPlace } from './booked-place.ts';
import type { PlaceContacts } from './place-contacts.ts';

interface MailedAmendment {
  readonly place: BookedPlace;
  /**
   * Becomes `OriginalAmount` in the mail, and may be undefined.
   */
  readonly before: string | undefined;
  readonly amount: string;
  readonly reason: string;
}

/**
 * Used as the recipient's name as well as the subject.
 */
const SUBJECT = 'Alert - Payable Amount Changed by Member';

/** Emails the club when a member has changed the amount due. The app doesn't wait for it. */
@Injectable({ providedIn: 'root' })
export class AmendmentMails {
  private readonly email = inject(EmailService);
  private readonly log = inject(MailLog);

  send(amendment: MailedAmendment, contacts: PlaceContacts, currency?: Currency): void {
    const { place } = amendment;
    const mail = amendmentMail(amendment, contacts, currency);
    // The caller gets nothing to await, so a rejection has to be handled here. It ends in the
    // console and the member isn't told.
    this.email
      .sendAmendmentMail(mail)
      .catch((error: unknown) => console.error('The amendment email was not sent', error));
    // `SessionKey` stands after the spread, so the place's `$key` wins over any field of that
    // name.
    this.log.add(place.ParentClubKey, {
      ...loggedMail(mail, { ...place, SessionKey: place.$key }),
      Date: Date.now(),
      // The club's log uses this type for all sessions, not only for those at schools.
      Type: 'School Session Amendment',
    });
  }
}

/**
 * Addresses the mail to the enrolment address, with the coach and the club's administrator in
 * copy. Where the record of the club, coach or member is missing, the fields read directly from it
 * are undefined.
 */
function amendmentMail(
  { place, before, amount, reason }: MailedAmendment,
  { parentClub, coach, member, emails }: PlaceContacts,
  currency: Currency | undefined,
): AmendmentMailRequest {
  const coachName = fullName(coach);
  return {
    ImagePath: parentClub?.ParentClubAppIconURL,
    FromEmail: clubSettings.senderAddress,
    FromName: parentClub?.ParentClubName,
    ToEmail: emails.MemberSessionEnrollment,
    ToName: SUBJECT,
    CCName: coachName,
    CCEmail: coach?.EmailID,
    CCName2: parentClub?.ParentClubName,
    CCEmail2: parentClub?.ParentClubAdminEmailID,
    Subject: SUBJECT,
    Message: parentClub?.InboundEmailContent,
    MemberName: place.UserName,
    PhoneNo: member?.PhoneNumber,
    SessionName: place.SessionName,
    Day: place.Days,
    Time: place.StartTime,
    ClubName: place.ClubName,
    CoachName: coachName,
    OriginalAmount: before,
    NewAmount: amount,
    Reason: reason,
    MemberMailID: member?.EmailID,
    CurrencyCode: currency?.CurrencyCode,
  };
}
