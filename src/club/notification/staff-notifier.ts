import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, map, merge, type Observable, take, tap } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { allowedNotification, type NotificationCenterSetup } from './notification-setup.ts';
import { type NotificationTime, writtenAtInWords } from './notification-time.ts';

/** A notice for the club's administrators or for one coach, whose own apps show it. */
export interface ComposeNotification extends NotificationTime {
  Message: string;
  SendBy: string;
  Purpose: string;
  sendByRole?: string;
  Status: 'Unread';
  /** Who has written it, if a member did. */
  Member?: readonly {
    readonly Name: string;
    readonly Key: string;
    readonly ClubKey: string;
    readonly SignedUpType: 1;
  }[];
}

/** Of a coach or of the administrators. */
export function staffInboxPath(owner: string): string {
  return `Notification/${owner}/Session/ComposeNotification`;
}

/** Whom a payment is told to, and in which words. It fills while the member chooses how to pay. */
export interface SendTo {
  readonly Admin: {
    /** The parent club's key, once its administrators are to be told. */
    Key: string;
    readonly Tokens: string[];
    readonly Messages: string[];
  };
  readonly Coaches: CoachToTell[];
}

interface CoachToTell {
  readonly Key: string;
  readonly Tokens: readonly string[];
  readonly Messages: readonly string[];
}

/** One thing that is told, and the coach whom it concerns, or several of them. */
export interface StaffLine {
  readonly text: string;
  readonly coachKey: string | readonly string[];
}

/** The switches that allow telling the administrators and the coaches. */
export interface StaffNotificationTypes {
  readonly administrators: string;
  readonly coaches: string;
}

/** In whose inboxes a notice stays after the devices have shown it. */
type Keepers = 'everybody' | 'administrators' | 'nobody';

/** In what some notices differ from the others. */
export interface StaffNotificationOptions {
  readonly purpose?: string;
  readonly keptBy?: Keepers;
  /** Today as it is to be written, where not without leading zeros. */
  readonly date?: string;
}

export function noRecipients(): SendTo {
  return { Admin: { Key: '', Tokens: [], Messages: [] }, Coaches: [] };
}

/** Tells the club's administrators and coaches what members pay and change. Nobody waits for it. */
@Injectable({ providedIn: 'root' })
export class StaffNotifier {
  private readonly firebase = inject(FirebaseService);
  private readonly settings = inject(SharedServices);

  /**
   * Finds the devices of those whom the club wants told, notes the lines for them, and ends. What
   * has not arrived when the notices are sent is left out.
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

  /** For what the administrators hear in any case. */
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
      if (keptBy !== 'nobody') this.keep(`ParentClub/${Admin.Key}`, { text, purpose, date });
      this.show(text, Admin.Tokens);
    }
    for (const { Key, Tokens, Messages } of Coaches) {
      for (const text of Messages) {
        if (keptBy === 'everybody')
          this.keep(`Coach/${parentClubKey}/${Key}`, { text, purpose, date });
        this.show(text, Tokens);
      }
    }
  }

  private keep(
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

  private show(text: string, tokens: readonly string[]): void {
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

  /** The push tokens of somebody's devices, once; none when the club refuses the read. */
  pushTokensOf(owner: string): Observable<string[]> {
    return this.firebase.getAll<{ DeviceToken: string }>(`DeviceToken/${owner}`).pipe(
      take(1),
      map((devices) => devices.map(({ DeviceToken }) => DeviceToken)),
      catchError((error: unknown) => {
        console.error('Nobody is told, their devices are unknown', error);
        return EMPTY;
      }),
    );
  }
}
