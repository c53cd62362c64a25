/*
 * Reads a parent club's venues from the database and defines the shape of their records. The reads
 * share `venuesPath`, which is also exported for code that writes to the same records.
 * `injectVenues` turns the enabled venues into a signal for a page, and the small functions at the
 * end decide which name is shown and whether sign-up offers a venue.
 */
import { inject, Injectable, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import type { MapCoordinates } from './geocoder.ts';

/** A venue of the parent club. The records call it a club. */
export interface Venue extends MapCoordinates {
  ClubName: string;
  ClubShortName?: string;
  FirstLineAddress?: string;
  PostCode?: string;
  City?: string;
  State?: string;
  CountryName?: string;
  IsEnable?: boolean;
  /** New members can choose the venue if this is 1 or missing. */
  VisibleatSignUpPage?: number;
  /** Its coaches by key. */
  Coach?: Record<string, CoachContact>;
}

@Injectable({ providedIn: 'root' })
export class Venues {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<WithKey<Venue>[]> {
    return this.firebase.getAll(venuesPath(parentClubKey));
  }

  one(parentClubKey: string, venueKey: string): Observable<Venue | null> {
    return this.firebase.live(`${venuesPath(parentClubKey)}/${venueKey}`);
  }

  enabled(parentClubKey: string): Observable<WithKey<Venue>[]> {
    // The database does the filtering, and only the boolean true matches: a venue without
    // `IsEnable` is left out.
    const query = { orderByChild: 'IsEnable', equalTo: true };
    return this.firebase.getAllWithQuery(venuesPath(parentClubKey), query);
  }
}

/** For a page: the enabled venues of the member's club. Empty until they have been read. */
export function injectVenues(): Signal<readonly WithKey<Venue>[]> {
  const venues = inject(Venues);
  // The member is read once, at the call, which has to happen in an injection context. A later
  // change of member doesn't change the list.
  const member = inject(SignedInMember).person();
  const enabled = member ? venues.enabled(member.parentClubKey).pipe(retryOnRevisit()) : EMPTY;
  return toSignal(enabled, { initialValue: [] });
}

export function venuesPath(parentClubKey: string): string {
  return `Club/Type2/${parentClubKey}`;
}

export function shortVenueName({ ClubShortName, ClubName }: Venue): string {
  // `||` also passes over an empty short name, which `??` would show.
  return ClubShortName || ClubName;
}

export function isOfferedAtSignUp({ IsEnable, VisibleatSignUpPage = 1 }: Venue): boolean {
  // A venue has to be enabled explicitly, while a missing visibility counts as 1. With 0 it stays
  // hidden even if enabled.
  return IsEnable === true && VisibleatSignUpPage === 1;
}
