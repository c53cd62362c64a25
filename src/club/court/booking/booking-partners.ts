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

/** Somebody who takes part in a booking. */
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
  /** Empty for who books. */
  readonly ParentKey: string;
  readonly SignedUpType: 1;
  /** What they pay. */
  readonly eachSplit: Amount;
}

/**
 * Who takes part in a booking: the signed-in member at first, and whom they add of their club's
 * adults. The page of a confirmation provides it.
 */
@Injectable()
export class BookingPartners {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();

  /** Whom the club counts among its adults. Somebody else can't book. */
  readonly booker = liveRead(() => {
    if (this.member?.kind !== 'member') return undefined;
    const { memberKey } = this.member;
    return this.firebase.live<Person>(`${memberRoot(this.member)}/${memberKey}`).pipe(
      take(1),
      map((person) => adultsAmong(person ? [{ ...person, $key: memberKey }] : [])),
    );
  });
  readonly bookerKey = computed(() => this.booker()?.[0]?.$key ?? '');

  private readonly wantsCompany = signal(false);
  /**
   * The club's adults, from the first search for company on: a big club has megabytes of them. Read
   * once, so that the choice stands still.
   */
  readonly club = liveRead(() => {
    if (!this.wantsCompany()) return undefined;
    if (this.member?.kind !== 'member') return of([]);
    const adults = { orderByChild: 'IsChild', equalTo: false };
    return this.firebase
      .getAllWithQuery<Person>(memberRoot(this.member), adults)
      .pipe(take(1), map(adultsAmong));
  });

  private readonly people = computed(
    () =>
      new Map(
        [...(this.booker() ?? []), ...(this.club() ?? [])].map((person) => [person.$key, person]),
      ),
  );
  private readonly keys = linkedSignal(() => (this.bookerKey() ? [this.bookerKey()] : []));
  /** In the order in which they were added. */
  readonly chosen = computed(() => this.keys().flatMap((key) => this.people().get(key) ?? []));

  /** The member is about to look for others. */
  loadClubMembers(): void {
    this.wantsCompany.set(true);
  }

  /** Those whose first name has the text in it; everybody for none. */
  found(typed: string): readonly WithKey<Person>[] {
    const wanted = typed.trim() && typed.toLowerCase();
    return (this.club() ?? []).filter(({ FirstName }) => FirstName.toLowerCase().includes(wanted));
  }

  isChosen({ $key }: WithKey<Person>): boolean {
    return this.keys().includes($key);
  }

  /** Adds somebody, or takes them out again. */
  toggle({ $key }: WithKey<Person>): void {
    this.keys.update((keys) => withKeyToggled(keys, $key));
  }

  /** Those who were chosen; where nobody is left, the signed-in member alone. */
  chosenOrBooker(): readonly WithKey<Person>[] {
    const chosen = this.chosen();
    return chosen.length ? chosen : (this.booker() ?? []);
  }

  /** For the next page, with what each of them pays. */
  sharing(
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
  return people
    .filter(({ IsActive, IsChild }) => IsActive === true && IsChild === false)
    .map((person) => ({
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
