import { inject, Injectable, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map, type Observable, of, startWith, switchMap, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { keepLast } from '../../services/cloud/keep-last.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import { Coaches } from '../coach/coaches.ts';
import type { BookedPlace } from '../enrolment/booked-place.ts';
import { Family } from '../member/family.ts';
import type { Person } from '../member/person-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type NotificationCenterSetup, NotificationSetups } from '../notice/notification-setup.ts';
import { type ParentClub, parentClubPath } from '../parent-club/parent-club.ts';
import { type Venue, venuesPath } from '../venue/venue.ts';

/** The club's own addresses for the mails about one activity, each for one purpose. */
export interface EmailSetup {
  /** Enrolments and changed fees. */
  MemberSessionEnrollment?: string;
  /** Copies of questions about a session, and unenrolments. */
  MemberForSessionQuery?: string;
  SchoolSessionQuery?: string;
  SessionOnlinePayment?: string;
  SchoolSessionBookingPayment?: string;
  HolidaycampBookingPayment?: string;
  CourtBooking?: string;
}

/** What the club offers at a venue, or the record of something that belongs to it. */
export interface OfferedActivity {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly ActivityKey: string;
}

/** How the club hears and tells of what members do in an activity. */
export interface Contacts {
  readonly parentClub?: ParentClub;
  readonly emails: EmailSetup;
  /** Which notices members get. */
  readonly notices: readonly NotificationCenterSetup[];
}

/** Everybody who has to do with a place that somebody of the family has. */
export interface PlaceContacts extends Contacts {
  /** The signed-in member's record. */
  readonly member?: Person;
  readonly coach?: CoachContact;
  readonly venue?: Venue;
}

export const noContacts: Contacts = { emails: {}, notices: [] };

@Injectable({ providedIn: 'root' })
export class ClubContacts {
  private readonly firebase = inject(FirebaseService);
  private readonly notificationSetups = inject(NotificationSetups);
  private readonly coaches = inject(Coaches);
  private readonly family = inject(Family);
  private readonly person = inject(SignedInMember).person;

  /** Begins with none of the records, which arrive one by one: nobody waits for them. */
  of(activity: OfferedActivity): Observable<Contacts> {
    const { ParentClubKey, ClubKey, ActivityKey } = activity;
    const parentClub = this.firebase.live<ParentClub>(parentClubPath(ParentClubKey));
    const setups = this.firebase.getAll<EmailSetup>(
      `EmailSetup/Type2/${ParentClubKey}/${ClubKey}/ActivityEmailSetup/${ActivityKey}`,
    );
    return combineLatest({
      parentClub: parentClub.pipe(
        map((record) => record ?? undefined),
        take(1),
        keepLast(),
        startWith(undefined),
      ),
      emails: setups.pipe(
        map(([first]) => first ?? {}),
        take(1),
        keepLast(),
        startWith({}),
      ),
      notices: this.notificationSetups.live(ParentClubKey).pipe(keepLast(), startWith([])),
    });
  }

  /** Begins like `of`. */
  ofPlace(place: BookedPlace): Observable<PlaceContacts> {
    const { ParentClubKey, ClubKey, CoachKey } = place;
    const person = this.person();
    const member = person ? this.family.person(person) : of(null);
    const venue = this.firebase.live<Venue>(`${venuesPath(ParentClubKey)}/${ClubKey}`);
    return combineLatest([
      this.of(place),
      arriving(member),
      arriving(this.coaches.contact(ParentClubKey, CoachKey)),
      arriving(venue),
    ]).pipe(map(([contacts, member, coach, venue]) => ({ ...contacts, member, coach, venue })));
  }
}

/** No value until there is one. */
function arriving<T>(record: Observable<T | null | undefined>): Observable<T | undefined> {
  return record.pipe(
    map((found) => found ?? undefined),
    keepLast(),
    startWith(undefined),
  );
}

/** For a page about a place: the contacts as they arrive. */
export function injectPlaceContacts(place: Signal<BookedPlace | undefined>): Signal<PlaceContacts> {
  const contacts = inject(ClubContacts);
  return toSignal(
    toObservable(place).pipe(
      switchMap((known) => (known ? contacts.ofPlace(known) : of(noContacts))),
    ),
    { initialValue: noContacts },
  );
}
