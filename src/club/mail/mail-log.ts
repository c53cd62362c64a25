import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';

/** An email to the club's office, with copies to the coach and the club's administrator. */
interface OfficeMail {
  readonly ImagePath?: string;
  readonly CoachName: string;
  readonly CCName: string;
  readonly CCEmail?: string;
  readonly CCName2?: string;
  readonly CCEmail2?: string;
}

/** The keys of the session that an email is about. */
export interface MailedSession {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly SessionKey: string;
  readonly CoachKey: string;
  readonly ActivityCategoryKey: string;
  readonly ActivityKey: string;
  readonly ActivitySubCategoryKey: string;
}

/**
 * Turns an email into a log entry. The copies have other names there, and the session's keys are
 * added.
 */
export function loggedMail(mail: OfficeMail, session: MailedSession): object {
  const { ImagePath: _, CoachName: __, CCName, CCEmail, CCName2, CCEmail2, ...same } = mail;
  return {
    ...same,
    CCCoachName: CCName,
    CCCoachEmail: CCEmail,
    CCName: CCName2,
    CCEmail: CCEmail2,
    ParentClubKey: session.ParentClubKey,
    ClubKey: session.ClubKey,
    SessionKey: session.SessionKey,
    CoachKey: session.CoachKey,
    ActivityCategoryKey: session.ActivityCategoryKey,
    ActivityKey: session.ActivityKey,
    ActivitySubCategoryKey: session.ActivitySubCategoryKey,
  };
}

/** The club's log of emails that members have sent. The app never reads it. */
@Injectable({ providedIn: 'root' })
export class MailLog {
  private readonly firebase = inject(FirebaseService);

  /** Doesn't wait for the database. Fields without a value are left out. */
  add(parentClubKey: string, entry: object): void {
    const path = `EmailNotification/SessionQuery/${parentClubKey}`;
    this.firebase.saveReturningKey(path, withoutNullish(entry));
  }
}
