import { inject, Injectable } from '@angular/core';
import { today } from '../../services/calendar/calendar-day.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { PlaceCheck } from '../place/place-check.ts';
import type { PlaceOwnerKeys } from '../place/place-copies.ts';
import { entryPaths } from './entry-record.ts';
import { entryRefusedReason } from './entry-refused-reason.ts';
import { readTournament, type Tournament, tournamentsPath } from './tournament-record.ts';

/** Checks a tournament again just before someone enters it. */
@Injectable({ providedIn: 'root' })
export class EntryCheck {
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);

  /** If not, the member has seen why. */
  async canEnter(
    entry: { readonly TournamentKey?: string; readonly ActiveGroupKey?: string },
    player: PlaceOwnerKeys,
  ): Promise<boolean> {
    const { TournamentKey, ActiveGroupKey } = entry;
    if (!TournamentKey || !ActiveGroupKey) {
      this.overlays.toast("This tournament isn't open for entries yet. Please contact the club.", {
        kind: 'error',
        duration: 3000,
      });
      return false;
    }
    const place = await this.places.checkAvailable<Tournament>(
      entryPaths(TournamentKey, ActiveGroupKey, player),
      {
        path: `${tournamentsPath(player.ParentClubKey)}/${TournamentKey}`,
        unavailableReason: (tournament) =>
          entryRefusedReason(tournament && readTournament(tournament), player.memberKey, today()),
      },
    );
    return place !== undefined;
  }
}
