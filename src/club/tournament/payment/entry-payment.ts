/*
 * Holds the entry that a page wants to pay for and takes it through payment by card, offline or
 * for free. Once setEntry has stored an entry and its player, computed signals derive the player's
 * keys, the payables and the copy of the entry as it was at the start. The payment methods do
 * nothing until those keys are known. Each one has the entry and its tournament checked again
 * through isStillPayable: the card payment does so itself, while the other two hand the check over
 * together with the records to write.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { initialResult } from '../../../services/cloud/initial-result.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { NestTurnament } from '../../../services/web/nest/nest-turnament.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { AppRecordedPayment } from '../../payment/app-recorded-payment.ts';
import type { ChosenMethod } from '../../payment/method/payment-choice.ts';
import { type ActivityKeys, gatewayCurrency } from '../../payment/method/payment-setup.ts';
import { PlatformRecordedPayment } from '../../payment/platform-recorded-payment.ts';
import { orderNumber } from '../../payment/request/order-number.ts';
import { freeRequestFields } from '../../payment/request/payment-request.ts';
import { singlePaymentRequest } from '../../payment/request/single-payment-request.ts';
import { placeOwnerKeys } from '../../place/place-copies.ts';
import { entryMerges, type EntryToPay } from '../entry-record.ts';
import { injectPlayer, ownEntry } from '../player.ts';
import { Tournaments } from '../tournaments.ts';
import {
  type EntryCopy,
  entryPayable,
  newEntryReason,
  tournamentPayable,
} from './entry-payables.ts';
import { offlineEntryMerges, type OfflineEntryPayment } from './offline-entry.ts';

/** Pays for an entry. The payment also saves it if it's new. Each payment page provides its own. */
@Injectable()
export class EntryPayment {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly nest = inject(NestTurnament);
  private readonly recorded = inject(AppRecordedPayment);
  private readonly service = inject(PlatformRecordedPayment);
  private readonly tournaments = inject(Tournaments);

  /**
   * Both values sit in one signal, so that an entry is never combined with the key of another
   * player.
   */
  private readonly entryWithPlayer = signal<{ entry: EntryToPay; playerKey: string } | undefined>(
    undefined,
  );
  readonly entry = computed(() => this.entryWithPlayer()?.entry);
  private readonly playerRecord = injectPlayer(() => this.entryWithPlayer()?.playerKey);
  /** Undefined until it's known at which venue the player's copy of the entry is stored. */
  private readonly player = computed(
    () => {
      // An undefined record means that the player's data isn't there yet, so there are no keys. A
      // player without an entry in this tournament does get keys, just with no MemberClubKey from
      // an earlier entry.
      const [paid, member, record] = [this.entryWithPlayer(), this.member, this.playerRecord()];
      if (!paid || !member || record === undefined) return undefined;
      const { MemberClubKey } = ownEntry(record, paid.entry.TournamentKey) ?? {};
      return placeOwnerKeys({ MemberKey: paid.playerKey, MemberClubKey }, member);
    },
    // Otherwise any change to the family's records would read the initial copy again.
    { equal: (before, now) => JSON.stringify(before) === JSON.stringify(now) },
  );
  /** The payment methods are those of the player's venue, wherever the tournament is. */
  readonly activity = computed<ActivityKeys | undefined>(() => {
    // An empty key in the entry also falls back to the signed-in member's, because "||" is used
    // instead of "??".
    const [entry, member] = [this.entry(), this.member];
    return (
      entry &&
      member && {
        ParentClubKey: entry.ParentClubKey || member.parentClubKey,
        ClubKey: entry.ClubKey || member.clubKey,
        ActivityKey: entry.ActivityKey,
      }
    );
  });
  /**
   * Empty until the player's keys are known, so nothing is read from a path that might belong to
   * another venue.
   */
  readonly payables = computed(() => {
    const [entry, player] = [this.entry(), this.player()];
    return entry && player ? [entryPayable(entry, player)] : [];
  });
  /** The player's copy of the entry when the page opened. */
  private readonly initialCopy = liveRead(() => {
    // Reads the path from the payables, so a different entry or player leads to a new initial
    // copy. isStillPayable compares later copies with this one.
    const [payable] = this.payables();
    return payable && initialResult(this.firebase.live<EntryCopy>(payable.path));
  });

  /** Ignores an entry without a tournament, a group or a player. */
  setEntry(entry: Partial<EntryToPay> | undefined, playerKey: string | undefined): void {
    // Only these three keys are checked, and the cast below relies on the caller for the other
    // fields. An ignored call leaves an earlier entry in place.
    if (!entry?.TournamentKey || !entry.ActiveGroupKey || !playerKey) return;
    this.entryWithPlayer.set({ entry: entry as EntryToPay, playerKey });
  }

