import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { type Amount, exactSum } from '../../money/money.ts';
import type { Court } from '../court-record.ts';
import { type SlotTimes, timeKey } from '../slot-times.ts';
import { SlotCheck } from './slot-check.ts';
import { holdsPath, type SlotHold } from './slot-hold.ts';

export interface HoldableSlot extends SlotTimes {
  /** Whether it can still be booked. */
  readonly IsEnable?: boolean;
  readonly Price?: Amount;
}

/** A slot of a court. `day` is a key from `dayKey`. */
export interface SlotOfCourt<Slot extends SlotTimes = SlotTimes> {
  readonly slot: Slot;
  readonly court: WithKey<Court>;
  readonly day: number;
}

interface HeldSlot<Slot extends SlotTimes = SlotTimes> extends SlotOfCourt<Slot> {
  readonly holdKey: string;
}

/** A held slot in the form that the next pages expect. */
export function slotForNextPage<Slot extends SlotTimes>({ slot, court, holdKey }: HeldSlot<Slot>) {
  return {
    ...slot,
    IsBooked: true,
    BlockedKey: holdKey,
    courtKey: court.$key,
    courtName: court.CourtName,
  };
}

/** The slots of a court on one day. `day` is a key from `dayKey`. */
interface SlotColumn<Slot extends SlotTimes> extends Omit<SlotOfCourt, 'slot'> {
  readonly slots: readonly Slot[];
}

/** A page's rules for holding a slot. */
export interface HoldRules<Slot extends SlotTimes> {
  /** Why this person can't book any slot, from `notAllowedReason` or `membersOnlyReason`. */
  readonly notAllowedReason: string | undefined;
  /** The venue that is stored in the hold. */
  readonly clubKey: string;
  /**
   * Why the slot is one too many, or undefined. Called after `SlotCheck` has found the slot free.
   */
  readonly notBookableReason: (held: readonly HeldSlot<Slot>[]) => string | undefined;
  /** Whether a new slot replaces the previous one. */
  readonly isOnlyOne?: boolean;
}

/**
 * The slots that a member holds. Each page provides its own. A tap holds a free slot for five
 * minutes, and a second tap releases it. Slots are the same if their court, day and times are, so
 * they stay held when the list reloads.
 */
@Injectable()
export class SlotHolds<Slot extends HoldableSlot = HoldableSlot> {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person;
  private readonly overlays = inject(Overlays);
  private readonly slotCheck = inject(SlotCheck);

  private readonly heldSlots = signal<readonly HeldSlot<Slot>[]>([]);
  /** In the order in which they were tapped. */
  readonly held = this.heldSlots.asReadonly();
  readonly total = computed(() =>
    exactSum(this.heldSlots().map(({ slot }) => slot.Price)).toNumber(),
  );
  private readonly heldKeys = computed(() => new Set(this.heldSlots().map(keyOf)));
  /** The taps that are still being checked, by the slot's key. */
  private readonly taps = signal<ReadonlyMap<string, object>>(new Map());

  isHeld(slot: SlotOfCourt): boolean {
    return this.heldKeys().has(keyOf(slot));
  }

  /** Whether a tap on it is still being checked. */
  isPending(slot: SlotOfCourt): boolean {
    return this.taps().has(keyOf(slot));
  }

  /** Ignores further taps on a slot until the first one has been checked. */
  async tap(tapped: SlotOfCourt<Slot>, rules: HoldRules<Slot>): Promise<void> {
    const key = keyOf(tapped);
    if (this.taps().has(key)) return;
    if (rules.notAllowedReason) return this.showInfo(rules.notAllowedReason);
    const held = this.heldSlots().find((one) => keyOf(one) === key);
    if (held) return this.release(held);
    if (tapped.slot.IsEnable !== true) return this.showInfo(NOT_AVAILABLE);
    if (rules.isOnlyOne) this.releaseAll();

    const tap = {};
    const isCurrent = () => this.taps().get(key) === tap;
    this.taps.update((taps) => new Map([...taps, [key, tap]]));
    await this.hold(tapped, rules, isCurrent);
    if (isCurrent()) {
      this.taps.update((taps) => new Map([...taps].filter(([other]) => other !== key)));
    }
  }

