import { inject, Injectable } from '@angular/core';
import { today } from '../../services/calendar/calendar-day.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { PlaceCheck } from '../place/place-check.ts';
import type { PlaceOwnerKeys } from '../place/place-copies.ts';
import { entryPaths, type EntryToPay, feeFor } from './entry-record.ts';
import { entryRefusedReason, NOT_YET_OPEN } from './entry-refused-reason.ts';
import { Tournaments } from './tournaments.ts';

const FEE_CHANGED = 'The entry fee has changed. Please check it and enrol again.';

/** Checks a tournament again just before someone enters it. */
@Injectable({ providedIn: 'root' })
export class EntryCheck {
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);
  private readonly tournaments = inject(Tournaments);

  /** If not, the member has seen why. */
  async canEnter(
    entry: Pick<EntryToPay, 'TournamentKey' | 'ActiveGroupKey' | 'IsEnable' | 'TotalFeesAmount'>,
    player: PlaceOwnerKeys,
  ): Promise<boolean> {
    const { TournamentKey, ActiveGroupKey } = entry;
    if (!TournamentKey || !ActiveGroupKey) {
      this.overlays.toast(NOT_YET_OPEN, { kind: 'error', duration: 3000 });
      return false;
    }
    const place = await this.places.checkAvailable(
      entryPaths(TournamentKey, ActiveGroupKey, player),
      {
        record: this.tournaments.one(player.ParentClubKey, TournamentKey),
        unavailableReason: (tournament) =>
          entryRefusedReason(tournament, player.memberKey, today()) ??
          (tournament && feeFor(tournament, entry) !== entry.TotalFeesAmount
            ? FEE_CHANGED
            : undefined),
      },
    );
    return place !== undefined;
  }
}