  async byCard({ method, total }: ChosenMethod): Promise<void> {
    const { member } = this;
    // Read before the check, so that the request below is about the same entry and player even if
    // the signals change while it runs.
    const [entry, player] = [this.entry(), this.player()];
    if (!member || !entry || !player || !(await this.isStillPayable())) return;
    // The amount is the total of the chosen method, not the entry's own TotalAmount. The whole
    // entry goes along in the request, because a new one isn't stored anywhere else yet.
    await this.service.byCard(
      () =>
        this.nest.checkout({
          amount: total,
          description: 'turnament payment',
          currency: gatewayCurrency(method) ?? 0,
          source: 'no_need',
          parentclubKey: member.parentClubKey,
          clubKey: player.memberClubKey,
          activityKey: entry.ActivityKey,
          setupKey: method.$key,
          memberKey: player.memberKey,
          turnamentDetails: entry,
        }),
      this.payables(),
    );
  }

  /** Saves an entry that costs nothing. */
  async free(): Promise<void> {
    const [entry, player] = [this.entry(), this.player()];
    if (!entry || !player) return;
    // Called once, as every call makes a new key. The same key names the request and becomes the
    // TransactionNo in both copies of the entry, so that they can be matched.
    const { kind, key, OrderNo } = this.requestKeys(entry);
    const record = { ...freeRequestFields(OrderNo), IsPaid: true, TransactionNo: key };
    const paid = { AmountPayStatus: 'Paid', TransactionNo: key, PaymentGatewayInfo: record };
    // The entry arrives with the status "Due". Spreading the paid fields after it turns that into
    // "Paid" in the tournament's copy and the player's.
    await this.recorded.free({
      areStillPayable: () => this.isStillPayable(),
      request: { kind, key, record },
      paidMerges: entryMerges({ ...entry, ...paid }, player),
      success: { text: 'Enrolled successfully', duration: 2500 },
    });
  }

  /**
   * The caller words the success message. Without an entry or the player's keys, the result is
   * "stopped" and nothing is written.
   */
  async offline(
    payment: OfflineEntryPayment,
    success: { readonly text: string; readonly duration: number },
  ): Promise<SubmitResult> {
    const [entry, player] = [this.entry(), this.player()];
    if (!entry || !player) return stopped;
    // The one request is both recorded and used to build the entry's merges, so its key and order
    // number are the same in each.
    const request = singlePaymentRequest(payment.mode, entry.TotalAmount, this.requestKeys(entry));
    return this.recorded.offline({
      areStillPayable: () => this.isStillPayable(),
      request,
      paidMerges: offlineEntryMerges(entry, player, request, payment),
      success,
    });
  }

  /**
   * Files the request under its tournament, with a new key and an order number made from the
   * parent club and the current time. Two calls give different keys, so call it once for each
   * payment.
   */
  private requestKeys({ TournamentKey }: EntryToPay) {
    return {
      kind: `Tournament/${TournamentKey}`,
      key: this.firebase.newKey(),
      OrderNo: orderNumber(this.activity()?.ParentClubKey, new Date()),
    };
  }

  /**
   * Whether the tournament has a place, and the entry is still unpaid. If not, the member has seen
   * why.
   */
  async isStillPayable(): Promise<boolean> {
    // False as well while the player's keys are unknown, and then without a message.
    const [entry, player] = [this.entry(), this.player()];
    if (!entry || !player) return false;
    const initialCopy = this.initialCopy();
    // An active copy at the start means that the player already had a place. Then the deadline and
    // a full tournament don't matter, but a player who is gone from the tournament can't pay.
    // Without an active copy, a player who isn't in the tournament has to pass both of those
    // checks.
    const hadPlace = initialCopy?.IsActive === true;
    const payable = entryPayable(entry, player);
    const tournament = {
      ...tournamentPayable(entry, player, { hadPlace, today: today() }),
      record: this.tournaments.one(player.ParentClubKey, entry.TournamentKey),
    };
    // For a new entry, the first check also looks for a withdrawal. For example, if there was no
    // copy at first and now there is an inactive one with a payment, the entry is refused. If that
    // same inactive copy was there from the start, it doesn't stop the payment.
    return this.service.areStillPayable([
      hadPlace ? payable : { ...payable, notPayableReason: newEntryReason(initialCopy) },
      tournament,
    ]);
  }
}
