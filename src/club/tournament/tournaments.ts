import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type LiveRead, liveRead } from '../../services/cloud/live-read.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import {
  readTournament,
  type ReadTournament,
  type Tournament,
  tournamentsPath,
} from './tournament-record.ts';

export type ListedTournament = ReadTournament<WithKey<Tournament>>;

@Injectable({ providedIn: 'root' })
export class Tournaments {
  private readonly firebase = inject(FirebaseService);

  /** Includes past tournaments. */
  published(parentClubKey: string): Observable<ListedTournament[]> {
    return this.firebase
      .getAllWithQuery<Tournament>(tournamentsPath(parentClubKey), {
        orderByChild: 'IsActive',
        equalTo: true,
      })
      .pipe(map((tournaments) => safeFlatMap(tournaments, readTournament)));
  }

  /** Also finds tournaments that are no longer listed. Undefined if there is none. */
  one(parentClubKey: string, $key: string): Observable<ListedTournament | undefined> {
    return this.firebase
      .live<Tournament>(`${tournamentsPath(parentClubKey)}/${$key}`)
      .pipe(
        map((tournament) => (tournament ? readTournament({ ...tournament, $key }) : undefined)),
      );
  }
}

/** For pages about a single tournament. */
export function injectTournament(
  key: () => string | undefined,
): LiveRead<ListedTournament | undefined> {
  const tournaments = inject(Tournaments);
  const member = inject(SignedInMember).person();
  return liveRead(() => {
    const tournamentKey = key();
    return member && tournamentKey && tournaments.one(member.parentClubKey, tournamentKey);
  });
}
