import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import {
  enrolmentCopies,
  enrolmentPath,
  type EnrolmentCopy,
  type EnrolmentKeys,
} from './enrolment-record.ts';

/** Fields for the copies of an enrolment: the same for each, or by copy where they differ. */
export type EnrolmentChange = Readonly<Partial<Record<EnrolmentCopy, object>>>;

/** Writes to the copies of an enrolment, always in the same order. */
@Injectable({ providedIn: 'root' })
export class EnrolmentCopies {
  private readonly firebase = inject(FirebaseService);

  /**
   * Merges fields into the copies that the change names. `within` leads to a node below each copy,
   * such as `MonthlySession/Mar-2025`. The promises tell what became of each write.
   */
  change(keys: EnrolmentKeys, change: EnrolmentChange, within = ''): Promise<void>[] {
    return enrolmentCopies.flatMap((copy) => {
      const fields = change[copy];
      return fields ? [this.firebase.update(within, enrolmentPath(copy, keys), fields)] : [];
    });
  }

  /** Merges the same fields into all copies. */
  changeAll(keys: EnrolmentKeys, fields: object, within = ''): Promise<void>[] {
    return this.change(keys, { session: fields, coach: fields, member: fields }, within);
  }
}
