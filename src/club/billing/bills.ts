import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { PayStatus } from '../payment/dues.ts';
import { type PaymentState, paymentState } from '../payment/payment-state.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';

/** What the club's desk has sold to a member. */
export interface Billing {
  MemberName: string;
  SelectedBillType: string;
  BillDate: string;
  BillAmount: Amount;
  Quantity?: number | string;
  TotalAmount: Amount;
  IsPaid: PayStatus;
  IsActive?: boolean;
}

/** A bill as the home screen lists it and the bill pages take it. */
export interface OpenBill extends Billing {
  readonly Key: string;
  /** "05 Mar" */
  readonly Date: string;
  readonly ClubKey: string;
  readonly ParentClubKey: string;
}

/** How the bill stands; like a place, one whose payment the club has still to check counts as paid. */
export function billState({ IsPaid, TotalAmount }: Billing): PaymentState | undefined {
  return paymentState({ AmountPayStatus: IsPaid, AmountDue: TotalAmount });
}

export function billsPath({ parentClubKey, clubKey, memberKey }: PersonKeys): string {
  return `Billing/${parentClubKey}/${clubKey}/${memberKey}`;
}

@Injectable({ providedIn: 'root' })
export class Bills {
  private readonly firebase = inject(FirebaseService);

  /** Those that the member has not paid, or whose payment the club has still to check. */
  open(member: PersonKeys): Observable<OpenBill[]> {
    return this.firebase
      .getAll<Billing>(billsPath(member))
      .pipe(map((bills) => bills.filter(isOpen).map((bill) => openBill(bill, member))));
  }
}

function isOpen({ IsActive, IsPaid }: Billing): boolean {
  return IsActive === true && (IsPaid === 'Due' || IsPaid === 'Pending Verification');
}

function openBill({ $key, ...bill }: Listed<Billing>, member: PersonKeys): OpenBill {
  return {
    ...bill,
    Key: $key,
    Date: dateText(bill.BillDate, 'DD MMM') ?? '',
    ClubKey: member.clubKey,
    ParentClubKey: member.parentClubKey,
  };
}
