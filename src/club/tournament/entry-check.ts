import { inject, Injectable } from '@angular/core';
import { today } from '../../services/calendar/calendar-day.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { type Amount, asMoney } from '../money/money.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import { isPaidOrPending } from '../payment/amounts/payment-fields.ts';
import { PlaceCheck } from '../place/place-check.ts';
import type { PlaceOwnerKeys } from '../place/place-copies.ts';
import { PlaceLocations } from '../place/place-locations.ts';
import type { PlaceSnapshot } from '../place/place-snapshot.ts';
import { entryPaths, type EntryToPay, feeFor } from './entry-record.ts';
import { entryRefusedReason, NOT_YET_OPEN } from './entry-refused-reason.ts';
import { Tournaments } from './tournaments.ts';

const FEE_CHANGED = 'The entry fee has changed. Please check it and enrol again.';

type NewEntry = Pick<
  EntryToPay,
  'TournamentKey' | 'ActiveGroupKey' | 'IsEnable' | 'TotalFeesAmount'
>;

/**
 * Checks a tournament again just before someone enters it. Every new entry needs this, whether it's
 * paid now, later or not at all.
 */
@Injectable({ providedIn: 'root' })
export class EntryCheck {
  private readonly currency = inject(ClubCurrency);
  private readonly locations = inject(PlaceLocations);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);
  private readonly tournaments = inject(Tournaments);

  /**
   * Returns where to save the entry. Undefined if the player can't enter. The member has then seen
   * why, or has decided against it because of an earlier payment.
   */
  async check(entry: NewEntry, playerKey: string): Promise<PlaceOwnerKeys | undefined> {
    const { TournamentKey = '' } = entry;
    const player = await this.locations.find('Tournament', TournamentKey, playerKey);
    const place = player && (await this.checkAvailable(entry, player));
    if (!place) return undefined;
    const paid = paidBefore(place);
    if (!paid) return player;
    const isSure = await this.overlays.confirm(
      'Earlier payment',
      `You paid ${this.currency.format(paid)} before you withdrew. That may still count. Enter again?`,
    );
    // The tournament may fill up while the question is open, so check again.
    return isSure && (await this.checkAvailable(entry, player)) ? player : undefined;
  }

  private async checkAvailable(
    entry: NewEntry,
    player: PlaceOwnerKeys,
  ): Promise<PlaceSnapshot | undefined> {
    const { TournamentKey, ActiveGroupKey } = entry;
    if (!TournamentKey || !ActiveGroupKey) {
      this.overlays.toast(NOT_YET_OPEN, { kind: 'error', duration: 3000 });
      return undefined;
    }
    return this.places.checkAvailable(entryPaths(TournamentKey, ActiveGroupKey, player), {
      record: this.tournaments.one(player.ParentClubKey, TournamentKey),
      unavailableReason: (tournament) =>
        entryRefusedReason(tournament, player.memberKey, today()) ??
        (tournament && feeFor(tournament, entry) !== entry.TotalFeesAmount
          ? FEE_CHANGED
          : undefined),
    });
  }
}

/**
 * What was paid for an entry before its withdrawal, because a new entry replaces the record of that
 * payment. Undefined if nothing was.
 */
function paidBefore({ member, session }: PlaceSnapshot): Amount {
  const paid = [member, session].find(
    (copy) => copy && isPaidOrPending(copy) && asMoney(copy.AmountPaid)?.gt(0),
  );
  return paid?.AmountPaid;
}
