import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { map, of, take } from 'rxjs';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import { withKeyToggled } from '../../../services/lists/with-key-toggled.ts';
import { memberRoot, type Person } from '../../member/person-record.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { Amount } from '../../money/money.ts';
import { isActiveAdult } from '../booker.ts';

/** Someone who takes part in a booking, in the form that pages pass on. */
export interface BookingPartner extends Pick<
  Person,
  | 'FirstName'
  | 'LastName'
  | 'ClubKey'
  | 'ParentClubKey'
  | 'DOB'
  | 'EmailID'
  | 'Gender'
  | 'PhoneNumber'
  | 'IsActive'
  | 'IsChild'
  | 'IsEnable'
> {
  readonly Key: string;
  /** Empty for the member who books. */
  readonly ParentKey: string;
  readonly SignedUpType: 1;
  /** Their share of the price. */
  readonly eachSplit: Amount;
}

/**
 * Who takes part in a booking: the signed-in member, and adults of the club whom they add. Each
 * confirmation page provides its own.
 */
@Injectable()
export class BookingPartners {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();

  /**
   * The signed-in member, as a list. It's empty unless the club has them as an active adult: others
   * can't book.
   */
  readonly booker = liveRead(() => {
    if (this.member?.kind !== 'member') return undefined;
    const { memberKey } = this.member;
    return this.firebase.live<Person>(`${memberRoot(this.member)}/${memberKey}`).pipe(
      take(1),
      map((person) => adultsAmong(person ? [{ ...person, $key: memberKey }] : [])),
    );
  });
  readonly bookerKey = computed(() => this.booker()?.[0]?.$key ?? '');

  private readonly needsClubMembers = signal(false);
  /**
   * The club's adults. A big club has megabytes of them, so they only load when the member starts
   * to search. They are read once, so that the list doesn't change while the member chooses.
   */
  readonly clubAdults = liveRead(() => {
    if (!this.needsClubMembers()) return undefined;
    if (this.member?.kind !== 'member') return of([]);
    const adults = { orderByChild: 'IsChild', equalTo: false };
    return this.firebase
      .getAllWithQuery<Person>(memberRoot(this.member), adults)
      .pipe(take(1), map(adultsAmong));
  });

  private readonly people = computed(
    () =>
      new Map(
        [...(this.booker() ?? []), ...(this.clubAdults() ?? [])].map((person) => [
          person.$key,
          person,
        ]),
      ),
  );
  private readonly keys = linkedSignal(() => (this.bookerKey() ? [this.bookerKey()] : []));
  /** In the order in which they were added. */
  readonly chosen = computed(() => this.keys().flatMap((key) => this.people().get(key) ?? []));

  /** Call this when the member starts to search. */
  loadClubMembers(): void {
    this.needsClubMembers.set(true);
  }

  /** People whose first name contains the text, or everyone if it's empty. */
  search(typed: string): readonly WithKey<Person>[] {
    const wanted = typed.trim() && typed.toLowerCase();
    return (this.clubAdults() ?? []).filter(({ FirstName }) =>
      FirstName.toLowerCase().includes(wanted),
    );
  }

  isChosen({ $key }: WithKey<Person>): boolean {
    return this.keys().includes($key);
  }

  toggle({ $key }: WithKey<Person>): void {
    this.keys.update((keys) => withKeyToggled(keys, $key));
  }

  /** The chosen partners, or only the signed-in member if there are none. */
  chosenOrBooker(): readonly WithKey<Person>[] {
    const chosen = this.chosen();
    return chosen.length ? chosen : (this.booker() ?? []);
  }

  /** The partners for the next page, each with their share of the price. */
  withShares(
    shareOf: (isBooker: boolean) => Amount,
    people: readonly WithKey<Person>[] = this.chosen(),
  ): ReadonlySet<BookingPartner> {
    return new Set(
      people.map((person) => {
        const isBooker = person.$key === this.bookerKey();
        return partnerOf(person, isBooker, shareOf(isBooker));
      }),
    );
  }
}

function adultsAmong(people: readonly WithKey<Person>[]): WithKey<Person>[] {
  return people.filter(isActiveAdult).map((person) => ({
    ...person,
    FirstName: asText(person.FirstName),
    LastName: asText(person.LastName),
  }));
}

function partnerOf(person: WithKey<Person>, isBooker: boolean, eachSplit: Amount): BookingPartner {
  const { $key, FirstName, LastName } = person;
  const { ClubKey, ParentClubKey, DOB, EmailID, Gender, PhoneNumber } = person;
  const { IsActive, IsChild, IsEnable } = person;
  const copies = { ClubKey, ParentClubKey, DOB, EmailID, Gender, PhoneNumber };
  return {
    Key: $key,
    ParentKey: isBooker ? '' : $key,
    FirstName,
    LastName,
    eachSplit,
    ...withoutNullish({ ...copies, IsActive, IsChild, IsEnable }),
    SignedUpType: 1,
  };
}
