import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import type { ActivityKeys } from './payment-setup.ts';

/** The club's bank account for transfers. */
export interface BankDetails {
  AccountName?: string;
  SortCode?: string;
  AccountNumber?: string;
  BankName?: string;
  InstructionForMembers?: string;
}

/** What members need for a transfer. Empty if the club hasn't entered anything. */
export function bankDetailLines(details: BankDetails = {}) {
  return [
    { name: 'Account Name', text: details.AccountName },
    { name: 'Sort Code', text: details.SortCode },
    { name: 'Account Number', text: details.AccountNumber },
    { name: 'Bank', text: details.BankName },
    { name: 'Instruction', text: details.InstructionForMembers },
  ].filter(({ text }) => text);
}

@Injectable({ providedIn: 'root' })
export class ClubBankDetails {
  private readonly firebase = inject(FirebaseService);

  /** The activity's first account. Undefined if the club hasn't set one up. */
  of({ ParentClubKey, ClubKey, ActivityKey }: ActivityKeys): Observable<BankDetails | undefined> {
    const path = `BankDetails/Type2/${ParentClubKey}/${ClubKey}/ActivityBankDetails/${ActivityKey}`;
    return this.firebase.getAll<BankDetails>(path).pipe(map(([first]) => first));
  }
}
