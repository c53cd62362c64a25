import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, map, merge, type Observable, take, tap } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { allowedNotification, type NotificationCenterSetup } from './notification-setup.ts';
import { type NotificationTime, writtenAtInWords } from './notification-time.ts';

/** A notification for the club's administrators or for a coach. They read it in their own apps. */
export interface ComposeNotification extends NotificationTime {
  Message: string;
  SendBy: string;
  Purpose: string;
  sendByRole?: string;
  Status: 'Unread';
  /** The sender, if a member wrote it. */
  Member?: readonly {
    readonly Name: string;
    readonly Key: string;
    readonly ClubKey: string;
    readonly SignedUpType: 1;
  }[];
}

/** The owner is `Coach/<club>/<coach>`, or `ParentClub/<club>` for the administrators. */
export function staffInboxPath(owner: string): string {
  return `Notification/${owner}/Session/ComposeNotification`;
}

/**
 * Who is notified about a payment, and with which texts. It fills up while the member chooses how
 * to pay.
 */
export interface SendTo {
  readonly Admin: {
    /** The parent club's key. Empty if its administrators aren't notified. */
    Key: string;
    readonly Tokens: string[];
    readonly Messages: string[];
  };
  readonly Coaches: CoachToNotify[];
}

interface CoachToNotify {
  readonly Key: string;
  readonly Tokens: readonly string[];
  readonly Messages: readonly string[];
}

/** One line of a notification, and the coach or coaches it concerns. */
export interface StaffLine {
  readonly text: string;
  readonly coachKey: string | readonly string[];
}

/** Types of the club's settings that allow notifying the administrators and the coaches. */
export interface StaffNotificationTypes {
  readonly administrators: string;
  readonly coaches: string;
}

/** Whose inboxes keep the notification. All devices show it in any case. */
type InboxOwners = 'everybody' | 'administrators' | 'nobody';

export interface StaffNotificationOptions {
  readonly purpose?: string;
  readonly keptBy?: InboxOwners;
  /** Today's date, if the record needs it with leading zeros. */
  readonly date?: string;
}

export function noRecipients(): SendTo {
  return { Admin: { Key: '', Tokens: [], Messages: [] }, Coaches: [] };
}

/**
 * Notifies the club's administrators and coaches of what members pay and change. Doesn't wait for
 * any of it.
 */
@Injectable({ providedIn: 'root' })
export class StaffNotifier {
  private readonly firebase = inject(FirebaseService);
  private readonly settings = inject(SharedServices);

  /**
   * Adds the lines to `sendTo`, and the devices of everyone whom the club wants to notify.
   * Completes when all devices are known. `send` leaves out those that aren't known yet.
   */
  collect(
    sendTo: SendTo,
    parentClubKey: string,
    lines: readonly StaffLine[],
    setups: readonly NotificationCenterSetup[],
    types: StaffNotificationTypes,
  ): Observable<unknown> {
    const reads: Observable<unknown>[] = [];
    if (allowedNotification(setups, types.administrators)) {
      sendTo.Admin.Messages.push(...lines.map(({ text }) => text));
      reads.push(
        this.pushTokensOf(`ParentClub/${parentClubKey}`).pipe(
          tap((tokens) => {
            sendTo.Admin.Key = parentClubKey;
            sendTo.Admin.Tokens.push(...tokens);
          }),
        ),
      );
    }
    if (allowedNotification(setups, types.coaches)) {
      for (const { coachKey, text } of lines) {
        for (const Key of [coachKey].flat()) {
          reads.push(
            this.pushTokensOf(`Coach/${parentClubKey}/${Key}`).pipe(
              tap((Tokens) => sendTo.Coaches.push({ Key, Tokens, Messages: [text] })),
            ),
          );
        }
      }
    }
    return merge(...reads);
  }

  /** Notifies the administrators, whatever the club's settings are. */
  notifyAdministrators(parentClubKey: string, text: string, purpose: string): void {
    this.pushTokensOf(`ParentClub/${parentClubKey}`).subscribe((Tokens) => {
      const Admin = { Key: parentClubKey, Tokens, Messages: [text] };
      this.send({ Admin, Coaches: [] }, parentClubKey, { purpose });
    });
  }

  send(
    { Admin, Coaches }: SendTo,
    parentClubKey: string,
    { purpose = 'Payment', keptBy = 'everybody', date }: StaffNotificationOptions = {},
  ): void {
    if (Admin.Key) {
      const text = Admin.Messages.map((line) => `${line}\n\n`).join('');
      if (keptBy !== 'nobody') this.saveToInbox(`ParentClub/${Admin.Key}`, { text, purpose, date });
      this.push(text, Admin.Tokens);
    }
    for (const { Key, Tokens, Messages } of Coaches) {
      for (const text of Messages) {
        if (keptBy === 'everybody')
          this.saveToInbox(`Coach/${parentClubKey}/${Key}`, { text, purpose, date });
        this.push(text, Tokens);
      }
    }
  }

  private saveToInbox(
    inbox: string,
    { text, purpose, date }: { text: string; purpose: string; date: string | undefined },
  ): void {
    const written = writtenAtInWords();
    const notice: ComposeNotification = {
      ...written,
      ComposeOn: date ?? written.ComposeOn,
      Message: text,
      SendBy: 'Member App',
      Purpose: purpose,
      sendByRole: 'Member App',
      Status: 'Unread',
    };
    this.firebase.saveReturningKey(staffInboxPath(inbox), notice);
  }

  private push(text: string, tokens: readonly string[]): void {
    this.firebase.CallToApiForNotification({
      URL: this.settings.getEmailUrl(),
      DeviceTokens: tokens.map((token) => ({
        MobileDeviceId: token,
        ConsumerID: '',
        PlatformArn: '',
      })),
      Message: text,
      Subject: 'Notification',
      ParentclubKey: 'Admin',
    });
  }

  /** Emits the push tokens of the owner's devices once. Emits nothing if they can't be read. */
  pushTokensOf(owner: string): Observable<string[]> {
    return this.firebase.getAll<{ DeviceToken: string }>(`DeviceToken/${owner}`).pipe(
      take(1),
      map((devices) => devices.map(({ DeviceToken }) => DeviceToken)),
      catchError((error: unknown) => {
        console.error("Couldn't read the push tokens", error);
        return EMPTY;
      }),
    );
  }
}
