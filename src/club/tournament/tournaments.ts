/*
 * Reads the parent club's tournaments, either as a list without groups or one at a time with its
 * groups and players. For a single tournament, the record and its groups are read separately and
 * joined again before `readTournament` fills in what is missing. `injectTournament` offers this
 * read to pages, for the signed-in member's club.
 */
import { inject, Injectable } from '@angular/core';
import { combineLatest, defer, map, type Observable, switchMap } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type LiveRead, liveRead } from '../../services/cloud/live-read.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { PlaceReads } from '../place/place-reads.ts';
import { recordsWithoutPlaces, recordWithoutPlaces } from '../place/records-without-places.ts';
import {
  readTournament,
  type ReadTournament,
  type Tournament,
  type TournamentGroup,
  tournamentsPath,
} from './tournament-record.ts';

export type ListedTournament = ReadTournament<WithKey<Tournament>>;

/** The groups contain the players. */
const groups = { first: 'Group', last: 'Group' };

@Injectable({ providedIn: 'root' })
export class Tournaments {
  private readonly firebase = inject(FirebaseService);
  private readonly places = inject(PlaceReads);

  /** Includes past tournaments. Their groups are left out. */
  published(parentClubKey: string): Observable<ListedTournament[]> {
    // Tournaments without `IsActive` are dropped as well as cancelled ones. As the groups aren't
    // read, `playersOf` finds nobody in these records, so whether a tournament is full can only be
    // told from `one`.
    return recordsWithoutPlaces<Tournament>(
      this.firebase,
      tournamentsPath(parentClubKey),
      groups,
    ).pipe(
      map((tournaments) =>
        safeFlatMap(tournaments, (one) => (one.IsActive === true ? readTournament(one) : [])),
      ),
    );
  }

  /** Also finds tournaments that are no longer listed. Null if there is none. */
  one(parentClubKey: string, $key: string): Observable<ListedTournament | null> {
    const path = `${tournamentsPath(parentClubKey)}/${$key}`;
    // Emits once both reads have a value, and again when either changes. A missing tournament
    // stays null, whatever its groups are.
    return combineLatest([
      recordWithoutPlaces<Tournament>(this.firebase, path, groups),
      this.groups(`${path}/Group`),
    ]).pipe(
      map(([tournament, Group]) => tournament && readTournament({ ...tournament, Group, $key })),
    );
  }

  private groups(path: string): Observable<Record<string, TournamentGroup>> {
    // The keys are asked for on each subscription. With the keys `a` and `b`, there is one read
    // for each and one for whatever comes after `b`. Without keys, only the last read remains,
    // with no starting point. Groups that turn out to be missing add nothing when the results are
    // merged.
    return defer(() => this.firebase.keys(path)).pipe(
      switchMap((keys) =>
        combineLatest([
          ...keys.map((key) =>
            this.places
              .record<TournamentGroup>(`${path}/${key}`, ['IsActive'])
              .pipe(map((group) => group && { [key]: group })),
          ),
          // The club can add groups while the page is open.
          this.firebase.live<Record<string, TournamentGroup>>(path, { after: keys.at(-1) }),
        ]),
      ),
      map((all) => Object.assign({}, ...all) as Record<string, TournamentGroup>),
    );
  }
}

/** For pages about a single tournament. */
export function injectTournament(
  key: () => string | undefined,
): LiveRead<ListedTournament | null | undefined> {
  // `inject` needs an injection context, so call this where a page's fields are initialised.
  const tournaments = inject(Tournaments);
  const member = inject(SignedInMember).person();
  // The member is taken once, but the key is asked for whenever this function runs. Without a
  // member or a key, no tournament is read.
  return liveRead(() => {
    const tournamentKey = key();
    return member && tournamentKey && tournaments.one(member.parentClubKey, tournamentKey);
  });
}
