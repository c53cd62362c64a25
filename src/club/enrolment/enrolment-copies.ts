import { inject, Injectable } from '@angular/core';
import { filledFields } from '../../services/cloud/filled-fields.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type SchoolPlaceKeys, schoolPlacePath } from '../school/school-place-record.ts';
import { enrolmentPath, type EnrolmentCopy, type EnrolmentKeys } from './enrolment-record.ts';

/** Somebody's place in a session of a venue, or in one of a school. */
export type PlaceKeys = EnrolmentKeys | SchoolPlaceKeys;

/** Fields for the copies of an enrolment: the same for each, or by copy where they differ. */
export type EnrolmentChange = Readonly<Partial<Record<EnrolmentCopy, object>>>;

/** Writes to the copies of an enrolment. Fields without a value are left out. */
@Injectable({ providedIn: 'root' })
export class EnrolmentCopies {
  private readonly firebase = inject(FirebaseService);

  /**
   * Merges fields into the copies that the change names, in the order in which it names them.
   * `within` leads to a node below each copy, such as `MonthlySession/Mar-2025`. The promises tell
   * what became of each write.
   */
  change(keys: PlaceKeys, change: EnrolmentChange, within = ''): Promise<void>[] {
    const copies = Object.entries(change) as [EnrolmentCopy, object][];
    return copies.map(([copy, fields]) =>
      this.firebase.update(within, copyPath(copy, keys), filledFields(fields)),
    );
  }

  /** Merges the same fields into all copies. */
  changeAll(keys: PlaceKeys, fields: object, within = ''): Promise<void>[] {
    return this.change(keys, { session: fields, coach: fields, member: fields }, within);
  }
}

function copyPath(copy: EnrolmentCopy, keys: PlaceKeys): string {
  return 'schoolSessionKey' in keys ? schoolPlacePath(copy, keys) : enrolmentPath(copy, keys);
}
