import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { type Person, type PersonKeys, personPath } from './person-record.ts';

/** The person or one of the children, with the key under which their own record lies. */
export interface FamilyMember {
  readonly key: string;
  readonly record: Person;
}

/** The signed-in person's records, for all that concerns the family. */
@Injectable({ providedIn: 'root' })
export class Family {
  private readonly firebase = inject(FirebaseService);

  person(person: PersonKeys): Observable<Person | null> {
    return this.firebase.live<Person>(personPath(person));
  }

  /** The person, then the children; nobody where the person has no record. */
  members(person: PersonKeys): Observable<FamilyMember[]> {
    return this.person(person).pipe(map((record) => familyOf(person.memberKey, record)));
  }

  /**
   * The same for what belongs to the venues, where school and camp members have no records: what they
   * paid for would show nowhere.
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
