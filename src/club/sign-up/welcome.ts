import { inject, Injectable } from '@angular/core';
import type { Listed } from '../../services/cloud/database-door.ts';
import { EmailService } from '../../services/web/email-service.ts';
import { MemberNotices } from '../notice/member-notices.ts';
import { allowedNotice, type NotificationCenterSetup } from '../notice/notification-setup.ts';
import type { ParentClub } from '../parent-club/parent-club.ts';
import type { Venue } from '../venue/venue.ts';
import type { NewAccount } from './new-account.ts';

/** The club as a new member meets it. */
interface WelcomingClub {
  readonly record: ParentClub;
  readonly venues: readonly Listed<Venue>[];
  readonly notices: readonly NotificationCenterSetup[];
}

/** What a new member hears from the club. Nobody waits for any of it. */
@Injectable({ providedIn: 'root' })
export class Welcome {
  private readonly email = inject(EmailService);
  private readonly notices = inject(MemberNotices);

  /** A notice on the phone and the first entry of the inbox, where the club has switched that on. */
  notify({ person }: NewAccount, { record, venues, notices }: WelcomingClub): void {
    const venue = venues.find(({ $key }) => $key === person.clubKey);
    const allowed = allowedNotice(notices, 'UserRegistration');
    if (!venue || !allowed) return;
    const text = `Welcome to ${record.ParentClubName ?? ''} :${venue.ClubName}.`;
    this.notices.tell(person, {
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
    sent.catch((refusal: unknown) => console.error('The welcome mail was not sent', refusal));
  }
}
