import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { type Person, type PersonKeys, personPath } from './person-record.ts';

/** The signed-in member or one of their children. `key` is the key of their own record. */
export interface FamilyMember {
  readonly key: string;
  readonly record: Person;
}

@Injectable({ providedIn: 'root' })
export class Family {
  private readonly firebase = inject(FirebaseService);

  person(person: PersonKeys): Observable<Person | null> {
    return this.firebase.live<Person>(personPath(person));
  }

  /** The person, then the children. Empty if the person has no record. */
  members(person: PersonKeys): Observable<FamilyMember[]> {
    return this.person(person).pipe(map((record) => familyOf(person.memberKey, record)));
  }

  /**
   * The family members who can buy something at a venue. Empty for school and holiday-camp members.
   * They have no records at a venue, so what they buy there wouldn't show up anywhere.
   */
  atVenue(person: PersonKeys): Observable<FamilyMember[]> {
    return person.kind === 'member' ? this.members(person) : of([]);
  }
}

export function familyOf(memberKey: string, person: Person | null): FamilyMember[] {
  if (!person) return [];
  const children = Object.entries(asRecords<Person>(person.FamilyMember));
  return [[memberKey, person] as const, ...children].map(([key, record]) => ({
    key,
    record: parseRecord(record, { FirstName: asText, LastName: asText }),
  }));
}
