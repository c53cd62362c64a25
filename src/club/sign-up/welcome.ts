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

/** The club as a new member meets it. */
interface WelcomingClub {
  readonly record: ParentClub;
  readonly venues: readonly WithKey<Venue>[];
  readonly notices: readonly NotificationCenterSetup[];
}

/** What a new member hears from the club. Nobody waits for any of it. */
@Injectable({ providedIn: 'root' })
export class Welcome {
  private readonly email = inject(EmailService);
  private readonly memberNotifier = inject(MemberNotifier);

  /** A notice on the phone and the first entry of the inbox, where the club has switched that on. */
  notify({ person }: NewAccount, { record, venues, notices }: WelcomingClub): void {
    const venue = venues.find(({ $key }) => $key === person.clubKey);
    const allowed = allowedNotification(notices, 'UserRegistration');
    if (!venue || !allowed) return;
    const text = `Welcome to ${record.ParentClubName ?? ''} :${venue.ClubName}.`;
    this.memberNotifier.notify(person, {
      id: 101,
      purpose: allowed.Type,
      text,
      sender: { SendBy: person.memberKey, sendByRole: 'Member' },
    });
  }

  /** The club's office gets the same mail. */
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
    sent.catch((error: unknown) => console.error('The welcome mail was not sent', error));
  }
}
