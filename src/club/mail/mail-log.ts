import { inject, Injectable } from '@angular/core';
import { filledFields } from '../../services/cloud/filled-fields.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** The club's log of the mails that members had sent. The app never reads it. */
@Injectable({ providedIn: 'root' })
export class MailLog {
  private readonly firebase = inject(FirebaseService);

  /** Nobody waits for the entry. Fields without a value are left out. */
  add(parentClubKey: string, entry: object): void {
    const path = `EmailNotification/SessionQuery/${parentClubKey}`;
    this.firebase.saveReturningKey(path, filledFields(entry));
  }
}
