import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, of, switchMap } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { familyCopyPath } from '../member/child/child-record.ts';
import { childKeys, type PersonKeys, personPath } from '../member/person-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type PlaceOwnerKeys, placeOwnerKeys } from './place-copies.ts';
import { isAtOwnVenue, type PlaceKind, type PlaceLocation } from './places-at-own-venue.ts';

/**
 * Finds the person's own copy of a place, if only the camp or the tournament is known. Places from
 * `placesOf` say where they are stored: pass them to `placeOwnerKeys`.
 */
@Injectable({ providedIn: 'root' })
export class PlaceLocations {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person;
  private readonly records = inject(FreshRecords);

  /**
   * Call this before you book, change or cancel a place of someone in the family. New places belong
   * beside the signed-in member's. Returns undefined if the club can't be reached. The member has
   * then seen an error.
   */
  async find(
    kind: PlaceKind,
    placeKey: string,
    MemberKey: string,
  ): Promise<PlaceOwnerKeys | undefined> {
    const member = this.member();
    if (!member) return undefined;
    const location = this.location(`${kind}/${placeKey}`, MemberKey, member);
    const [found] = (await this.records.read([location])) ?? [];
    return found ? placeOwnerKeys({ MemberKey, ...found }, member) : undefined;
  }

  private location(place: string, key: string, member: PersonKeys): Observable<PlaceLocation> {
    const ownVenue = `${familyCopyPath(member, key)}/ClubKey`;
    return this.firebase.live<string>(ownVenue).pipe(
      switchMap((ClubKey) => {
        const child = childKeys(member, key, { ClubKey: ClubKey ?? undefined });
        if (child.clubKey === member.clubKey) return of({});
        const copies = [member, child].map((at) =>
          this.firebase.live<object>(`${personPath(at, key)}/${place}`),
        );
        return combineLatest(copies).pipe(
          map(([beside, own]) =>
            isAtOwnVenue(beside, own) ? { MemberClubKey: child.clubKey } : {},
          ),
        );
      }),
    );
  }
}
