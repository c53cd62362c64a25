/*
 * Gathers the contacts for a place from live sources and offers them to a page as one signal. For
 * each place, `of` combines the club's contacts with the member, the coach and the venue, and a
 * record that hasn't loaded is undefined in the meantime. `injectPlaceContacts` switches to a new
 * combination when the place changes.
 */
import { inject, Injectable, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map, type Observable, of, startWith, switchMap } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import { Coaches } from '../coach/coaches.ts';
import { ClubContacts, type Contacts, noContacts } from '../mail/club-contacts.ts';
import { Family } from '../member/family.ts';
import type { Person } from '../member/person-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type Venue, venuesPath } from '../venue/venue.ts';
import type { BookedPlace } from './booked-place.ts';

/** Everyone who can be contacted about a family member's place. */
export interface PlaceContacts extends Contacts {
  /** The signed-in member's record. */
  readonly member?: Person;
  /**
   * Undefined while loading and also if there is no record, so a page can't tell the two apart.
   * The same goes for `member` and `venue`.
   */
  readonly coach?: CoachContact;
  readonly venue?: Venue;
}

@Injectable({ providedIn: 'root' })
class ContactsOfPlaces {
  private readonly firebase = inject(FirebaseService);
  private readonly club = inject(ClubContacts);
  private readonly coaches = inject(Coaches);
  private readonly family = inject(Family);
  private readonly person = inject(SignedInMember).person;

  /** Emits at once, and again whenever another contact has loaded. */
  of(place: BookedPlace): Observable<PlaceContacts> {
    const { ParentClubKey, ClubKey, CoachKey } = place;
    // Read once per call, so a combination keeps the person who was signed in when it was made.
    const person = this.person();
    const member = person ? this.family.person(person) : of(null);
    const venue = this.firebase.live<Venue>(`${venuesPath(ParentClubKey)}/${ClubKey}`);
    // `combineLatest` emits nothing until every source has emitted, so a single slow record would
    // hold back all the others without `undefinedUntilLoaded`.
    return combineLatest([
      this.club.of(place),
      undefinedUntilLoaded(member),
      undefinedUntilLoaded(this.coaches.contact(ParentClubKey, CoachKey)),
      undefinedUntilLoaded(venue),
    ]).pipe(map(([contacts, member, coach, venue]) => ({ ...contacts, member, coach, venue })));
  }
}

/** Emits undefined until the record has loaded. */
function undefinedUntilLoaded<T>(
  record: Observable<T | null | undefined>,
): Observable<T | undefined> {
  // `startWith` comes last, so the first undefined is emitted on subscription, before anything
  // from the record.
  return record.pipe(
    map((found) => found ?? undefined),
    retryOnRevisit(),
    startWith(undefined),
  );
}

/** Contacts for a page about a place. They are incomplete until all have loaded. */
export function injectPlaceContacts(place: Signal<BookedPlace | undefined>): Signal<PlaceContacts> {
  // Needs an injection context, so call it from a constructor or field initialiser. When the place
  // changes, `switchMap` drops the old place's contacts, so late records can't mix with the new
  // ones.
  const contacts = inject(ContactsOfPlaces);
  return toSignal(
    toObservable(place).pipe(switchMap((known) => (known ? contacts.of(known) : of(noContacts)))),
    { initialValue: noContacts },
  );
}
