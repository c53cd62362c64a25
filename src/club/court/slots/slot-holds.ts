import { computed, inject, Injectable, signal } from '@angular/core';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { type Amount, exactSum } from '../../money/money.ts';
import { MEMBERS_ONLY } from '../booker.ts';
import type { Court } from '../court-record.ts';
import { isSameTime, type SlotTimes, timeKey } from '../slot-times.ts';
import { holdsInOrder, holdsPath, isHeldByAnother, type SlotHold } from './slot-hold.ts';

export interface HoldableSlot extends SlotTimes {
  /** Whether nobody has booked it. */
  readonly IsEnable?: boolean;
  readonly Price?: Amount;
}

/** A slot of a court on a day, which has the key under which its holds lie. */
export interface SlotOfCourt<Slot extends SlotTimes = SlotTimes> {
  readonly slot: Slot;
  readonly court: WithKey<Court>;
  readonly day: number;
}

interface HeldSlot<Slot extends SlotTimes = SlotTimes> extends SlotOfCourt<Slot> {
  readonly holdKey: string;
}

/** A held slot as the next pages get it. */
export function slotForNextPage<Slot extends SlotTimes>({ slot, court, holdKey }: HeldSlot<Slot>) {
  return {
    ...slot,
    IsBooked: true,
    BlockedKey: holdKey,
    courtKey: court.$key,
    courtName: court.CourtName,
  };
}

/** What a view asks before it lets a member hold a slot. */
export interface HoldRules<Slot extends SlotTimes> {
  /** Whether the person may book at all, as a member or where the club lets everybody. */
  readonly mayBook: boolean;
  /** The venue that stands in the hold. */
  readonly clubKey: string;
  /** Why the slot is one too many; asked with those held when the club's answer has come. */
  readonly notBookableReason: (held: readonly HeldSlot<Slot>[]) => string | undefined;
  /** Whether a new slot takes the place of the one before. */
  readonly isOnlyOne?: boolean;
}

/**
 * The slots that a member holds on a page, which provides it: a tap holds a free slot for five
 * minutes, and a second one lets it go. Slots are told apart by court, day and times, so that those
 * of a list that is built anew are still held.
 */
@Injectable()
export class SlotHolds<Slot extends HoldableSlot = HoldableSlot> {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person;
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  private readonly kept = signal<readonly HeldSlot<Slot>[]>([]);
  /** In the order in which they were tapped. */
  readonly held = this.kept.asReadonly();
  readonly total = computed(() => exactSum(this.kept().map(({ slot }) => slot.Price)));
  private readonly heldNames = computed(() => new Set(this.kept().map(nameOf)));
  /** The taps whose answer is still to come, by the slot's name. */
  private readonly taps = signal<ReadonlyMap<string, object>>(new Map());

  isHeld(slot: SlotOfCourt): boolean {
    return this.heldNames().has(nameOf(slot));
  }

  /** Whether the holds on it are still being looked at. */
  isPending(slot: SlotOfCourt): boolean {
    return this.taps().has(nameOf(slot));
  }

  /** A second tap before the answer does nothing. */
  async tap(tapped: SlotOfCourt<Slot>, rules: HoldRules<Slot>): Promise<void> {
    const name = nameOf(tapped);
    if (this.taps().has(name)) return;
    if (!rules.mayBook) return this.tell(MEMBERS_ONLY);
    const held = this.kept().find((one) => nameOf(one) === name);
    if (held) return this.release(held);
    if (tapped.slot.IsEnable !== true) return this.tell('The slot is not available');
    if (rules.isOnlyOne) this.releaseAll();

    const tap = {};
    const isWaitedFor = () => this.taps().get(name) === tap;
    this.taps.update((taps) => new Map([...taps, [name, tap]]));
    await this.hold(tapped, rules, isWaitedFor);
    if (isWaitedFor()) {
      this.taps.update((taps) => new Map([...taps].filter(([other]) => other !== name)));
    }
  }

  /** Lets a slot go, for other members too. */
  release(held: HeldSlot<Slot>): void {
    this.kept.update((slots) => slots.filter(({ holdKey }) => holdKey !== held.holdKey));
    this.firebase
      .deleteFromFb(`${holdsPath(held.court.$key, held.day)}/${held.holdKey}`)
      .catch((error: unknown) => console.error('A slot stays held for a while', error));
  }

  releaseAll(): void {
    for (const held of this.kept()) this.release(held);
    this.forget();
  }

  /** For another day or court: nothing is held here any more. The holds end by themselves. */
  forget(): void {
    this.slotsForNextPage();
    this.kept.set([]);
  }

  /** What the next page gets. Taps that are still unanswered hold nothing any more. */
  slotsForNextPage(): readonly HeldSlot<Slot>[] {
    this.taps.set(new Map());
    return this.kept();
  }

  private async hold(
    tapped: SlotOfCourt<Slot>,
    { notBookableReason, clubKey }: HoldRules<Slot>,
    isWaitedFor: () => boolean,
  ): Promise<void> {
    const person = this.member();
    const holds = person && (await this.holdsBeside(tapped));
    if (!holds || !isWaitedFor()) return;
    if (isHeldByAnother(holds, tapped.slot, person.memberKey)) return this.refuse(HELD_BY_ANOTHER);
    const reason = notBookableReason(this.kept());
    if (reason) return this.refuse(reason);

    const { key, written } = this.firebase.saveAndReturnData(
      holdsPath(tapped.court.$key, tapped.day),
      {
        ...withoutNullish(tapped.slot),
        MemberKey: person.memberKey,
        MemberName: person.name,
        EmailId: person.email,
        ClubKey: clubKey,
        Date: tapped.day,
        BlockedTime: Date.now(),
      } satisfies Partial<SlotHold>,
    );
    const held = { ...tapped, holdKey: key };
    this.kept.update((slots) => [...slots, held]);
    written.then(
      () => this.yieldToFirst(held, holds),
      (error: unknown) => console.error('A slot is not kept for the member', error),
    );
  }

  /** Two members who tap at the same moment both find the slot free: it stays with the first. */
  private async yieldToFirst(
    held: HeldSlot<Slot>,
    before: readonly WithKey<SlotHold>[],
  ): Promise<void> {
    const holds = await this.holdsBeside(held);
    const wasSecond = holds?.some(
      (hold) =>
        hold.$key < held.holdKey &&
        hold.MemberKey !== this.member()?.memberKey &&
        isSameTime(hold, held.slot) &&
        !before.some(({ $key }) => $key === hold.$key),
    );
    if (!wasSecond || !this.kept().includes(held)) return;
    this.release(held);
    this.refuse(HELD_BY_ANOTHER);
  }

  private async holdsBeside({ court, day }: SlotOfCourt): Promise<WithKey<SlotHold>[] | undefined> {
    const node = await this.freshRecords.readOne<Record<string, SlotHold>>(
      holdsPath(court.$key, day),
    );
    return node === undefined ? undefined : holdsInOrder(node);
  }

  private tell(text: string): void {
    this.overlays.toast(text, { kind: 'info', duration: 3000 });
  }

  private refuse(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 5000 });
  }
}

const HELD_BY_ANOTHER = 'Someone has already blocked this slot';

function nameOf({ court, day, slot }: SlotOfCourt): string {
  return `${court.$key}/${day}/${timeKey(slot)}`;
}
