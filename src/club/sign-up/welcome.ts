import { inject, Injectable } from '@angular/core';
import type { WithKey } from '../../services/cloud/database.ts';
import { EmailService } from '../../services/web/email-service.ts';
import { MemberNotifier } from '../notification/member-notifier.ts';
import {
  allowedNotification,
  type NotificationCenterSetup,
} from '../notification/notification-setup.ts';
import type { ParentClub } from '../parent-club/parent-club.ts';
import type { Venue } from '../venue/venue.ts';
import type { NewAccount } from './new-account.ts';

/** What the welcome messages say about the club. */
interface WelcomingClub {
  readonly record: ParentClub;
  readonly venues: readonly WithKey<Venue>[];
  readonly notices: readonly NotificationCenterSetup[];
}

/** Sends the welcome messages in the background. */
@Injectable({ providedIn: 'root' })
export class Welcome {
  private readonly email = inject(EmailService);
  private readonly memberNotifier = inject(MemberNotifier);

  /** Shows a notification and adds it to the inbox, if the club has switched this on. */
  notify({ person }: NewAccount, { record, venues, notices }: WelcomingClub): void {
    const venue = venues.find(({ $key }) => $key === person.clubKey);
    const allowed = allowedNotification(notices, 'UserRegistration');
    if (!venue || !allowed) return;
    const club = [record.ParentClubName, venue.ClubName].filter(Boolean).join(': ');
    const text = `Welcome to ${club}.`;
    this.memberNotifier.notify(person, {
      id: 101,
      purpose: allowed.Type,
      text,
      sender: { SendBy: person.memberKey, sendByRole: 'Member' },
    });
  }

  /** Also sends the email to the club's office. */
  mail({ person, personRecord, login }: NewAccount, { record }: WelcomingClub): void {
    const recipient = {
      address: `${personRecord.EmailID},${record.ParentClubAdminEmailID ?? ''}`,
      name: login.Name,
      parentClubKey: person.parentClubKey,
    };
    const sent =
      person.kind === 'school member'
        ? this.email.sendSchoolRegistrationMail(recipient)
        : this.email.sendRegistrationMail(recipient);
    sent.catch((error: unknown) => console.error("Couldn't send the welcome email", error));
  }
}
