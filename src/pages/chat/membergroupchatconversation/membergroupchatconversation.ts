/*
 * Shows a group's messages live, sends new ones and lets the member delete their own. The selected
 * group's key drives the live read, the pending messages and the draft, so all of them follow the
 * input when it changes. The scroll position decides which new messages count as missed. A sent
 * text leaves the draft at once and returns to it if the write is refused. The unread count is
 * reset when the page is destroyed and when the app leaves the foreground.
 */
import {
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject } from 'rxjs';
import type { MemberChat } from '../../../club/chat/chat-record.ts';
import { Conversations, type ShownMessage } from '../../../club/chat/conversations.ts';
import { MessageSender } from '../../../club/chat/message-sender.ts';
import { UnreadCounts } from '../../../club/chat/unread-counts.ts';
import { Drafts, returnToDraft } from '../../../club/member/drafts.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { PhoneForeground } from '../../../phone/foreground.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { SENT_WHEN_ONLINE } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { ChatService } from '../../../services/web/chat-service.ts';
import { ActionSheet, type SheetAction } from '../../../widgets/action-sheet/action-sheet.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MessageField } from '../../../widgets/message-field/message-field.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NearViewport } from '../../../widgets/virtual-list/near-viewport.ts';
import { MessageList } from './message-list.ts';
import { StickToBottom } from './stick-to-bottom.ts';

/** The group chat of a session. */
@Component({
  selector: 'club-membergroupchatconversation',
  imports: [
    ActionSheet,
    Icon,
    ListStatus,
    MessageField,
    MessageList,
    NearViewport,
    PageHeader,
    StickToBottom,
  ],
  templateUrl: './membergroupchatconversation.html',
  styleUrl: './membergroupchatconversation.css',
})
export class MembergroupchatconversationPage {
  readonly selectedGroup = input<MemberChat>();
  readonly selectedParentClub = input<string>();

  private readonly conversations = inject(Conversations);
  private readonly sender = inject(MessageSender);
  private readonly counts = inject(UnreadCounts);
  private readonly drafts = inject(Drafts);
  private readonly service = inject(ChatService);
  private readonly overlays = inject(Overlays);
  private readonly member = inject(SignedInMember);
  private readonly person = this.member.person();
  /**
   * A required view child throws if it is read before the view exists, so `seen` and
   * `sendMessage`, which use it, must not run in the constructor.
   */
  private readonly scroller = viewChild.required(StickToBottom);
  private readonly sheet = viewChild.required<ActionSheet<'delete' | 'cancel'>>(ActionSheet);

  protected readonly ownKey = this.member.user()?.$key;
  /**
   * With no group selected this key is falsy, and `conversation` then returns it without starting
   * a read.
   */
  private readonly groupKey = computed(() => this.selectedGroup()?.GroupKey ?? '');
  protected readonly pending = computed(() => this.sender.pendingIn(this.groupKey()));
  protected readonly isOffline = this.sender.isOffline;
  protected readonly sentWhenOnline = SENT_WHEN_ONLINE;
  /**
   * Passed to the live conversation as its signal to fetch earlier messages.
   */
  protected readonly loadEarlier = new Subject<void>();
  protected readonly conversation = liveRead(() => {
    const key = this.groupKey();
    return key && this.conversations.live(key, this.loadEarlier);
  });
  /**
   * Earlier messages have to come before the latest ones, because `tabStop` searches from the end
   * for the member's newest message.
   */
  protected readonly shown = computed(() => {
    const { earlier = [], latest = [] } = this.conversation() ?? {};
    return [...earlier.flatMap(({ messages }) => messages), ...latest];
  });

  /** The member's latest message, until they focus another one. */
  protected readonly tabStop = linkedSignal(
    () => this.shown().findLast(({ FromKey }) => FromKey === this.ownKey)?.MessageKey,
  );

  /** How many new messages arrived while the member was reading further up. */
  protected readonly missed = computed(
    () => (this.conversation()?.latest.length ?? 0) - this.seen(),
  );
  /**
   * Follows the number of latest messages while the end is in view, and holds its value while the
   * member is further up. If 20 were seen and 3 arrive meanwhile, `missed` is 23 - 20 = 3. Back at
   * the bottom this becomes 23 and `missed` 0. On the first run there is no value to hold, so the
   * count itself is taken and nothing is missed.
   */
  private readonly seen = linkedSignal<{ count: number; showsEnd: boolean }, number>({
    source: () => ({
      count: this.conversation()?.latest.length ?? 0,
      showsEnd: this.scroller().isAtBottom(),
    }),
    computation: ({ count, showsEnd }, before) => (showsEnd ? count : (before?.value ?? count)),
  });

  /**
   * Yields the group's writable draft signal rather than its text, so a caller can hold on to it
   * while the selected group changes.
   */
  protected readonly draft = computed(() => this.drafts.of(this.groupKey()));
  private readonly tapped = signal<ShownMessage | undefined>(undefined);
  protected readonly actions: readonly SheetAction<'delete' | 'cancel'>[] = [
    { name: 'delete', text: 'Delete', icon: 'bin' },
    { name: 'cancel', text: 'Cancel', icon: 'close' },
  ];

  constructor() {
    // Covers going back, which destroys the page, while the subscription below covers an app that
    // is left with the page still open.
    inject(DestroyRef).onDestroy(() => this.updateMemberReadCount());
    // A phone can end an app in the background without notice.
    inject(PhoneForeground)
      .left.pipe(takeUntilDestroyed())
      .subscribe(() => this.updateMemberReadCount());
  }

  protected async sendMessage(): Promise<void> {
    // Both are read before the wait, so a refused text returns to the draft of the group it was
    // written for, even if the page has been closed by then.
    const [draft, group] = [this.draft(), this.selectedGroup()];
    const text = draft();
    if (!text || !group) return;
    // Emptied before the wait, as sending can last as long as the phone is offline and the member
    // may type the next message meanwhile.
    draft.set('');
    this.scroller().scrollToBottom();
    const parentClubKey = this.selectedParentClub() ?? this.person?.parentClubKey ?? '';
    const isSent = await this.sender.send(text, group, parentClubKey);
    // The draft may hold newer text by now, so the refused one is added to it instead of replacing
    // it.
    if (!isSent) returnToDraft(draft, text);
  }

  protected offerDeletion(message: ShownMessage): void {
    // The sheet reports only the name of an action, so `act` takes the message from here.
    this.tapped.set(message);
    this.sheet().open();
  }

  /** The message shows as deleted once the platform has marked it. */
  protected async act(action: 'delete' | 'cancel'): Promise<void> {
    const [message, group] = [this.tapped(), this.selectedGroup()];
    if (action === 'cancel' || !message || !group) return;
    try {
      await this.service.deleteMessage(group.GroupKey, message.MessageKey);
    } catch (failure) {
      // The failure is caught here and the message stays as it is, so the member can try again
      // from the sheet.
      console.error("Couldn't delete the message", failure);
      const text = "We couldn't delete the message. Please try again.";
      this.overlays.toast(text, { kind: 'error', duration: 4000 });
    }
  }

  private updateMemberReadCount(): void {
    const group = this.selectedGroup();
    if (!this.person || !group?.MemberGroupKey) return;
    // Not awaited, because the page is on its way out and nothing on it depends on the result.
    void this.counts.reset(this.person.memberKey, group.MemberGroupKey);
  }
}
