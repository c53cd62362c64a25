/*
 * Writes and sends the email that tells a club about a member who left. `send` gets the request
 * from `unenrolmentMail`, which takes the text from the place and the addresses from the contacts,
 * and logs an error if there is no request or if sending fails.
 */
import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { NestMail, type NotificationEmailRequest } from '../../services/web/nest/nest-mail.ts';
import { escapeHtml } from '../mail/escape-html.ts';
import { fullName } from '../member/full-name.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import type { PlaceContacts } from '../place/place-contacts.ts';

/** Emails the club when a member leaves a session. The page doesn't wait for the email. */
@Injectable({ providedIn: 'root' })
export class UnenrolmentMails {
  private readonly nest = inject(NestMail);

  send(place: BookedPlace, contacts: PlaceContacts): void {
    const mail = unenrolmentMail(place, contacts);
    if (!mail) return console.error("Couldn't send the unenrolment email: the sender is unknown");
    // The promise isn't returned, so callers can't wait for it, and a failure ends in the log
    // without undoing the withdrawal.
    this.nest
      .sendNotificationMail(mail)
      .catch((error: unknown) => console.error("Couldn't send the unenrolment email", error));
  }
}

function unenrolmentMail(
  place: BookedPlace,
  { parentClub, member, emails }: PlaceContacts,
): NotificationEmailRequest | undefined {
  if (!parentClub || !member) return undefined;
  // This address is both the recipient and the one entry in `Members`, while replies go to the
  // member in the contacts.
  const club = { name: parentClub.ParentClubName, address: emails.MemberForSessionQuery };
  return {
    Members: [{ MemberKey: place.MemberKey, MemberName: club.name, MemberEmail: club.address }],
    ImagePath: parentClub.ParentClubAppIconURL,
    FromEmail: clubSettings.senderAddress,
    FromName: 'Corvantis',
    ToEmail: club.address,
    ToName: club.name,
    CCName: fullName(member),
    CCEmail: member.EmailID,
    Subject: 'Member unenrolled from Session',
    Message: messageOf(place),
    ReplyTo: member.EmailID,
  };
}

function messageOf(place: BookedPlace): string {
  // The message is HTML, so the texts are escaped: a '<' in a name could otherwise begin a tag.
  // The names on the left have to keep the order of the list.
  const [name, session, venue, days, time] = [
    fullName(place),
    place.SessionName,
    place.ClubName,
    place.Days,
    place.StartTime,
  ].map(escapeHtml);
  return `Hello, \n\n<p style='color:red'>${name} has unenrolled from the session below</p> \n ${session},${venue}(${days}) - ${time}`;
}
