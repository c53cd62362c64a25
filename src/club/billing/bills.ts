/*
 * Streams a member's bills from the database, drops those that are closed or settled, and turns
 * the rest into the form that the pages use. Filtering comes first, because `toOpenBill` adds the
 * key and club but checks nothing.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { type Billing, billsPath, type OpenBill, toOpenBill } from './bill-record.ts';

@Injectable({ providedIn: 'root' })
export class Bills {
  private readonly firebase = inject(FirebaseService);

  /** Bills that are due, or whose payment the club hasn't verified yet. */
  openBills(member: PersonKeys): Observable<OpenBill[]> {
    return this.firebase
      .getAll<Billing>(billsPath(member))
      .pipe(map((bills) => bills.filter(isOpen).map((bill) => toOpenBill(bill, member))));
  }
}

function isOpen({ IsActive, IsPaid }: Billing): boolean {
  // `IsActive` must be exactly true, so a bill without the field is left out, whatever its status.
  return IsActive === true && (IsPaid === 'Due' || IsPaid === 'Pending Verification');
}
