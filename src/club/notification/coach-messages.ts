/*
 * Delivers a member's message to the inboxes of a coach and, if wanted, of the club's
 * administrators, with a copy for the member. All entries are saved in one call, and a push is
 * started only if that succeeds. The result of send depends on the save alone, not on the push.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { CommonService } from '../../services/common-service.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import { inboxPath, type MemberNotification } from './member-notification.ts';
import { writtenAtInWords } from './notification-time.ts';
import { type ComposeNotification, staffInboxPath, StaffNotifier } from './staff-notifier.ts';

interface CoachMessage {
  readonly text: string;
  readonly coach: { readonly key: string; readonly name: string };
  /** Whether the club's administrators get it too. */
  readonly isForAdministrators: boolean;
}

/** Sends members' messages to their coaches, and a copy to the member's own inbox. */
@Injectable({ providedIn: 'root' })
export class CoachMessages {
  private readonly common = inject(CommonService);
  private readonly firebase = inject(FirebaseService);
  private readonly writer = inject(RecordWriter);
  private readonly staffNotifier = inject(StaffNotifier);

  /**
   * Returns false if the database refuses the message. Then nobody gets it, and the member has seen
   * an error.
   */
  async send(member: SignedInPerson, message: CoachMessage): Promise<boolean> {
    const { text, coach, isForAdministrators } = message;
    const { parentClubKey, clubKey, memberKey, name } = member;
    // Shared by both kinds of record, so the time and the text are the same in the member's copy
    // and in what the recipients get.
    const written = {
      ...writtenAtInWords(),
      Message: text,
      Purpose: '',
      Status: 'Unread',
      SendBy: 'Member',
    } as const;
    // The member's copy names the recipients. Spreading false adds nothing, so Admin is absent
    // unless the administrators get the message too.
    const sent: MemberNotification = {
      ...written,
      Coach: [{ Name: coach.name, Key: coach.key }],
      ...(isForAdministrators &&
        ({ Admin: [{ Key: parentClubKey }] } satisfies Partial<MemberNotification>)),
    };
    // The recipients' record names the sender instead, and is the same for the coach and the
    // administrators.
    const received: ComposeNotification = {
      ...written,
      Member: [{ Name: name, Key: memberKey, ClubKey: clubKey, SignedUpType: 1 }],
    };
    const recipients = [
      `Coach/${parentClubKey}/${coach.key}`,
      ...(isForAdministrators ? [`ParentClub/${parentClubKey}`] : []),
    ];
    // Each entry gets a new key of its own. A message that also goes to the administrators makes
    // three entries: the member's, the coach's and the club's.
    const hasArrived = await this.writer.save(
      [
        { path: this.newEntry(inboxPath(member)), fields: sent },
        ...recipients.map((recipient) => ({
          path: this.newEntry(staffInboxPath(recipient)),
          fields: received,
        })),
      ],
      "We couldn't send your message. Please try again.",
    );
    // Not awaited, so the caller gets its answer without waiting for the push.
    if (hasArrived) void this.push(parentClubKey, message);
    return hasArrived;
  }

  /** A message to the coach alone is only pushed if the coach has a known device. */
  private async push(parentClubKey: string, { text, coach, isForAdministrators }: CoachMessage) {
    const coachTokens = this.staffNotifier.pushTokensOf(`Coach/${parentClubKey}/${coach.key}`);
    // If the administrators are included, the tokens aren't looked up at all. Otherwise the first
    // list decides: empty tokens don't count, and a stream that ends without a list counts as no
    // device.
    const isPushed =
      isForAdministrators ||
      (await firstValueFrom(coachTokens, { defaultValue: [] })).some(Boolean);
    if (!isPushed) return;
    await this.common
      .sendPush({
        parentClubKey,
        memberKey: 'blank',
        messegeHeader: 'string',
        messegeBody: text,
        sentTo: 'admin',
      })
      .catch((failure: unknown) => console.error("Couldn't push the message", failure));
  }

  private newEntry(inbox: string): string {
    return `${inbox}/${this.firebase.newKey()}`;
  }
}