  /**
   * Call this in the constructor of a grid, with the slots that it shows. The held slots then follow
   * the list when it loads again, and are checked when the member returns to the page.
   */
  follow(columns: () => readonly SlotColumn<Slot>[]): void {
    effect(() => {
      const current = columns();
      untracked(() => this.refresh(current));
    });
    injectPageRevisits()
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.recheck());
  }

  /** For a page to which the member returns. Releases the slots that someone else has now. */
  async recheck(): Promise<void> {
    for (const held of this.heldSlots()) {
      const state = await this.stateOf(held);
      const isTaken = state !== 'free' && state !== 'unknown';
      if (isTaken && this.isHeld(held)) this.release(held);
    }
  }

  /**
   * For a list that has loaded again. The held slots get their current prices. Those that someone
   * has booked are no longer held.
   */
  refresh(columns: readonly SlotColumn<Slot>[]): void {
    const current = new Map(
      columns.flatMap(({ slots, court, day }) =>
        slots.map((slot) => [keyOf({ court, day, slot }), slot] as const),
      ),
    );
    this.heldSlots.update((all) =>
      all
        .map((held) => ({ ...held, slot: current.get(keyOf(held)) ?? held.slot }))
        .filter(({ slot }) => slot.IsEnable === true),
    );
  }

  /** Frees the slot for other members. */
  release(held: HeldSlot<Slot>): void {
    this.heldSlots.update((slots) => slots.filter(({ holdKey }) => holdKey !== held.holdKey));
    this.firebase
      .deleteFromFb(`${holdsPath(held.court.$key, held.day)}/${held.holdKey}`)
      .catch((error: unknown) => console.error("A hold wasn't released", error));
  }

  releaseAll(): void {
    for (const held of this.heldSlots()) this.release(held);
    this.forget();
  }

  /**
   * For a page that shows another day or court. The holds stay in the database until they expire.
   */
  forget(): void {
    this.slotsForNextPage();
    this.heldSlots.set([]);
  }

  /** Also cancels the taps that are still being checked. */
  slotsForNextPage(): readonly HeldSlot<Slot>[] {
    this.taps.set(new Map());
    return this.heldSlots();
  }

  private async hold(
    tapped: SlotOfCourt<Slot>,
    { notBookableReason, clubKey }: HoldRules<Slot>,
    isCurrent: () => boolean,
  ): Promise<void> {
    const person = this.member();
    if (!person) return;
    const state = await this.stateOf(tapped);
    if (state === 'unknown' || !isCurrent()) return;
    if (state === 'held by another') return this.showError(HELD_BY_ANOTHER);
    if (state !== 'free') return this.showInfo(NOT_AVAILABLE);
    const reason = notBookableReason(this.heldSlots());
    if (reason) return this.showError(reason);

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
    this.heldSlots.update((slots) => [...slots, held]);
    written.then(
      () => this.yieldToFirst(held),
      (error: unknown) => console.error("A hold wasn't saved", error),
    );
  }

  /** If two members tap at the same time, both find the slot free. The first hold counts. */
  private async yieldToFirst(held: HeldSlot<Slot>): Promise<void> {
    const state = await this.stateOf(held);
    if (state !== 'held by another' || !this.isHeld(held)) return;
    this.release(held);
    this.showError(HELD_BY_ANOTHER);
  }

  private stateOf({ slot, court, day }: SlotOfCourt) {
    return this.slotCheck.stateOf({ slot, court, day: calendarDay(day)! });
  }

  private showInfo(text: string): void {
    this.overlays.toast(text, { kind: 'info', duration: 3000 });
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 5000 });
  }
}

const HELD_BY_ANOTHER = 'Someone has already blocked this slot';
const NOT_AVAILABLE = 'The slot is not available';

function keyOf({ court, day, slot }: SlotOfCourt): string {
  return `${court.$key}/${day}/${timeKey(slot)}`;
}
