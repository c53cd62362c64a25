import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { CommonService } from '../../services/common-service.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import { inboxPath, type MemberNotification } from './member-notification.ts';
import { writtenAtInWords } from './notification-time.ts';
import { type ComposeNotification, staffInboxPath, StaffNotifier } from './staff-notifier.ts';

interface WrittenNotice {
  readonly text: string;
  readonly coach: { readonly key: string; readonly name: string };
  /** Whether the club's administrators get it too. */
  readonly isForAdministrators: boolean;
}

/** What members write to their coaches. A copy lies in their own inbox. */
@Injectable({ providedIn: 'root' })
export class CoachMessages {
  private readonly common = inject(CommonService);
  private readonly firebase = inject(FirebaseService);
  private readonly writer = inject(RecordWriter);
  private readonly staffNotifier = inject(StaffNotifier);

  /** Gives whether the notice has arrived. If not, nobody has got it, and the member has been told. */
  async send(member: SignedInPerson, notice: WrittenNotice): Promise<boolean> {
    const { text, coach, isForAdministrators } = notice;
    const { parentClubKey, clubKey, memberKey, name } = member;
    const written = {
      ...writtenAtInWords(),
      Message: text,
      Purpose: '',
      Status: 'Unread',
      SendBy: 'Member',
    } as const;
    const sent: MemberNotification = {
      ...written,
      Coach: [{ Name: coach.name, Key: coach.key }],
      ...(isForAdministrators && { Admin: [{ Key: parentClubKey }] }),
    };
    const received: ComposeNotification = {
      ...written,
      Member: [{ Name: name, Key: memberKey, ClubKey: clubKey, SignedUpType: 1 }],
    };
    const readers = [
      `Coach/${parentClubKey}/${coach.key}`,
      ...(isForAdministrators ? [`ParentClub/${parentClubKey}`] : []),
    ];
    const hasArrived = await this.writer.save(
      [
        { path: this.newEntry(inboxPath(member)), fields: sent },
        ...readers.map((reader) => ({
          path: this.newEntry(staffInboxPath(reader)),
          fields: received,
        })),
      ],
      "We couldn't send your message. Please try again.",
    );
    if (hasArrived) void this.push(parentClubKey, notice);
    return hasArrived;
  }

  /** The administrators hear of a notice to a coach alone only when the coach's phone is known. */
  private async push(parentClubKey: string, { text, coach, isForAdministrators }: WrittenNotice) {
    const phones = this.staffNotifier.pushTokensOf(`Coach/${parentClubKey}/${coach.key}`);
    const isHeard =
      isForAdministrators || (await firstValueFrom(phones, { defaultValue: [] })).some(Boolean);
    if (!isHeard) return;
    await this.common
      .sendPush({
        parentClubKey,
        memberKey: 'blank',
        messegeHeader: 'string',
        messegeBody: text,
        sentTo: 'admin',
      })
      .catch((failure: unknown) => console.error('Nobody was told of the notice', failure));
  }

  private newEntry(inbox: string): string {
    return `${inbox}/${this.firebase.newKey()}`;
  }
}
