import { inject, Injectable } from '@angular/core';
import { PhoneNotices } from '../../phone/notices.ts';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { today, unpadded } from '../../services/common/calendar-day.ts';
import { EmailService } from '../../services/web/email-service.ts';
import { inboxPath, type MemberNotification } from '../notice/member-notification.ts';
import { allowedNotice, type NotificationCenterSetup } from '../notice/notification-setup.ts';
import type { ParentClub } from '../parent-club/parent-club.ts';
import type { Venue } from '../venue/venue.ts';
import type { NewAccount } from './new-account.ts';

/** The club as a new member meets it. */
export interface WelcomingClub {
  readonly record: ParentClub;
  readonly venues: readonly Listed<Venue>[];
  readonly notices: readonly NotificationCenterSetup[];
}

/** What a new member hears from the club. Nobody waits for any of it. */
@Injectable({ providedIn: 'root' })
export class Welcome {
  private readonly phone = inject(PhoneNotices);
  private readonly firebase = inject(FirebaseService);
  private readonly email = inject(EmailService);

  /** A notice on the phone and the first entry of the inbox, where the club has switched that on. */
  notify({ person }: NewAccount, { record, venues, notices }: WelcomingClub): void {
    const venue = venues.find(({ $key }) => $key === person.clubKey);
    const allowed = allowedNotice(notices, 'UserRegistration');
    if (!venue || !allowed) return;
    const text = `Welcome to ${record.ParentClubName ?? ''} :${venue.ClubName}.`;
    void this.phone.show(101, text);
    this.firebase.saveReturningKey(inboxPath(person), {
      ComposeOn: unpadded(today()),
      CreatedTime: Date.now(),
      Message: text,
      Purpose: allowed.Type,
      SendBy: person.memberKey,
      SendTo: person.memberKey,
      Status: 'Unread',
      sendByRole: 'Member',
    } satisfies MemberNotification);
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
