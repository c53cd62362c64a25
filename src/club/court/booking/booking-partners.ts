import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { map, take } from 'rxjs';
import type { Listed } from '../../../services/cloud/database-door.ts';
import { filledFields } from '../../../services/cloud/filled-fields.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { text } from '../../../services/cloud/read-record.ts';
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
 * adults. The page of a confirmation provides it. Somebody who isn't among these can't book.
 */
@Injectable()
export class BookingPartners {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();

  /** Read once, so that the choice stands still. */
  readonly club = liveRead(() => {
    if (this.member?.kind !== 'member') return undefined;
    const adults = { orderByChild: 'IsChild', equalTo: false };
    return this.firebase.getAllWithQuery<Person>(memberRoot(this.member), adults).pipe(
      take(1),
      map((people) => people.filter(({ IsActive }) => IsActive === true).map(readNames)),
    );
  });
  /** Empty where the club doesn't count the member among its adults, who then can't book. */
  readonly bookerKey = computed(
    () => this.club()?.find(({ $key }) => $key === this.member?.memberKey)?.$key ?? '',
  );
  private readonly keys = linkedSignal(() => (this.bookerKey() ? [this.bookerKey()] : []));
  /** In the order in which they were added. */
  readonly chosen = computed(() => {
    const people = new Map(this.club()?.map((person) => [person.$key, person]));
    return this.keys().flatMap((key) => people.get(key) ?? []);
  });

  /** Those whose first name has the text in it; everybody for none. */
  found(typed: string): readonly Listed<Person>[] {
    const wanted = typed.trim() && typed.toLowerCase();
    return (this.club() ?? []).filter(({ FirstName }) => FirstName.toLowerCase().includes(wanted));
  }

  isChosen({ $key }: Listed<Person>): boolean {
    return this.keys().includes($key);
  }

  /** Adds somebody, or takes them out again. */
  toggle({ $key }: Listed<Person>): void {
    this.keys.update((keys) =>
      keys.includes($key) ? keys.filter((key) => key !== $key) : [...keys, $key],
    );
  }

  /** Those who were chosen; where nobody is left, the signed-in member alone. */
  atLeastBooker(): readonly Listed<Person>[] {
    const chosen = this.chosen();
    return chosen.length
      ? chosen
      : (this.club() ?? []).filter(({ $key }) => $key === this.bookerKey());
  }

  /** For the next page, with what each of them pays. */
  sharing(
    shareOf: (isBooker: boolean) => Amount,
    people: readonly Listed<Person>[] = this.chosen(),
  ): ReadonlySet<BookingPartner> {
    return new Set(
      people.map((person) => {
        const isBooker = person.$key === this.bookerKey();
        return partnerOf(person, isBooker, shareOf(isBooker));
      }),
    );
  }
}

function readNames(person: Listed<Person>): Listed<Person> {
  const { FirstName, LastName } = person;
  return { ...person, FirstName: text(FirstName), LastName: text(LastName) };
}

function partnerOf(person: Listed<Person>, isBooker: boolean, eachSplit: Amount): BookingPartner {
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
    ...filledFields({ ...copies, IsActive, IsChild, IsEnable }),
    SignedUpType: 1,
  };
}
